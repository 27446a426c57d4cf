#include "reward_video_scene.h"

#include "design/config_statics.h"
#include "design/design_table.h"
#include "design/goods/ads_data.h"
#include "design/remote_values.h"
#include "features/menu/choose_file_save_scene.h"
#include "features/worldmap/hub_hooks.h"
#include "hero_pack_promotion.h"
#include "player/ads_data.h"
#include "player/days/daily_state.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/rewards.h"
#include "screens/popups.h"
#include "screens/screen_refresh.h"
#include "screens/server_time.h"
#include "screens/video_ads.h"

REGISTER_COMPONENT(RewardVideoScene)

static constexpr int kRequiredMap = 5;

static int CountUnclaimed() {
    if (!Profile<Progress>().HasWonMap(kRequiredMap - 1)) return 0;
    return int(Profile<DailyState>().ads.CanReward()) + int(Profile<AdsData>().pendingReward.canReceive);
}
static const HubHooks::Button videosButton(20, HubHooks::RIGHT, "WorldMap/Videos", [] { return CountUnclaimed() > 0; });
static const HubHooks::Badge badge(BadgeType::AdsRewardVideo, CountUnclaimed);

static int Needed(int step) { return ConfigStatics::VIDEOS_PER_STEP[size_t(step)]; }
static RewardVideoType TypeOf(int step) { return RewardVideoType(int(RewardVideoType::WorldMapReward0) + step); }

static const DesignTable rewardVariants("DailyGiftDataLoader/rewardVideos",
                                        FolderTables(GroupsBy<RewardVideoData>("id")));

void RewardVideoScene::OnEnable() {
    const auto rewards =
        rewardVariants[RemoteValues::Instance().GetVariant("ads_reward_video_index", rewardVariants.Size())];
    m_rows.clear();
    m_stepItems.clear();
    for (Node* node : steps->Children())
        if (RewardVideoItemUI* view = node->Get<RewardVideoItemUI>()) m_stepItems.push_back(view);
    for (int step = 0; rewards && step < int(m_stepItems.size()); ++step)
        for (const auto& row : rewards->rows)
            if (row->RewardId() == TypeOf(step)) m_rows.push_back(row);
    Profile<DailyState>().ads.UpgradeOldSave(ConfigStatics::VIDEOS_PER_STEP,
                                             Profile<AdsData>().pendingReward.canReceive);
}

static Gifts GiftsOf(const RewardVideoData& row) {
    Gifts gifts;
    for (const RewardItemData& gift : row.gifts) AddGift(gifts, gift);
    return gifts;
}

bool RewardVideoScene::IsOpen(int step) const {
    const DailyAds& today = Profile<DailyState>().ads;
    return today.CanReward() && today.Watched(step) < Needed(step) &&
           (step == 0 || today.Watched(step - 1) >= Needed(step - 1));
}

void RewardVideoScene::Refresh() {
    const bool canWatch = VideoAds::CanShow(AdsPlacementType::DAILY_GIFT) && VideoAds::SecondsUntilNext() == 0;
    const bool isPending = Profile<AdsData>().pendingReward.canReceive;
    ScreenRefresh::RefreshIn(VideoAds::SecondsUntilNext());
    const DailyAds& today = Profile<DailyState>().ads;
    for (int step = 0; step < int(m_rows.size()); ++step) {
        const int needed = Needed(step), watched = today.CanReward() ? std::min(today.Watched(step), needed) : needed;
        m_stepItems[size_t(step)]->SetData(GiftsOf(*m_rows[size_t(step)]), watched, needed,
                                           watched >= needed ? RewardVideoItemUI::TAKEN
                                           : IsOpen(step)    ? RewardVideoItemUI::OPEN
                                                             : RewardVideoItemUI::LOCKED);
        m_stepItems[size_t(step)]->SetCanWatch(isPending || (canWatch && IsOpen(step)));
    }
}

void RewardVideoScene::WatchVideo(int step) {
    if (Profile<AdsData>().pendingReward.canReceive) return GivePendingReward();
    if (size_t(step) >= m_rows.size() || !IsOpen(step)) return;
    RunWithServerTime(WhileAlive(this, [this] { PlayVideo(); }));
}

void RewardVideoScene::PlayVideo() {
    if (ChooseFileSaveScene::OpenIfNeeded()) return;  // before the promotion uses up its turn
    // Now and then a promotion replaces the video, if the ad service has one. Players who have removed ads see neither.
    const bool isPromo = VideoAds::CanShow(AdsPlacementType::IAP_PROMO) && Profile<HeroPackPromotion>().TryTakeTurn();
    VideoAds::Show(isPromo ? AdsPlacementType::IAP_PROMO : AdsPlacementType::DAILY_GIFT,
                   [scene = Ref<RewardVideoScene>(this)](bool isWatched) {
                       if (!isWatched) return;
                       CountVideo();
                       if (scene && Profile<AdsData>().pendingReward.canReceive) scene->GivePendingReward();
                   });
}

// Counts for the first unfinished step, since the step that started the video may be finished by now.
void RewardVideoScene::CountVideo() {
    DailyState& daily = Profile<DailyState>();
    int step = 0;
    while (TypeOf(step) < RewardVideoType::WorldMapReward2 && daily.ads.Watched(step) >= Needed(step)) ++step;
    daily.ads.CountVideo(step);
    daily.SaveSoon();
    if (daily.ads.Watched(step) != Needed(step)) return;
    AdsData& ads = Profile<AdsData>();
    ads.pendingReward.canReceive = true;
    ads.pendingReward.rewardType = TypeOf(step);
    ads.SaveSoon();
}

void RewardVideoScene::GivePendingReward() {
    AdsData& ads = Profile<AdsData>();
    const RewardVideoType type = ads.pendingReward.rewardType;
    ads.pendingReward.InitData();
    ads.SaveSoon();
    const auto row = std::ranges::find(m_rows, type, [](const auto& one) { return one->RewardId(); });
    if (row == m_rows.end()) return LogError("[Ads] Receive type error: " + std::to_string(int(type)));
    const Gifts gifts = Draw(GiftsOf(**row));
    for (const auto& gift : gifts) Rewards::Give(*gift, true, "video_reward");
    Rewarded.RaiseGuarded(int(type) - int(RewardVideoType::WorldMapReward0));
    Popups::ShowGifts(gifts);
}
