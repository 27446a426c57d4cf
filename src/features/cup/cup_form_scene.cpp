#include "cup_form_scene.h"

#include "base/kest_analytics.h"
#include "cup_service.h"
#include "design/remote_values.h"
#include "design/texts/phrases.h"
#include "design/texts/stat_words.h"
#include "player/ads_data.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/progress.h"
#include "screens/picture_names.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(CupFormScene)

static constexpr const char* kNewStrength = "social/ask_roll_buff";

static void DrawStat() {
    CupForm& form = Profile<CupForm>();
    form.DrawStat();
    KestAnalytics::LogEvent("roll_stat", {{"stat_type", std::to_string(int(form.Stat()))}});
}

static void ShowPrice(const Button& button, int gems) {
    button.GetNode().Find("Cost")->SetActive(gems > 0);
    button.GetNode().Find("Price")->Get<Text>()->WritePlain(std::to_string(gems));
}

// Heroes that he does not have are grey, as everywhere: their strength is of no use to him.
void CupFormScene::ShowFaces(const std::vector<Ref<Image>>& faces, const std::vector<int>& ids) {
    for (size_t i = 0; i < faces.size(); ++i) {
        const int id = i < ids.size() ? ids[i] : -1;
        faces[i]->GetNode().SetActive(id >= 0);
        if (id >= 0) faces[i]->sprite = PictureNames::HeroIcon(id);
        faces[i]->grey = !Profile<Progress>().CheckUnlockHero(id);
    }
}

void CupFormScene::Refresh() {
    const CupForm& form = Profile<CupForm>();
    ShowFaces(heroes, form.Heroes());
    icon->sprite = PictureNames::StatIcon(form.Stat());
    const auto now = form.Buff(form.Level()), next = form.Buff(form.Level() + 1);
    strength->Write(now ? StatWords::OfBuff(now->GetValue()) : "");
    // Trained means more than it was drawn with.
    level->Write(Phrases::GetText("gameplay/level") + " " + std::to_string(form.Level() - 1) + "/" +
                 std::to_string(CupForm::HighestLevel() - 1));
    const auto number = [](const auto& buff) { return buff ? StatWords::Short(buff->GetValue()) : "--"; };
    change->Write(number(now) + " > <color=#37742a>" + number(next) + "</color>");
    const auto price = form.PriceOfTraining();
    ShowPrice(*newHeroes, CupForm::PriceOfHeroes().quantity);
    ShowPrice(*newStrength, CupForm::PriceOfStat().quantity);
    ShowPrice(*train, price ? price->quantity : 0);
    train->interactable = price != nullptr;
    canTrain->Show(form.CanTrain() ? "!" : "");
    video->GetNode().SetActive(RemoteValues::Instance().GetBoolValue("enable_ad_roll_stat_buff"));
    const auto drawn = [](bool isWatched) {
        if (isWatched) DrawStat();
    };
    // One that comes late takes away nothing that he has drawn or trained since.
    video->Offer(AdsPlacementType::ROLL_STAT_BUFF, drawn, [stat = form.Stat(), trained = form.Level()] {
        return Profile<CupForm>().Stat() == stat && Profile<CupForm>().Level() == trained;
    });
    video->SetData(Bind<&CupFormScene::DrawForVideo>(this));
    video->nameLb->Write(Phrases::GetText("button/reward_video_claim") + " " +
                         Profile<AdsData>().LeftToday(AdsPlacementType::ROLL_STAT_BUFF));
}

void CupFormScene::Explain() {
    Popups::Explain(Phrases::GetText("social/buff_heroes_rule"), Phrases::GetText("social/buff_heroes"));
}

// The arena below closes, too, and says why.
bool CupFormScene::RequireSeason() {
    const bool isOn = CupService::Instance().IsSeasonOn();
    if (!isOn) Close();
    return isOn;
}

void CupFormScene::Ask(CupForm::Question question, const char* words, const BaseItem& price,
                       std::function<void()> draw) {
    const char* const deed = question == CupForm::HEROES ? "roll_hero" : "roll_stat";
    if (!RequireSeason() || !Profile<Money>().CheckCanBuyItem(price, true, {}, deed)) return;
    const auto pay = WhileAlive(this, [this, price, draw, deed](bool yes) {
        if (yes && RequireSeason() && Profile<Money>().Pay(price, "tournament", deed)) draw();
    });
    if (!Profile<CupForm>().MayAsk(question)) return pay(true);
    ScreenStack::Instance().PopUp(
        DealQuestion{Phrases::GetText(words), {price.Clone()}, pay, [question](bool noMoreToday) {
                         if (noMoreToday) Profile<CupForm>().AskNoMoreToday(question);
                     }});
}

void CupFormScene::DrawHeroes() {
    Ask(CupForm::HEROES, "social/ask_roll_hero", CupForm::PriceOfHeroes(), [] {
        CupForm& form = Profile<CupForm>();
        form.DrawHeroes(CupService::Instance().Rules().RestingHero());
        for (const int hero : form.Heroes()) KestAnalytics::LogEvent("roll_hero", {{"hero_id", std::to_string(hero)}});
    });
}

void CupFormScene::DrawStrength() { Ask(CupForm::STAT, kNewStrength, CupForm::PriceOfStat(), DrawStat); }

void CupFormScene::DrawForVideo() {
    const auto watch = WhileAlive(this, [this](bool yes) {
        if (yes && RequireSeason()) video->Watch();
    });
    if (!Profile<CupForm>().MayAsk(CupForm::STAT)) return watch(true);
    Popups::Ask(Phrases::GetText(kNewStrength), watch);
}

void CupFormScene::Train() {
    CupForm& form = Profile<CupForm>();
    const auto price = form.PriceOfTraining();
    if (!RequireSeason() || !price || !Profile<Money>().Pay(BaseItem(*price), "tournament", "tournament_upgrade_stat"))
        return;
    form.Train();
    KestAnalytics::LogEvent("tournament_upgrade_stat", {{"level", std::to_string(form.Level())}});
}
