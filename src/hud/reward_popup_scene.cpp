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
#include "world_map_params.h"

REGISTER_COMPONENT(RewardPopupScene)

constexpr int kMaxStars = 3;

int RewardPopupScene::StarsWon() const {
    // a challenge has the highest difficulty; broken rules may cost all its stars
    if (Battle::Current().setup.mode == GameMode::CHALLENGE)
        return m_data.isVictory ? std::clamp(m_data.stars - 2 * kMaxStars, 0, kMaxStars) : 0;
    return m_data.isVictory && m_data.stars > 0 ? (m_data.stars - 1) % kMaxStars + 1 : 0;
}

void RewardPopupScene::OnOpenWith(const BattleResult& battle) {
    m_data = battle;
    const int difficulty = std::clamp((m_data.stars - 1) / kMaxStars, 0, int(starSprites.size()) - 1);
    title->ShowKey(m_data.isVictory ? "popup/victory" : "popup/defeat");
    ribbon->sprite = m_data.isVictory ? "UI/ribbon_blue" : "UI/ribbon_red";
    const bool isTrial = Battle::Current().setup.mode == GameMode::HERO_TRIAL;  // a trial does not count for its map
    mapName->ShowKey(isTrial ? "label/hero_of_the_day" : "map/map_name" + std::to_string(m_data.mapId));
    mapName->GetNode().SetActive(m_data.isVictory);
    if (m_data.escapedBoss >= 0) {
        const std::string boss = Phrases::GetText("enemy/enemy_name" + std::to_string(m_data.escapedBoss));
        mapName->ShowKey("popup/boss_away", {boss});
        mapName->color = {190, 62, 42, 255};
    }
    stars->SetActive(m_data.isVictory);
    rays->SetActive(m_data.isVictory);
    defeat->SetActive(!m_data.isVictory);
    if (!m_data.isVictory) ShowDefeat();
    // highlight the button that most players want now
    (m_data.isVictory ? continueButton : replayButton)->Get<Image>()->sprite = "UI/btn_green";
    (m_data.isVictory ? replayButton : continueButton)->Get<Image>()->sprite = "UI/btn_blue";
    for (size_t i = 0; i < heroes.size(); ++i) {
        heroes[i]->GetNode().SetActive(i < m_data.heroes.size());
        if (i < m_data.heroes.size()) heroes[i]->SetData(m_data.heroes[i]);
    }
    for (Image* star : starImages) {
        star->sprite = starSprites[size_t(difficulty)];
        star->GetNode().SetActive(false);
    }
    for (size_t i = 0; i < sparkles.size(); ++i) sparkles[i]->SetActive(StarsWon() > 0 && int(i) + 1 == difficulty);
    starCount->SetText(std::to_string(StarsWon()));
    lbGem->SetText("+" + std::to_string(m_data.gems));
    booster->SetActive(m_data.boosterGems > 0);
    boosterGem->SetText("+" + std::to_string(m_data.boosterGems));
    gemGo->SetActive(false);
    foundItems->SetActive(false);
    foundItems->SetData(m_data.eventItems);
    videoButton->GetNode().SetActive(false);
    replayButton->SetActive(!isTrial || !m_data.isVictory);
}

// Enough gold for any basic tower.
static int HighestTowerPrice() {
    int price = 0;
    for (int id = 0; id < TowerSpawner::kBasicTowers; ++id)
        if (const BaseTower* tower = TowerSpawner::BasicTower(id)) price = std::max(price, tower->cost);
    return price;
}

// Shows unspent gold that would have paid for another tower, then the tips of the features.
void RewardPopupScene::ShowAdvice() {
    auto all = DefeatAdvice::Available();
    if (const int gold = Battle::Current().resources.Gold(), price = HighestTowerPrice(); price > 0 && gold >= price)
        all.insert(all.begin(), {{"popup/defeat_gold", "Icons/gold", nullptr, nullptr}, gold});
    for (size_t i = 0; i < adviceRows.size(); ++i) {
        adviceRows[i]->GetNode().SetActive(i < all.size());
        if (i >= all.size()) continue;
        adviceRows[i]->Show(all[i].first, all[i].second);
        adviceRows[i]->goPressed.Set<&RewardPopupScene::GoToScreen>(this);
    }
}

void RewardPopupScene::GoToScreen(const char* screen) {
    if (std::exchange(m_isAnswered, true)) return;
    WorldMapParams params{.nextScreen = screen};
    if (Battle::Current().setup.mode != GameMode::HERO_TRIAL)
        params.lastBattle = m_data;  // the player may not have unlocked a trial's map
    ScreenStack::Instance().OpenMain(params);
}

// Shows the enemy that cost the most lives, and a tip from the codex against it.
void RewardPopupScene::ShowDefeat() {
    ShowAdvice();
    const std::string kind = "Enemies/enemy_" + std::to_string(m_data.costliestEnemy);
    const BaseEnemy* enemy = m_data.costliestEnemy < 0 ? nullptr : World::Get().templates.Get<BaseEnemy>(kind);
    worstEnemy->GetNode().SetActive(enemy);
    if (!enemy) return defeatText->ShowKey("popup/defeat_text");
    worstEnemy->sprite = PictureOf(*enemy);
    constexpr int kBlockingTip = 1, kArmorTip = 2, kFlyingTip = 3, kItemTip = 7;
    constexpr float kHighArmor = 30;
    const auto row = Tables::enemies[m_data.costliestEnemy];
    const bool isArmored = row && std::max(row->armor, row->resistance) >= kHighArmor;
    const int tip = enemy->IsType(UnitType::FLY)    ? kFlyingTip
                    : enemy->IsType(UnitType::BOSS) ? kItemTip
                    : isArmored                     ? kArmorTip
                                                    : kBlockingTip;
    defeatText->ShowKey("tips/tip_description_" + std::to_string(tip));
}

void RewardPopupScene::OnShow() {
    Start(BattleEnd::PlayingFanfare(*this, m_data.isVictory));
    Start(CountingUp());
}

// After the player's answer, what is left appears at once and without sounds.
Routine RewardPopupScene::CountingUp() {
    // show the stars one by one
    for (int i = 0; i < StarsWon(); ++i) {
        Node& star = starImages[size_t(i)]->GetNode();
        star.SetActive(true);
        if (m_isAnswered) continue;
        Ui::Get().tweens.Scale(star, 1, 0.35f).From(2).WithEasing(Easing::OUT_BACK).InRealTime();
        SoundManager::PlaySound("ui/star_" + std::to_string(i + 1));
        co_await RealSeconds(0.4f);
    }
    for (HeroExperienceUI* hero : heroes)
        if (hero->IsActive()) hero->Play();
    // count up the gems
    gemGo->SetActive(m_data.gems > 0);
    const int steps = std::min(m_data.gems, 10);
    for (int i = 1; i <= steps && !m_isAnswered; ++i) {
        lbGem->SetText("+" + std::to_string(i * m_data.gems / steps));
        SoundManager::PlayUISound(UiSound::GEM_COUNT);
        co_await RealSeconds(0.08f);
    }
    lbGem->SetText("+" + std::to_string(m_data.gems));
    foundItems->SetActive(!m_data.eventItems.empty());
    if (m_isAnswered) co_return;
    if (!m_data.eventItems.empty()) {
        SoundManager::PlaySound("battle/gem_pickup");
        Ui::Get().tweens.Scale(foundItems->GetNode(), 1, 0.35f).From(0.4f).WithEasing(Easing::OUT_BACK).InRealTime();
    }
    OfferVideo();

    if (!m_data.isVictory || !BattleEnd::showRateGameScene) co_return;
    co_await RealSeconds(0.5f);
    // if the player has already opened something else, ask after the next victory
    if (m_isAnswered || ScreenStack::Instance().Front() != this) co_return;
    BattleEnd::showRateGameScene = false;
    ScreenStack::Instance().PopUp("RateGameScene");
}

void RewardPopupScene::OfferVideo() {
    constexpr AdsPlacementType kPlacement = AdsPlacementType::REWARD_END_GAME;
    constexpr int kMinGems = 10;
    // a booster has already doubled the gems
    if (Battle::Current().setup.mode == GameMode::HERO_TRIAL || m_data.boosterGems > 0 ||
        !VideoAds::CanShow(kPlacement))
        return;
    const int divisor = std::max(RemoteValues::Instance().GetIntValue("reward_ad_divide"), 1);
    const BaseItem gems(0, std::max(m_data.gems, kMinGems) / divisor, int(ItemType::Gem));
    videoButton->GetNode().SetActive(true);
    Ui::Get().input.IgnoreBriefly(*videoButton);
    videoButton->nameLb->SetText("+" + std::to_string(gems.quantity));
    const auto isGiven = std::make_shared<bool>(false);  // shared, since the video may end after this popup is closed
    const auto watched = [gems, isGiven, popup = Ref<RewardPopupScene>(this)](bool isWatched) {
        if (!isWatched) return;
        *isGiven = true;
        Rewards::Give(gems, true, "video_reward", "0");
        Gifts gifts{gems.Clone()};
        VideoWatched.RaiseGuarded(gifts);
        Popups::ShowGifts(gifts);
        if (popup) popup->videoButton->GetNode().SetActive(false);
    };
    videoButton->Offer(kPlacement, watched, [isGiven] { return !*isGiven; });
}

void RewardPopupScene::OnClickBtn(int answer) {
    if (std::exchange(m_isAnswered, true)) return;
    PopupAnswer type = PopupAnswer(answer);
    if (Battle::Current().setup.mode == GameMode::HERO_TRIAL && type != PopupAnswer::Replay) type = PopupAnswer::Quit;
    AfterBattle::LeaveResult(type, m_data);  // stays open until the next main screen: else the battlefield would be seen
}
