#include "rune_chest_scene.h"

#include "base/sound/sound_manager.h"
#include "rune_cell_ui.h"
#include "screens/popups.h"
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

// The video came so late that he has left with the first runes: they stay his.
static void BringLate(RuneChests::Chest chest) {
    RuneChests::Take();  // of a chest that he has opened since
    RuneChests::DrawAgain(chest);
    Gifts runes;
    for (const RuneItem& rune : RuneChests::Waiting()) runes.push_back(rune.Clone());
    RuneChests::Take();
    Popups::ShowGifts(runes);
}

void RuneChestScene::ShowAnswers() {
    const RuneChests::Chest chest = m_opened.chest;
    answers->SetActive(true);
    retry->Offer(RuneChests::PlaceToDrawAgain(chest), [chest, self = Ref<RuneChestScene>(this)](bool isWatched) {
        if (!isWatched) return;
        if (!self) return BringLate(chest);
        RuneChests::DrawAgain(chest);
        self->ShowRunes();
    });
    again->interactable = !m_opened.isForVideo || RuneChests::CanWatch(chest);
    if (m_opened.isForVideo) PriceOnButton::Show(again->GetNode(), "Icons/video", RuneChests::VideosLeft(chest));
    else PriceOnButton::Show(again->GetNode(), RuneChests::PriceOf(chest));
}

void RuneChestScene::Again() { ScreenStack::Instance().Close(*this, m_opened.again); }
