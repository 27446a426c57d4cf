#include "cup_energy.h"

#include "base/game_clock.h"
#include "base/local_storage.h"
#include "cup_data.h"
#include "cup_service.h"
#include "design/texts/phrases.h"
#include "hud/after_battle.h"
#include "player/ads_data.h"
#include "player/profile.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"
#include "screens/server_wait_overlay.h"
#include "screens/video_ads.h"

[[maybe_unused]] static const auto& entryCost = AfterBattle::restartPayments[GameMode::TOURNAMENT] =
    &CupEnergy::Require;

static bool HasEnergy() { return CupService::Instance().Player().energy > 0; }

// Energy that does not arrive now is not lost, and the message says so.
static std::function<void(bool)> WithExplanation(const char* messageKey, std::function<void(bool)> callback) {
    return [messageKey, callback = std::move(callback)](bool hasArrived) {
        if (!hasArrived) Popups::Notify(Phrases::GetText(messageKey));
        callback(hasArrived && HasEnergy());
    };
}

static constexpr AdsPlacementType kPlace = AdsPlacementType::BUY_TOURNAMENT_ENERGY;

// Counts the day's videos on this device, whatever game was open. Their energy stays on the server if the player
// returns to a copy of the game that does not know of them.
static constexpr const char* kVideosKey = "cup_videos";
static constexpr int64_t kDay = 1000;  // the stored number is the day times this, plus the count
static int64_t VideosToday() {
    const int64_t stored = LocalStorage::Get().GetLong(kVideosKey);
    return stored / kDay == GameClock::Instance().NowInDays() ? stored % kDay : 0;
}
static void CountVideo() {
    LocalStorage::Get().SetLong(kVideosKey, GameClock::Instance().NowInDays() * kDay + VideosToday() + 1);
}

static void Offer(const std::function<void(bool)>& callback) {
    TwoItemChoice question;
    const AdsData& ads = Profile<AdsData>();
    const bool isFree = ads.HasRemovedAds(),
               hasBottle = VideoAds::CanShow(kPlace) && VideosToday() < ads.DailyLimit(kPlace);
    question.left = BaseItem(0, hasBottle, int(isFree ? ItemType::TournamentEnergy : ItemType::RewardVideo));
    const CupRules::Energy& energy = CupService::Instance().Rules().energy;
    question.right = BaseItem(0, energy.price, int(ItemType::Gem));
    question.text = Phrases::GetText(!hasBottle ? "social/choice_gem_or_wait"
                                     : isFree   ? "social/choice_gem_or_free"
                                                : "social/choice_gem_or_rewardvideo",
                                     {energy.packageSize});
    question.answer = [callback](TwoItemChoice::Answer choice) {
        if (choice == TwoItemChoice::RIGHT)
            return CupService::Instance().BuyEnergy(WithExplanation("social/energy_unanswered", callback));
        if (choice == TwoItemChoice::NEITHER) return callback(false);
        VideoAds::Show(kPlace, [callback](bool isWatched) {
            if (!isWatched) return callback(false);
            CountVideo();
            CupService::Instance().AddEnergy(1, WithExplanation("social/energy_waits", callback));
        });
    };
    ScreenStack::Instance().PopUp(question);
}

void CupEnergy::Require(std::function<void(bool)> callback) {
    if (HasEnergy()) return callback(true);
    // The server may have energy that this device does not know of. Ask before offering any for sale.
    CupService::Instance().FetchPlayer(ServerWaitOverlay::ShowUntil([callback](int) {
        const bool hasArrived = !Profile<CupData>().HasUnsentEnergy();
        if (hasArrived && !HasEnergy()) Offer(callback);
        else WithExplanation("social/energy_waits", callback)(hasArrived);
    }));
}
