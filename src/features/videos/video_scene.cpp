#include "video_scene.h"

#include "base/chance.h"
#include "screens/screen_stack.h"

#include <cmath>

REGISTER_COMPONENT(VideoScene)

void VideoScene::OnEnable() {
    m_start = World::Get().clock.realNow;
    m_cards = Chance::GetRandomList(cards->Children());
    OnUpdate();
}

double VideoScene::Played() const { return World::Get().clock.realNow - m_start; }

void VideoScene::OnUpdate() {
    const float part = std::min(float(Played() / seconds), 1.0f);
    progress->Set(part);
    if (const int left = int(std::ceil(seconds * (1 - part))); std::exchange(m_left, left) != left)
        countdown->WritePlain(std::to_string(left));
    if (const int card = std::min(int(part * float(shown)), shown - 1); std::exchange(m_card, card) != card)
        for (size_t i = 0; i < m_cards.size(); ++i) m_cards[i]->SetActive(int(i) == card);
    // what has opened above it goes first
    if (part < 1 || m_isClosing || ScreenStack::Instance().Front() != this) return;
    m_isClosing = true;
    Close();
}

void VideoScene::OnDisable() {
    if (const auto answer = std::exchange(m_answer, {}))
        answer(Played() >= seconds ? AdService::FINISHED : AdService::SKIPPED);
}
