#include "cup_hero_boost_scene.h"

#include "base/kest_analytics.h"
#include "cup_service.h"
#include "design/remote_values.h"
#include "design/texts/phrases.h"
#include "design/texts/stat_texts.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/progress.h"
#include "screens/picture_names.h"
#include "screens/popups.h"
#include "screens/price_on_button.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(CupHeroBoostScene)

static constexpr const char* kStatRollText = "social/ask_roll_buff";

static void RollNewStat() {
    CupHeroBoost& boost = Profile<CupHeroBoost>();
    boost.RollStat();
    KestAnalytics::LogEvent("roll_stat", {{"stat_type", int(boost.Stat())}});
}

static void ShowPrice(const Button& button, const BaseItem& price) {
    PriceOnButton::Show(button.GetNode(), price);
    button.GetNode().Find("Label")->SetActive(true);  // PriceOnButton hides it
}

// Heroes that the player does not own are grey.
void CupHeroBoostScene::ShowPortraits(const std::vector<Ref<Image>>& portraits, const std::vector<int>& ids) {
    for (size_t i = 0; i < portraits.size(); ++i) {
        const int id = i < ids.size() ? ids[i] : -1;
        portraits[i]->GetNode().SetActive(id >= 0);
        if (id >= 0) portraits[i]->sprite = PictureNames::HeroIcon(id, Profile<Progress>().GetSelectedSkin(id));
        portraits[i]->grey = !Profile<Progress>().IsHeroUnlocked(id);
    }
}

void CupHeroBoostScene::Refresh() {
    const CupHeroBoost& boost = Profile<CupHeroBoost>();
    ShowPortraits(heroes, boost.Heroes());
    icon->sprite = PictureNames::StatIcon(boost.Stat());
    const auto now = boost.Buff(boost.Level()), next = boost.Buff(boost.Level() + 1);
    buff->SetText(now ? StatTexts::BuffText(now->GetValue()) : "");
    // Level 1 comes with the roll, so the first training is shown as 1.
    level->SetText(Phrases::GetText("gameplay/level") + " " + std::to_string(boost.Level() - 1) + "/" +
                   std::to_string(CupHeroBoost::MaxLevel() - 1));
    const auto number = [](const auto& buff) { return buff ? StatTexts::ShortText(buff->GetValue()) : "--"; };
    upgradePreview->SetText(number(now) + " > <color=#37742a>" + number(next) + "</color>");
    const auto price = boost.TrainingPrice();
    ShowPrice(*rollHeroes, CupHeroBoost::HeroRollPrice());
    ShowPrice(*rollStat, CupHeroBoost::StatRollPrice());
    ShowPrice(*train, price ? BaseItem(*price) : BaseItem());
    train->interactable = price != nullptr;
    canTrain->Show(boost.CanTrain() ? "!" : "");
    video->GetNode().SetActive(RemoteValues::Instance().GetBoolValue("enable_ad_roll_stat_buff"));
    const auto onWatched = [](bool isWatched) {
        if (isWatched) RollNewStat();
    };
    // A video that ends late must not replace a stat that was rolled or trained since.
    video->Offer(AdsPlacementType::ROLL_STAT_BUFF, onWatched, [stat = boost.Stat(), trained = boost.Level()] {
        return Profile<CupHeroBoost>().Stat() == stat && Profile<CupHeroBoost>().Level() == trained;
    });
    video->SetData(Bind<&CupHeroBoostScene::RollForVideo>(this));
    video->ShowRemaining();
}

void CupHeroBoostScene::Explain() {
    Popups::ShowMessage(Phrases::GetText("social/buff_heroes_rule"), Phrases::GetText("social/buff_heroes"));
}

// The cup screen below closes as well, and shows the reason.
bool CupHeroBoostScene::RequireSeason() {
    const bool isOn = CupService::Instance().IsSeasonOn();
    if (!isOn) Close();
    return isOn;
}

void CupHeroBoostScene::AskAndPay(CupHeroBoost::Question question, const char* textKey, const BaseItem& price,
                                  std::function<void()> roll) {
    const char* const action = question == CupHeroBoost::HEROES ? "roll_hero" : "roll_stat";
    if (!RequireSeason() || !Profile<Money>().RequireBalance(price, true, {}, action)) return;
    const auto pay = WhileAlive(this, [this, price, roll, action](bool isYes) {
        if (isYes && RequireSeason() && Profile<Money>().Pay(price, "tournament", action)) roll();
    });
    if (!Profile<CupHeroBoost>().ShouldAsk(question)) return pay(true);
    ScreenStack::Instance().PopUp(
        PurchaseQuestion{Phrases::GetText(textKey), {price.Clone()}, pay, [question](bool noMoreToday) {
                             if (noMoreToday) Profile<CupHeroBoost>().StopAskingToday(question);
                         }});
}

void CupHeroBoostScene::RollHeroes() {
    AskAndPay(CupHeroBoost::HEROES, "social/ask_roll_hero", CupHeroBoost::HeroRollPrice(), [this] {
        CupHeroBoost& boost = Profile<CupHeroBoost>();
        boost.RollHeroes(CupService::Instance().Rules().BannedHero());
        for (const int hero : boost.Heroes()) KestAnalytics::LogEvent("roll_hero", {{"hero_id", hero}});
        for (const Image* portrait : heroes)
            Ui::Get().tweens.Fade(portrait->GetNode(), 1, 0.4f).From(0.2f).InRealTime();
    });
}

void CupHeroBoostScene::RollStat() {
    AskAndPay(CupHeroBoost::STAT, kStatRollText, CupHeroBoost::StatRollPrice(), RollNewStat);
}

void CupHeroBoostScene::RollForVideo() {
    const auto watch = WhileAlive(this, [this](bool isYes) {
        if (isYes && RequireSeason()) video->Watch();
    });
    if (!Profile<CupHeroBoost>().ShouldAsk(CupHeroBoost::STAT)) return watch(true);
    Popups::Ask(Phrases::GetText(kStatRollText), watch);
}

void CupHeroBoostScene::Train() {
    CupHeroBoost& boost = Profile<CupHeroBoost>();
    const auto price = boost.TrainingPrice();
    constexpr const char* kAction = "tournament_upgrade_stat";
    if (!RequireSeason() || !price || !Profile<Money>().RequireBalance(BaseItem(*price), true, {}, kAction) ||
        !Profile<Money>().Pay(BaseItem(*price), "tournament", kAction))
        return;
    boost.Train();
    KestAnalytics::LogEvent("tournament_upgrade_stat", {{"level", boost.Level()}});
}
