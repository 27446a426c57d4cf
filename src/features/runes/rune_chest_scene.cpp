#include "rune_chest_scene.h"

#include "base/sound/sound_manager.h"
#include "rune_cell_ui.h"
#include "screens/price_on_button.h"
#include "screens/screen_stack.h"
#include "ui/clips.h"

REGISTER_COMPONENT(RuneChestScene)

void RuneChestScene::OnSet(const OpenedChest& opened) {
    m_opened = opened;
    ShowRunes();
}

void RuneChestScene::ShowRunes() {
    const auto& runes = RuneChests::Waiting();
    for (size_t i = 0; i < stones.size(); ++i) RuneCellUI::Draw(*stones[i], i < runes.size() ? &runes[i] : nullptr);
    answers->SetActive(false);
    SoundManager::PlaySound("home/chest_open");
    Get<Clips>()->Play("open", Bind<&RuneChestScene::ShowAnswers>(this));
}

void RuneChestScene::ShowAnswers() {
    const RuneChests::Chest chest = m_opened.chest;
    answers->SetActive(true);
    retry->Offer(RuneChests::PlaceToDrawAgain(chest), WhileAlive(this, [this](bool isWatched) {
                     if (!isWatched) return;
                     RuneChests::DrawAgain(m_opened.chest);
                     ShowRunes();
                 }));
    again->interactable = !m_opened.isForVideo || RuneChests::CanWatch(chest);
    if (m_opened.isForVideo) PriceOnButton::Show(again->GetNode(), "Icons/video", RuneChests::VideosLeft(chest));
    else PriceOnButton::Show(again->GetNode(), RuneChests::PriceOf(chest));
}

void RuneChestScene::Again() { ScreenStack::Instance().Close(false, m_opened.again); }
