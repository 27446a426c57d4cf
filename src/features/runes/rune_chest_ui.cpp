#include "rune_chest_ui.h"

#include "design/remote_values.h"
#include "design/texts/phrases.h"
#include "free_chest.h"
#include "player/ads_data.h"
#include "player/days/notification_config.h"
#include "player/profile.h"
#include "rune_chest_scene.h"
#include "rune_drop_info_scene.h"
#include "screens/price_on_button.h"
#include "screens/screen_stack.h"
#include "screens/server_time.h"

REGISTER_COMPONENT(RuneChestUI)
REGISTER_COMPONENT(RuneShopUI)

void RuneChestUI::Refresh() {
    if (!RuneChests::RowOf(Chest())) return GetNode().SetActive(false);
    title->SetText(RuneChests::NameOf(Chest()));
    if (details) details->SetText(Phrases::GetText("shop/rune_details_bonus", {3}));
    PriceOnButton::Show(buy->GetNode(), RuneChests::PriceOf(Chest()));
    ShowVideo();
    if (!untilFree) return;
    const int64_t left = Profile<FreeChest>().SecondsLeft();
    untilFree->GetNode().Parent()->SetActive(left > 0);
    if (left > 0) untilFree->StartCountdown(left);
}

void RuneChestUI::ShowVideo() {
    video->GetNode().SetActive(!isMany || RemoteValues::Instance().GetBoolValue("enable_ad_summon_multi_rune"));
    // If the player has left the shop during the video, the runes go straight into the bag.
    video->Offer(RuneChests::AdPlacement(Chest()), [chest = Chest(), card = Ref<RuneChestUI>(this)](bool isWatched) {
        if (!isWatched) return;
        RuneChests::OpenForVideo(chest);
        if (card) card->ShowRunes(true);
        else RuneChests::TakeRunes();
    });
    video->interactable = RuneChests::CanWatchVideo(Chest());
    video->ShowRemaining(isMany ? Profile<AdsData>().SecondsToSummonMultiAd() : 0);
}

void RuneChestUI::Buy() {
    const bool isFree = RuneChests::IsFree(Chest());
    RunWithServerTime(WhileAlive(this, [this, isFree] {
        if (!RuneChests::UnclaimedRunes().empty()) return;  // the first tap of a double tap has opened a chest
        // The chest only seemed free because of a wrong clock. Show its price before the player pays.
        if (isFree && !RuneChests::IsFree(Chest())) return Refresh();
        if (RuneChests::Buy(Chest())) ShowRunes(false);
    }));
}

void RuneChestUI::ShowRunes(bool isForVideo) {
    const bool isAnotherForVideo = isForVideo && !isMany;
    const auto openAnother = WhileAlive(this, [this, isAnotherForVideo] {
        if (isAnotherForVideo) video->Click();
        else Buy();
    });
    ScreenStack::Instance().PopUp(OpenedChest{Chest(), isAnotherForVideo, openAnother});
}

void RuneChestUI::ShowOdds() { ScreenStack::Instance().PopUp(ChestOdds{Chest()}); }

void RuneShopUI::OnEnable() { RuneChests::TakeRunes(); }  // in case another screen interrupted the opening

void RuneShopUI::Refresh() {
    Profile<AdsData>().UpgradeSummonMultiLock();
    for (const auto& chest : chests) chest->Refresh();
    reminder->SetWithoutNotify(Profile<NotificationConfig>().IsRuneChestOn());
}

void RuneShopUI::SetReminder(bool isOn) {
    Profile<NotificationConfig>().SetRuneChestOn(isOn);
    Profile<NotificationConfig>().SaveSoon();
}
