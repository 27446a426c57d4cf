#include "video_scene.h"

#include "base/random.h"

#include <cmath>

REGISTER_COMPONENT(VideoScene)

void VideoScene::OnEnable() {
    m_start = World::Get().clock.realNow;
    const auto all = cards->Children();
    const Node* chosen = Random::Pick(all);
    for (Node* card : all) card->SetActive(card == chosen);
    OnUpdate();
}

double VideoScene::PlayedSeconds() const { return World::Get().clock.realNow - m_start; }

void VideoScene::OnUpdate() {
    const float ratio = std::min(float(PlayedSeconds() / seconds), 1.0f);
    progress->Set(ratio);
    const int left = int(std::ceil(seconds * (1 - ratio)));
    if (left != m_secondsLeft) countdown->SetPlainText(std::to_string(left));
    m_secondsLeft = left;
    if (ratio != 1 || m_isClosing) return;
    m_isClosing = true;
    Close();
}

void VideoScene::OnDisable() {
    if (const auto callback = std::exchange(m_callback, {}))
        callback(PlayedSeconds() >= seconds ? AdService::FINISHED : AdService::SKIPPED);
}
