#include "crystal_mine_scene.h"

#include "design/goods/shop_tables.h"
#include "design/texts/phrases.h"
#include "features/worldmap/hub_hooks.h"
#include "player/ads_data.h"
#include "player/days/notification_config.h"
#include "player/mine_data.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/rewards.h"
#include "screens/item_icon.h"
#include "screens/picture_names.h"
#include "screens/popups.h"
#include "screens/screen_refresh.h"
#include "screens/server_time.h"
#include "screens/video_ads.h"

#include <cmath>

REGISTER_COMPONENT(CrystalMineScene)

static const ItemIcon mine(ItemType::CrystalMineLevel, "Icons/mine");
static const HubHooks::PeriodicRefresh refresh(20, [] {
    Profile<MineData>().RefreshData();
    Profile<MineData>().FinishDueUpgrade();
});
static const HubHooks::Button mineButton(15, HubHooks::LEFT, "WorldMap/Mine");
// Marks a full storage on the world map, except during an upgrade, when nothing can be collected. RefreshIn updates the
// badge if the storage becomes full or the upgrade ends while the map is open.
static const HubHooks::Badge fullStorage(BadgeType::CrystalMine, [] {
    constexpr int kFirstMap = 10;
    const MineData& mine = Profile<MineData>();
    const bool isUpgrading = mine.IsUpgrading();
    if (!isUpgrading && !Profile<Progress>().HasWonMap(kFirstMap - 1)) return 0;
    if (!isUpgrading && mine.IsStorageFull()) return 1;
    ScreenRefresh::RefreshIn(double(isUpgrading ? mine.GetRemainingUpgradeTime() : mine.SecondsToFull()) + 1);
    return 0;
});

// The bonus that the player's VIP level gives on collected crystals.
static float VipBonusPercent() {
    const int vip = int(Profile<Money>().VipLevel());
    return vip > 0 ? Tables::vipMineBonuses[vip - 1]->value : 0;
}

static std::shared_ptr<const CrystalMineData> NextLevel() {
    const MineData& mine = Profile<MineData>();
    return mine.IsMaxLevel() ? nullptr : Tables::mineLevels[mine.Level()];
}

void CrystalMineScene::OnEnable() {
    reminderToggle->SetWithoutNotify(Profile<NotificationConfig>().IsCrystalMineOn());
    InvokeRepeating<&CrystalMineScene::ShowStorage>(1, 1);
}

void CrystalMineScene::ShowStorage() {
    const MineData& mine = Profile<MineData>();
    const auto row = mine.CurrentLevelData();
    const int stored = mine.AvailableCrystals(), storage = row ? row->storage : 0;
    storedText->SetPlainText(std::to_string(stored) + "/" + std::to_string(storage));
    storageBar->Set(storage > 0 ? float(stored) / float(storage) : 0);
    untilFull->GetNode().SetActive(stored < storage);
    collectDoubleButton->GetNode().SetActive(!mine.IsUpgrading() && stored > 0 &&
                                             VideoAds::CanShow(AdsPlacementType::DOUBLE_REWARD_MINE));
}

void CrystalMineScene::Refresh() {
    MineData& mine = Profile<MineData>();
    mine.FinishDueUpgrade();
    const auto row = mine.CurrentLevelData(), next = NextLevel();
    const bool isUpgrading = mine.IsUpgrading();

    mineImage->sprite = PictureNames::MineIcon(mine.Level());
    level->SetText(Phrases::GetText("gameplay/level") + " " + std::to_string(mine.Level()));
    rate->Show(row ? row->productionRate : 0, next ? next->productionRate : 0, next != nullptr);
    capacity->Show(row ? row->storage : 0, next ? next->storage : 0, next != nullptr);
    if (next) price->SetPlainText(std::to_string(next->gemCost));
    const float percent = VipBonusPercent();
    vipBonus->SetText(percent > 0 ? Phrases::GetText("shop/bonus_name", {percent}) : "");

    collect->SetActive(!isUpgrading);
    upgrade->SetActive(!isUpgrading && next);
    speedUpButton->GetNode().SetActive(isUpgrading);
    speedUpButton->interactable = VideoAds::CanShow(AdsPlacementType::SPEED_UP_UPGRADE_MINE);
    untilFull->StartCountdown(mine.SecondsToFull());
    rushOffer->SetActive(true);  // the button hides itself again if there is no offer
    diggingEffect->SetActive(isUpgrading);
    if (isUpgrading) untilUpgraded->StartCountdown(mine.GetRemainingUpgradeTime(), "label/digging_done", "");
    ShowStorage();
}

bool CrystalMineScene::RequireCollectable() {
    const MineData& mine = Profile<MineData>();
    const bool isUpgrading = mine.IsUpgrading(), isEmpty = mine.AvailableCrystals() < 1;
    if (isUpgrading || isEmpty)
        Popups::Notify(Phrases::GetText(isUpgrading ? "popup/crystal_mine_upgrading" : "social/not_reward"));
    return !isUpgrading && !isEmpty;
}

static int CollectableCrystals() { return Profile<MineData>().AvailableCrystals(); }

void CrystalMineScene::Collect() {
    RunWithServerTime([] {
        if (RequireCollectable()) Give(Profile<MineData>().CollectCrystals(), 1);
    });
}

void CrystalMineScene::CollectDouble() {
    RunWithServerTime([] {
        if (!RequireCollectable()) return;
        VideoAds::Show(AdsPlacementType::DOUBLE_REWARD_MINE, [collected = CollectableCrystals()](bool isWatched) {
            if (!isWatched) return;
            if (CollectableCrystals() < collected)
                Give(collected, 1);  // collected during the video; this is the second half of the double amount
            else Give(Profile<MineData>().CollectCrystals(), 2);
        });
    });
}

void CrystalMineScene::Give(int collected, int multiplier) {
    const float withBonus = float(collected) * VipBonusPercent() / 100 + float(collected);
    const BaseItem crystals(0, multiplier * int(std::nearbyint(withBonus)), int(ItemType::Crystal));
    Rewards::Give(crystals, true, "crystal_mine");
    Popups::ShowGifts(crystals);
}

void CrystalMineScene::SpeedUp() {
    if (!Profile<MineData>().IsUpgrading()) return Popups::NotifyError();
    const auto watch = [](bool isWanted) {
        // The upgrade may have finished while the question was open.
        if (!isWanted || !Profile<MineData>().IsUpgrading()) return;
        VideoAds::Show(AdsPlacementType::SPEED_UP_UPGRADE_MINE, [](bool isWatched) {
            if (isWatched) Profile<MineData>().ShortenUpgrade();
        });
    };
    if (Profile<AdsData>().HasRemovedAds()) return watch(true);  // the question is whether to watch a video
    Popups::Ask(Phrases::GetText("popup/crystal_mine_speed_up_confirm", {MineData::kMinutesSaved}), watch);
}

void CrystalMineScene::Upgrade() { RunWithServerTime(WhileAlive(this, ConfirmUpgrade)); }

void CrystalMineScene::ConfirmUpgrade() {
    if (Profile<MineData>().IsUpgrading()) return Popups::Notify(Phrases::GetText("popup/crystal_mine_upgrading"));
    const auto next = NextLevel();
    if (!next) return Popups::Notify(Phrases::GetText("popup/crystal_mine_max_level"));
    const BaseItem price(0, next->gemCost, int(ItemType::Gem));
    if (!Profile<Money>().RequireBalance(price)) return;
    const std::string question = Phrases::GetText("popup/crystal_mine_upgrade_confirm", {next->gemCost}) + "\n" +
                                 Phrases::GetText("label/digging_done", {Countdown::FormatTime(next->time)});
    Popups::Ask(question, [next, price](bool yes) {
        MineData& mine = Profile<MineData>();
        // While the question was open, the mine may have been upgraded in another way, or the gems spent.
        if (!yes || mine.IsUpgrading() || mine.Level() + 1 != next->level) return;
        if (Profile<Money>().Pay(price, "crystal_mine")) mine.StartUpgrade(*next);
    });
}

void CrystalMineScene::SetReminder(int isOn) {
    NotificationConfig& config = Profile<NotificationConfig>();
    config.SetCrystalMineOn(isOn != 0);
    config.SaveSoon();
}
