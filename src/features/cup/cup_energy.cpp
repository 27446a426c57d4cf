#include "cup_energy.h"

#include "cup_service.h"
#include "design/texts/phrases.h"
#include "hud/after_battle.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"
#include "screens/video_ads.h"

static const bool isFare = [] {
    AfterBattle::fares[GameMode::TOURNAMENT] = &CupEnergy::Need;
    return true;
}();

void CupEnergy::Need(std::function<void(bool)> answer) {
    CupService& cup = CupService::Instance();
    if (cup.Player().energy > 0) return answer(true);
    constexpr AdsPlacementType kPlace = AdsPlacementType::BUY_TOURNAMENT_ENERGY;
    EitherOr question;
    question.left = BaseItem(0, VideoAds::CanShow(kPlace), int(ItemType::RewardVideo));
    question.right = BaseItem(0, cup.Rules().energy.price, int(ItemType::Gem));
    question.text = Phrases::GetText("social/choice_gem_or_rewardvideo");
    question.answer = [answer = std::move(answer)](EitherOr::Answer choice) {
        if (choice == EitherOr::RIGHT) return CupService::Instance().BuyEnergy(answer);
        if (choice == EitherOr::NEITHER) return answer(false);
        VideoAds::Show(kPlace, [answer](bool isWatched) {
            if (isWatched) CupService::Instance().AddEnergy(1, answer);
            else answer(false);
        });
    };
    ScreenStack::Instance().PopUp(question);
}
