#include "rune_chest_scene.h"

#include "base/sound/sound_manager.h"
#include "screens/popups.h"
#include "screens/price_on_button.h"
#include "screens/screen_stack.h"
#include "ui/tween_clips.h"

REGISTER_COMPONENT(RuneChestScene)

void RuneChestScene::OnOpenWith(const OpenedChest& opened) {
    m_opened = opened;
    ShowRunes();
}

void RuneChestScene::ShowRunes() {
    const auto& runes = RuneChests::UnclaimedRunes();
    for (size_t i = 0; i < runeCells.size(); ++i) runeCells[i]->SetData(i < runes.size() ? runes[i].Clone() : nullptr);
    buttons->SetActive(false);
    SoundManager::PlaySound("home/chest_open");
    Get<TweenClips>()->Play("open", Bind<&RuneChestScene::ShowButtons>(this));
}

// Gives the new runes in addition to the first ones, which the player got by closing the screen during the video.
static void GiveRerolledRunes(RuneChests::Chest chest) {
    RuneChests::TakeRunes();  // the player may have opened another chest since
    RuneChests::Reroll(chest);
    Gifts runes;
    for (const RuneItem& rune : RuneChests::UnclaimedRunes()) runes.push_back(rune.Clone());
    RuneChests::TakeRunes();
    Popups::ShowGifts(runes);
}

void RuneChestScene::ShowButtons() {
    const RuneChests::Chest chest = m_opened.chest;
    buttons->SetActive(true);
    reroll->Offer(RuneChests::RerollAdPlacement(chest), [chest, self = Ref<RuneChestScene>(this)](bool isWatched) {
        if (!isWatched) return;
        if (!self) return GiveRerolledRunes(chest);
        RuneChests::Reroll(chest);
        self->ShowRunes();
    });
    openAnother->interactable = !m_opened.isAnotherForVideo || RuneChests::CanWatchVideo(chest);
    if (m_opened.isAnotherForVideo)
        PriceOnButton::Show(openAnother->GetNode(), VideoAds::PriceIcon(), RuneChests::VideosLeft(chest));
    else PriceOnButton::Show(openAnother->GetNode(), RuneChests::PriceOf(chest));
}

void RuneChestScene::OpenAnother() { ScreenStack::Instance().Close(*this, m_opened.openAnother, true); }
