#include "cup_hero_boost_scene.h"

#include "base/kest_analytics.h"
#include "cup_service.h"
#include "design/remote_values.h"
#include "design/texts/phrases.h"
#include "design/texts/stat_texts.h"
#include "player/ads_data.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/progress.h"
#include "screens/picture_names.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(CupHeroBoostScene)

static constexpr const char* kStatRollText = "social/ask_roll_buff";

static void RollNewStat() {
    CupHeroBoost& form = Profile<CupHeroBoost>();
    form.RollStat();
    KestAnalytics::LogEvent("roll_stat", {{"stat_type", std::to_string(int(form.Stat()))}});
}

static void ShowPrice(const Button& button, int gems) {
    button.GetNode().Find("Cost")->SetActive(gems > 0);
    button.GetNode().Find("Price")->Get<Text>()->SetPlainText(std::to_string(gems));
}

// Heroes that he does not have are grey, as everywhere: their strength is of no use to him.
void CupHeroBoostScene::ShowPortraits(const std::vector<Ref<Image>>& faces, const std::vector<int>& ids) {
    for (size_t i = 0; i < faces.size(); ++i) {
        const int id = i < ids.size() ? ids[i] : -1;
        faces[i]->GetNode().SetActive(id >= 0);
        if (id >= 0) faces[i]->sprite = PictureNames::HeroIcon(id);
        faces[i]->grey = !Profile<Progress>().IsHeroUnlocked(id);
    }
}

void CupHeroBoostScene::Refresh() {
    const CupHeroBoost& form = Profile<CupHeroBoost>();
    ShowPortraits(heroes, form.Heroes());
    icon->sprite = PictureNames::StatIcon(form.Stat());
    const auto now = form.Buff(form.Level()), next = form.Buff(form.Level() + 1);
    buff->SetText(now ? StatTexts::BuffText(now->GetValue()) : "");
    // Trained means more than it was drawn with.
    level->SetText(Phrases::GetText("gameplay/level") + " " + std::to_string(form.Level() - 1) + "/" +
                   std::to_string(CupHeroBoost::MaxLevel() - 1));
    const auto number = [](const auto& buff) { return buff ? StatTexts::ShortText(buff->GetValue()) : "--"; };
    upgradePreview->SetText(number(now) + " > <color=#37742a>" + number(next) + "</color>");
    const auto price = form.TrainingPrice();
    ShowPrice(*rollHeroes, CupHeroBoost::HeroRollPrice().quantity);
    ShowPrice(*rollStat, CupHeroBoost::StatRollPrice().quantity);
    ShowPrice(*train, price ? price->quantity : 0);
    train->interactable = price != nullptr;
    canTrain->Show(form.CanTrain() ? "!" : "");
    video->GetNode().SetActive(RemoteValues::Instance().GetBoolValue("enable_ad_roll_stat_buff"));
    const auto drawn = [](bool isWatched) {
        if (isWatched) RollNewStat();
    };
    // One that comes late takes away nothing that he has drawn or trained since.
    video->Offer(AdsPlacementType::ROLL_STAT_BUFF, drawn, [stat = form.Stat(), trained = form.Level()] {
        return Profile<CupHeroBoost>().Stat() == stat && Profile<CupHeroBoost>().Level() == trained;
    });
    video->SetData(Bind<&CupHeroBoostScene::RollForVideo>(this));
    video->nameLb->SetText(Phrases::GetText("button/reward_video_claim") + " " +
                           Profile<AdsData>().RemainingTodayText(AdsPlacementType::ROLL_STAT_BUFF));
}

void CupHeroBoostScene::Explain() {
    Popups::ShowMessage(Phrases::GetText("social/buff_heroes_rule"), Phrases::GetText("social/buff_heroes"));
}

// The arena below closes, too, and says why.
bool CupHeroBoostScene::RequireSeason() {
    const bool isOn = CupService::Instance().IsSeasonOn();
    if (!isOn) Close();
    return isOn;
}

void CupHeroBoostScene::AskAndPay(CupHeroBoost::Question question, const char* words, const BaseItem& price,
                                  std::function<void()> draw) {
    const char* const deed = question == CupHeroBoost::HEROES ? "roll_hero" : "roll_stat";
    if (!RequireSeason() || !Profile<Money>().RequireBalance(price, true, {}, deed)) return;
    const auto pay = WhileAlive(this, [this, price, draw, deed](bool yes) {
        if (yes && RequireSeason() && Profile<Money>().Pay(price, "tournament", deed)) draw();
    });
    if (!Profile<CupHeroBoost>().ShouldAsk(question)) return pay(true);
    ScreenStack::Instance().PopUp(
        PurchaseQuestion{Phrases::GetText(words), {price.Clone()}, pay, [question](bool noMoreToday) {
                             if (noMoreToday) Profile<CupHeroBoost>().StopAskingToday(question);
                         }});
}

void CupHeroBoostScene::RollHeroes() {
    AskAndPay(CupHeroBoost::HEROES, "social/ask_roll_hero", CupHeroBoost::HeroRollPrice(), [] {
        CupHeroBoost& form = Profile<CupHeroBoost>();
        form.RollHeroes(CupService::Instance().Rules().BannedHero());
        for (const int hero : form.Heroes()) KestAnalytics::LogEvent("roll_hero", {{"hero_id", std::to_string(hero)}});
    });
}

void CupHeroBoostScene::RollStat() {
    AskAndPay(CupHeroBoost::STAT, kStatRollText, CupHeroBoost::StatRollPrice(), RollNewStat);
}

void CupHeroBoostScene::RollForVideo() {
    const auto watch = WhileAlive(this, [this](bool yes) {
        if (yes && RequireSeason()) video->Watch();
    });
    if (!Profile<CupHeroBoost>().ShouldAsk(CupHeroBoost::STAT)) return watch(true);
    Popups::Ask(Phrases::GetText(kStatRollText), watch);
}

void CupHeroBoostScene::Train() {
    CupHeroBoost& form = Profile<CupHeroBoost>();
    const auto price = form.TrainingPrice();
    if (!RequireSeason() || !price || !Profile<Money>().Pay(BaseItem(*price), "tournament", "tournament_upgrade_stat"))
        return;
    form.Train();
    KestAnalytics::LogEvent("tournament_upgrade_stat", {{"level", std::to_string(form.Level())}});
}
