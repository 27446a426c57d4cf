#include "video_scene.h"

#include "base/random.h"

#include <cmath>

REGISTER_COMPONENT(VideoScene)

void VideoScene::OnEnable() {
    m_start = World::Get().clock.realNow;
    const auto all = cards->Children();
    const Node* drawn = Random::Pick(all);
    for (Node* card : all) card->SetActive(card == drawn);
    OnUpdate();
}

double VideoScene::PlayedSeconds() const { return World::Get().clock.realNow - m_start; }

void VideoScene::OnUpdate() {
    const float part = std::min(float(PlayedSeconds() / seconds), 1.0f);
    progress->Set(part);
    if (const int left = int(std::ceil(seconds * (1 - part))); std::exchange(m_secondsLeft, left) != left)
        countdown->SetPlainText(std::to_string(left));
    if (part == 1 && !std::exchange(m_isClosing, true)) Close();
}

void VideoScene::OnDisable() {
    if (const auto answer = std::exchange(m_callback, {}))
        answer(PlayedSeconds() >= seconds ? AdService::FINISHED : AdService::SKIPPED);
}
