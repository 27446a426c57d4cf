#include "crystal_mine_scene.h"

#include "design/goods/shop_tables.h"
#include "design/texts/phrases.h"
#include "features/worldmap/hub_hooks.h"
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
static const HubHooks::Day present(20, [] {
    Profile<MineData>().RefreshData();
    Profile<MineData>().CheckUpgradeDone();
});
static const HubHooks::Button mineButton(15, HubHooks::LEFT, "WorldMap/Mine");
// It may fill up while he looks at the map. While they dig deeper nothing can be fetched.
static const HubHooks::Badge stock(BadgeType::CrystalMine, [] {
    constexpr int kFirstMap = 10;
    const MineData& mine = Profile<MineData>();
    const bool isDigging = mine.IsUpgrading();
    if (!isDigging && !Profile<Progress>().HasWonMap(kFirstMap - 1)) return 0;
    if (!isDigging && mine.IsMineStorageFull()) return 1;
    ScreenRefresh::AskIn(double(isDigging ? mine.GetRemainingUpgradeTime() : mine.GetSecondsToFullMineStorage()) + 1);
    return 0;
});

// What the player's VIP level adds to all that he collects, in percent.
static float VipPercent() {
    const int vip = int(Profile<Money>().VipCurrent());
    return vip > 0 ? Tables::vipMine[vip - 1]->value : 0;
}

static std::shared_ptr<const CrystalMineData> NextLevel() {
    const MineData& mine = Profile<MineData>();
    return mine.IsMaxLevel() ? nullptr : Tables::mineLevels[mine.Level()];
}

void CrystalMineScene::OnEnable() {
    remind->Show(Profile<NotificationConfig>().IsCrystalMineOn());
    InvokeRepeating<&CrystalMineScene::ShowStore>(1, 1);
}

void CrystalMineScene::ShowStore() {
    const MineData& mine = Profile<MineData>();
    const auto row = mine.GetDataByLevel();
    const int waiting = mine.GetCrystalToCollect(), most = row ? row->storage : 0;
    stock->WritePlain(std::to_string(waiting) + "/" + std::to_string(most));
    store->Set(most > 0 ? float(waiting) / float(most) : 0);
    full->GetNode().SetActive(waiting < most);
    twice->GetNode().SetActive(!mine.IsUpgrading() && waiting > 0 &&
                               VideoAds::CanShow(AdsPlacementType::DOUBLE_REWARD_MINE));
}

void CrystalMineScene::Refresh() {
    MineData& mine = Profile<MineData>();
    mine.CheckUpgradeDone();
    const auto row = mine.GetDataByLevel(), next = NextLevel();
    const bool isDigging = mine.IsUpgrading();

    sign->sprite = PictureNames::MineIcon(mine.Level());
    level->Write(Phrases::GetText("gameplay/level") + " " + std::to_string(mine.Level()));
    rate->Show(row ? row->productionRate : 0, next ? next->productionRate : 0, next != nullptr);
    room->Show(row ? row->storage : 0, next ? next->storage : 0, next != nullptr);
    if (next) price->WritePlain(std::to_string(next->gemCost));
    const float percent = VipPercent();
    vipBonus->Write(percent > 0 ? Phrases::GetText("shop/bonus_name", {percent}) : "");

    collect->SetActive(!isDigging);
    upgrade->SetActive(!isDigging && next);
    hurry->GetNode().SetActive(isDigging);
    hurry->interactable = VideoAds::CanShow(AdsPlacementType::SPEED_UP_UPGRADE_MINE);
    full->SetTimeRemain(mine.GetSecondsToFullMineStorage());
    offer->SetActive(true);  // its clock hides it again when there is none
    dust->SetActive(isDigging);
    if (isDigging) digging->SetTimeRemain(mine.GetRemainingUpgradeTime(), "label/digging_done", "");
    ShowStore();
}

bool CrystalMineScene::CanCollect() {
    const MineData& mine = Profile<MineData>();
    const bool isDigging = mine.IsUpgrading(), isEmpty = mine.GetCrystalToCollect() < 1;
    if (isDigging || isEmpty)
        Popups::Tell(Phrases::GetText(isDigging ? "popup/crystal_mine_upgrading" : "social/not_reward"));
    return !isDigging && !isEmpty;
}

static int Stock() { return Profile<MineData>().GetCrystalToCollect(); }

void CrystalMineScene::Collect() {
    WithServerTime([] {
        if (CanCollect()) Give(Profile<MineData>().CollectCrystal(), 1);
    });
}

void CrystalMineScene::CollectDouble() {
    WithServerTime([] {
        if (!CanCollect()) return;
        VideoAds::Show(AdsPlacementType::DOUBLE_REWARD_MINE, [dug = Stock()](bool isWatched) {
            if (!isWatched) return;
            if (Stock() < dug) Give(dug, 1);  // the video came late, and he has fetched them meanwhile
            else Give(Profile<MineData>().CollectCrystal(), 2);
        });
    });
}

void CrystalMineScene::Give(int dug, int times) {
    const float each = float(dug) * VipPercent() / 100 + float(dug);
    const BaseItem crystals(0, times * int(std::nearbyint(each)), int(ItemType::Crystal));
    Rewards::AddData(crystals, true, "crystal_mine");
    Popups::ShowGifts(crystals);
}

void CrystalMineScene::Hurry() {
    if (!Profile<MineData>().IsUpgrading()) return Popups::TellError();
    const auto watched = [](bool isWatched) {
        if (isWatched) Profile<MineData>().DecreaseUpgradeTime();
    };
    Popups::Ask(Phrases::GetText("popup/crystal_mine_speed_up_confirm", {MineData::kMinutesSaved}),
                [watched](bool yes) {
                    // They may have finished while he thought about it.
                    if (yes && Profile<MineData>().IsUpgrading())
                        VideoAds::Show(AdsPlacementType::SPEED_UP_UPGRADE_MINE, watched);
                });
}

void CrystalMineScene::Upgrade() { WithServerTime(WhileAlive(this, AskToDig)); }

void CrystalMineScene::AskToDig() {
    if (Profile<MineData>().IsUpgrading()) return Popups::Tell(Phrases::GetText("popup/crystal_mine_upgrading"));
    const auto next = NextLevel();
    if (!next) return Popups::Tell(Phrases::GetText("popup/crystal_mine_max_level"));
    const BaseItem price(0, next->gemCost, int(ItemType::Gem));
    if (!Profile<Money>().CheckCanBuyItem(price)) return;
    const std::string question = Phrases::GetText("popup/crystal_mine_upgrade_confirm", {next->gemCost}) + "\n" +
                                 Phrases::GetText("label/digging_done", {Countdown::Write(next->time)});
    Popups::Ask(question, [next, price](bool yes) {
        MineData& mine = Profile<MineData>();
        // The question may have stood there while another way led deeper, or the gems went elsewhere.
        if (!yes || mine.IsUpgrading() || mine.Level() + 1 != next->level) return;
        if (Profile<Money>().Pay(price, "crystal_mine")) mine.Upgrade(*next);
    });
}

void CrystalMineScene::Remind(int on) {
    NotificationConfig& config = Profile<NotificationConfig>();
    config.SetEnableNotifiCrystalMine(on != 0);
    config.SaveSoon();
}
