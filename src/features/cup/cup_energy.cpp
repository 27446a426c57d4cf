#include "cup_energy.h"

#include "cup_data.h"
#include "cup_service.h"
#include "design/texts/phrases.h"
#include "hud/after_battle.h"
#include "player/profile.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"
#include "screens/server_veil.h"
#include "screens/video_ads.h"

[[maybe_unused]] static const auto& fare = AfterBattle::fares[GameMode::TOURNAMENT] = &CupEnergy::Need;

static bool HasSome() { return CupService::Instance().Player().energy > 0; }

// What does not arrive now is not lost, and he reads so.
static std::function<void(bool)> Explained(const char* why, std::function<void(bool)> answer) {
    return [why, answer = std::move(answer)](bool isThere) {
        if (!isThere) Popups::Tell(Phrases::GetText(why));
        answer(isThere && HasSome());
    };
}

static void Offer(const std::function<void(bool)>& answer) {
    constexpr AdsPlacementType kPlace = AdsPlacementType::BUY_TOURNAMENT_ENERGY;
    EitherOr question;
    question.left = BaseItem(0, VideoAds::CanShow(kPlace), int(ItemType::RewardVideo));
    const CupRules::Energy& energy = CupService::Instance().Rules().energy;
    question.right = BaseItem(0, energy.price, int(ItemType::Gem));
    question.text = Phrases::GetText("social/choice_gem_or_rewardvideo", {energy.package});
    question.answer = [answer](EitherOr::Answer choice) {
        if (choice == EitherOr::RIGHT)
            return CupService::Instance().BuyEnergy(Explained("social/energy_unanswered", answer));
        if (choice == EitherOr::NEITHER) return answer(false);
        VideoAds::Show(kPlace, [answer](bool isWatched) {
            if (isWatched) CupService::Instance().AddEnergy(1, Explained("social/energy_waits", answer));
            else answer(false);
        });
    };
    ScreenStack::Instance().PopUp(question);
}

void CupEnergy::Need(std::function<void(bool)> answer) {
    if (HasSome()) return answer(true);
    // What he has got already, or a new day has brought, comes before anything that he pays for.
    CupService::Instance().FetchPlayer(ServerVeil::Until([answer](int) {
        const bool isThere = !Profile<CupData>().IsAwaitingEnergy();
        if (isThere && !HasSome()) Offer(answer);
        else Explained("social/energy_waits", answer)(isThere);
    }));
}
