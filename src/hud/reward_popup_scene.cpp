#include "reward_popup_scene.h"

#include "after_battle.h"
#include "base/sound/sound_manager.h"
#include "battle/battle.h"
#include "battle/enemies/base_enemy.h"
#include "battle/towers/tower_spawner.h"
#include "battle_end.h"
#include "design/remote_values.h"
#include "design/texts/phrases.h"
#include "design/units/base_enemy_data.h"
#include "design/units/enemy_tables.h"
#include "player/rewards.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"
#include "unit_picture.h"
#include "world_map_visit.h"

REGISTER_COMPONENT(RewardPopupScene)

constexpr int kMostStars = 3;

int RewardPopupScene::StarsWon() const {
    // on hell the broken rules may cost all of them
    if (Battle::Now().setup.mode == GameMode::CHALLENGE)
        return m_data.isVictory ? std::clamp(m_data.numberStar - 2 * kMostStars, 0, kMostStars) : 0;
    return m_data.isVictory && m_data.numberStar > 0 ? (m_data.numberStar - 1) % kMostStars + 1 : 0;
}

void RewardPopupScene::OnSet(const BattleResult& battle) {
    m_data = battle;
    const int difficulty = std::clamp((m_data.numberStar - 1) / kMostStars, 0, int(listSpriteStar.size()) - 1);
    title->Show(m_data.isVictory ? "popup/victory" : "popup/defeat");
    ribbon->sprite = m_data.isVictory ? "UI/ribbon_blue" : "UI/ribbon_red";
    const bool isTrial = Battle::Now().setup.mode == GameMode::HERO_TRIAL;  // its stars are not the map's
    place->Show(isTrial ? "label/hero_of_the_day" : "map/map_name" + std::to_string(m_data.mapId));
    place->GetNode().SetActive(m_data.isVictory);
    if (m_data.escapedBoss >= 0) {
        const std::string boss = Phrases::GetText("enemy/enemy_name" + std::to_string(m_data.escapedBoss));
        place->Show("popup/boss_away", {boss});
        place->color = {190, 62, 42, 255};
    }
    stars->SetActive(m_data.isVictory);
    rays->SetActive(m_data.isVictory);
    defeat->SetActive(!m_data.isVictory);
    if (!m_data.isVictory) ShowDefeat();
    // the green button is what most players want now
    (m_data.isVictory ? goOn : replay)->Get<Image>()->sprite = "UI/btn_green";
    (m_data.isVictory ? replay : goOn)->Get<Image>()->sprite = "UI/btn_blue";
    for (size_t i = 0; i < heroes.size(); ++i) {
        heroes[i]->GetNode().SetActive(i < m_data.listHero.size());
        if (i < m_data.listHero.size()) heroes[i]->SetData(m_data.listHero[i]);
    }
    for (Image* star : listStar) {
        star->sprite = listSpriteStar[size_t(difficulty)];
        star->GetNode().SetActive(false);
    }
    for (size_t i = 0; i < listSparkle.size(); ++i)
        listSparkle[i]->SetActive(StarsWon() > 0 && int(i) + 1 == difficulty);
    spokenStars->Write(std::to_string(StarsWon()));
    lbGem->Write("+" + std::to_string(m_data.gem));
    booster->SetActive(m_data.boosterGem > 0);
    boosterGem->Write("+" + std::to_string(m_data.boosterGem));
    gemGo->SetActive(false);
    found->SetActive(false);
    found->SetData(m_data.found);
    video->GetNode().SetActive(false);
    replay->SetActive(!isTrial || !m_data.isVictory);
}

// Enough for any new tower.
static int PriceOfATower() {
    int price = 0;
    for (const int line : {0, 1, 2, 3})
        if (const BaseTower* tower = TowerSpawner::BasicTower(line)) price = std::max(price, tower->GetCost());
    return price;
}

// Gold that would have paid for more towers, and what waits for him outside.
void RewardPopupScene::ShowAdvice() {
    auto all = DefeatAdvice::All();
    if (const int gold = Battle::Now().purse.Gold(), price = PriceOfATower(); price > 0 && gold >= price)
        all.insert(all.begin(), {{"popup/defeat_gold", "Icons/gold", nullptr, nullptr}, gold});
    for (size_t i = 0; i < advice.size(); ++i) {
        advice[i]->GetNode().SetActive(i < all.size());
        if (i >= all.size()) continue;
        advice[i]->Show(all[i].first, all[i].second);
        advice[i]->wanted.Set<&RewardPopupScene::GoTo>(this);
    }
}

void RewardPopupScene::GoTo(const char* room) {
    if (std::exchange(m_isAnswered, true)) return;
    WorldMapVisit visit{.room = room};
    if (Battle::Now().setup.mode != GameMode::HERO_TRIAL) visit.fought = m_data;  // a trial's map may be closed to him
    ScreenStack::Instance().OpenMain(visit);
}

// A page of the codex that fits whoever has put out most lights.
void RewardPopupScene::ShowDefeat() {
    ShowAdvice();
    const std::string kind = "Enemies/enemy_" + std::to_string(m_data.worstEnemy);
    const BaseEnemy* enemy = m_data.worstEnemy < 0 ? nullptr : World::Get().templates.Get<BaseEnemy>(kind);
    worstEnemy->GetNode().SetActive(enemy);
    if (!enemy) return defeatText->Show("popup/defeat_text");
    worstEnemy->sprite = PictureOf(*enemy);
    constexpr int kHoldThem = 1, kArmour = 2, kWings = 3, kItems = 7;
    constexpr float kMuch = 30;
    const auto row = Tables::enemies[m_data.worstEnemy];
    const bool isHard = row && std::max(row->armor, row->resistance) >= kMuch;
    const int tip = enemy->IsType(UnitType::FLY)    ? kWings
                    : enemy->IsType(UnitType::BOSS) ? kItems
                    : isHard                        ? kArmour
                                                    : kHoldThem;
    defeatText->Show("tips/tip_description_" + std::to_string(tip));
}

void RewardPopupScene::OnShow() {
    Start(BattleEnd::Fanfare(*this, m_data.isVictory));
    Start(CountingUp());
}

Routine RewardPopupScene::CountingUp() {
    // the stars land one by one
    for (int i = 0; i < StarsWon(); ++i) {
        Node& star = listStar[size_t(i)]->GetNode();
        star.SetActive(true);
        Ui::Get().tweens.Scale(star, 1, 0.35f).From(2).With(Easing::OUT_BACK).InRealTime();
        SoundManager::PlaySound("ui/star_" + std::to_string(i + 1));
        co_await RealSeconds(0.4f);
    }
    for (HeroLesson* hero : heroes)
        if (hero->IsActive()) hero->Play();
    // the gems are counted up
    gemGo->SetActive(m_data.gem > 0);
    const int steps = std::min(m_data.gem, 10);
    for (int i = 1; i <= steps; ++i) {
        lbGem->Write("+" + std::to_string(i * m_data.gem / steps));
        SoundManager::PlayUISound(UiSound::GEM_COUNT);
        co_await RealSeconds(0.08f);
    }
    lbGem->Write("+" + std::to_string(m_data.gem));
    if (!m_data.found.empty()) {
        found->SetActive(true);
        SoundManager::PlaySound("battle/gem_pickup");
        Ui::Get().tweens.Scale(found->GetNode(), 1, 0.35f).From(0.4f).With(Easing::OUT_BACK).InRealTime();
    }
    OfferVideo();

    if (!m_data.isVictory || !BattleEnd::showRateGameScene) co_return;
    co_await RealSeconds(0.5f);
    // who is in a hurry, or watches the video, is asked after the next victory
    if (m_isAnswered || ScreenStack::Instance().Front() != this) co_return;
    BattleEnd::showRateGameScene = false;
    ScreenStack::Instance().PopUp("RateGameScene");
}

void RewardPopupScene::OfferVideo() {
    constexpr AdsPlacementType kPlace = AdsPlacementType::REWARD_END_GAME;
    constexpr int kLeast = 10;
    // a booster has brought twice as much already
    if (Battle::Now().setup.mode == GameMode::HERO_TRIAL || m_data.boosterGem > 0 || !VideoAds::CanShow(kPlace)) return;
    const int part = std::max(RemoteValues::Instance().GetIntValue("reward_ad_divide"), 1);
    const BaseItem gems(0, std::max(m_data.gem, kLeast) / part, int(ItemType::Gem));
    video->GetNode().SetActive(true), Ui::Get().input.DeafenBriefly(*video);
    video->nameLb->Write("+" + std::to_string(gems.quantity));
    const auto isGiven = std::make_shared<bool>(false);  // a slow video may come when this has gone
    const auto watched = [gems, isGiven, popup = Ref<RewardPopupScene>(this)](bool isWatched) {
        if (!isWatched) return;
        *isGiven = true;
        Rewards::AddData(gems, true, "video_reward", "0");
        Gifts gifts{gems.Clone()};
        VideoWatched.RaiseGuarded(gifts);
        Popups::ShowGifts(gifts);
        if (popup) popup->video->GetNode().SetActive(false);
    };
    video->Offer(kPlace, watched, [isGiven] { return !*isGiven; });
}

void RewardPopupScene::OnClickBtn(int answer) {
    if (std::exchange(m_isAnswered, true)) return;
    PopupCallbackType type = PopupCallbackType(answer);
    if (Battle::Now().setup.mode == GameMode::HERO_TRIAL && type != PopupCallbackType::Replay)
        type = PopupCallbackType::Quit;
    Close();
    AfterBattle::Leave(type, m_data);
}
