#include "first_tutorial.h"

#include "base/kest_analytics.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/camera_controller.h"
#include "battle/enemies/base_enemy.h"
#include "battle/enemies/wave_controller.h"
#include "battle/ground_position.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/map_controller.h"
#include "battle/scenery/mock_fight.h"
#include "battle/towers/base_tower.h"
#include "battle/towers/tower_spawner.h"
#include "design/units/stat_limits.h"
#include "hud/inventory_button.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/tutorial_data.h"
#include "screens/screen_stack.h"
#include "skip_tutorial_button.h"
#include "tutorial_hint.h"
#include "tutorial_target.h"

REGISTER_COMPONENT(FirstTutorial)

enum Tower { ARCHER, BARRACKS, MAGE, GOLEM };
static constexpr int kGuardian = 3;  // index of the power item

static int BasicPrice(Tower id) {
    const BaseTower* tower = TowerSpawner::BasicTower(id);
    return tower ? tower->cost : 0;
}

void FirstTutorial::OnCreate() { BattleEvents::HeroesLoaded.Add<&FirstTutorial::SetFirstGold>(this); }

void FirstTutorial::SetFirstGold() {
    if (!Profile<TutorialData>().HasCompletedFirstTutorial())
        Battle::Current().resources.SetGold(BasicPrice(BARRACKS) + BasicPrice(MAGE));
}

void FirstTutorial::Init() {
    if (Profile<TutorialData>().HasCompletedFirstTutorial()) {
        if (scenery) scenery->Destroy();
        return;
    }
    KestAnalytics::LogEvent("tutorial_begin", {{"name", "first_map"}});
    KestAnalytics::LogEvent("first_tutorial_start");
    m_isRunning = true;
    m_mapGold = Battle::Current().mapWaves.gold;
    CameraController::Instance->SetCanLookAround(false);
    BattleHud::Instance->speedButton->SetActive(false);
    BattleEvents::EnemyKilled.Add<&FirstTutorial::HandleKill>(this);
    BattleEvents::NewTowerBuilt.Add<&FirstTutorial::HandleTowerBuilt>(this);
    BattleEvents::NewWaveStarted.Add<&FirstTutorial::HandleNewWave>(this);
    BattleEvents::FinishGame.Add<&FirstTutorial::HandleFinishGame>(this);
    SkipTutorialButton::Skipped.Add<&FirstTutorial::Skip>(this);
    PrepareBattle();
    Start(Teaching());
}

void FirstTutorial::PrepareBattle() {
    Battle::Current().waveController->ForbidCall();
    Battle::Current().paysForKills = false;
    ShowSkipButton(true);
    CameraController::Instance->cameraState = CAMERA_STATE::LOCK;
    InventoryButton::Instance->ForbidOpening();
    if (BaseHero* hero = HeroSpawner::FindActiveHero(0)) {
        hero->GetNode().SetPosition(GroundPosition(startPoint));
        hero->OrderMove(GroundPosition(endPoint));
    }
}

Routine FirstTutorial::Teaching() {
    const auto isDone = [this] { return !m_isWaiting; };
    co_await Seconds(3);
    // The player may have opened the pause popup.
    co_await Until([] { return !World::Get().clock.pauseCount && !ScreenStack::Instance().IsBusy(); });
    ShowConversation(0);
    co_await Until(isDone);

    // the hero's skill ends the fight on the bridge
    ShowHint("Hero_0/Skill", "tutorial/hero_select_skill", "Hero_1/Skill");
    co_await Until(isDone);
    ShowPointer(0);
    co_await Until(isDone);
    co_await Seconds(1.4f);
    for (MockFight* fight : MockFights()) fight->Win();
    co_await Seconds(2);
    for (MockFight* fight : MockFights()) fight->Rest();
    co_await Seconds(1);  // the conversation stops them
    ShowConversation(1);
    co_await Until(isDone);
    ShowHint("Hero_0", "tutorial/hero_select_icon", "Hero_1/Skill");
    co_await Until(isDone);
    ShowPointer(1);
    co_await Until(isDone);
    co_await Seconds(1);

    // build barracks, set their rally point, build a mage tower, call the first wave
    for (size_t step = 2; step <= 5; ++step) {
        ShowConversation(step);
        co_await Until(isDone);
        if (step == 5) Battle::Current().waveController->AllowCall(0);
        ShowPointer(step);
        co_await Until(isDone);
        co_await Seconds(0.6f);
    }
    CameraController::Instance->cameraState = CAMERA_STATE::FREE;

    // an archer tower against the second wave, a golem against the third
    for (size_t step = 6; step <= 7; ++step) {
        const int wave = int(step) - 5;
        co_await Until([this, wave] { return m_wave >= wave; });
        co_await Seconds(5);
        PauseBattle();
        Battle::Current().resources.AddGold(BasicPrice(step == 6 ? ARCHER : GOLEM));
        ShowConversation(step);
        co_await Until(isDone);
        ShowPointer(step);
        co_await Until(isDone);
        ResumeBattle();
    }
    Battle::Current().paysForKills = true;

    // use the guardian, a power item from the bag
    co_await Until([this] { return m_wave >= 3; });
    co_await Seconds(5);
    constexpr float kCheckInterval = 0.5f, kLongestWait = 10;
    constexpr int kMinCrowd = 2;  // enemies close together; the wave may still be small
    for (float waited = 0; waited < kLongestWait && !FindCrowd(kMinCrowd); waited += kCheckInterval)
        co_await Seconds(kCheckInterval);
    PauseBattle();
    GiveGuardian();
    ShowConversation(8);
    co_await Until(isDone);
    do {
        ShowHint("Bag", "tutorial/item_open");
        co_await Until(isDone);
        ShowHint("Item_3", "tutorial/item_select_guardian");
        co_await Until([this] { return !m_isWaiting || !InventoryButton::Instance->itemBar->IsActiveSelf(); });
    } while (m_isWaiting);  // the player may close the bag again
    PointAtCrowd(8);
    co_await Until(isDone);
    ResumeBattle();
    KestAnalytics::LogEvent("first_tutorial_end");
    KestAnalytics::LogEvent("tutorial_complete", {{"name", "first_map"}});
    co_await Seconds(2);
    PauseBattle();
    ShowConversation(9);
    co_await Until(isDone);
    EndTutorial();
}

// ---- Steps. m_isWaiting is true until the player has completed the current step.

// The skip button stays hidden afterwards, because a pointer with its own button often follows at once.
void FirstTutorial::ShowConversation(size_t index) {
    if (index >= conversations.size()) return;
    m_isWaiting = true;
    ShowSkipButton(false);
    ScreenStack::Instance().PopUp(conversations[index], WhileAlive(this, [this] {
                                      m_isWaiting = false;
                                      BattleHud::Instance->ClosePanel(true);
                                  }));
}

void FirstTutorial::ShowPointer(size_t index) {
    if (index >= pointerSteps.size()) return;
    m_isWaiting = true;
    ShowSkipButton(false);
    ScreenStack::Instance().PopUp(pointerSteps[index], WhileAlive(this, [this] {
                                      m_isWaiting = false;
                                      ShowSkipButton(m_isRunning);
                                  }));
}

// Returns the place where most enemies stand close together, or nothing if fewer than `minCount` stand there. Only the
// middle of the map counts, where the towers are and the player looks.
std::optional<Vec2> FirstTutorial::FindCrowd(int minCount) {
    static constexpr Vec2 kHalfArea{8.4f, 4.4f};
    std::vector<BaseEnemy*> enemies;
    Battle::RootNode()->GetAll(enemies);
    std::erase_if(enemies, [](const BaseEnemy* enemy) {
        const Vec2 place = enemy->Position();
        return !enemy->IsActive() || enemy->isDead || std::abs(place.x) > kHalfArea.x ||
               std::abs(place.y) > kHalfArea.y || !Battle::Current().map->IsWalkable(enemy->Position());
    });
    const auto neighbours = [&](const BaseEnemy* enemy) {
        return std::ranges::count_if(enemies, [&](const BaseEnemy* other) {
            return (Vec2(enemy->Position()) - Vec2(other->Position())).Length() < 1.5f;
        });
    };
    const auto densest = std::ranges::max_element(enemies, {}, neighbours);
    if (densest == enemies.end() || neighbours(*densest) < minCount) return std::nullopt;
    return Vec2((*densest)->Position());
}

void FirstTutorial::PointAtCrowd(size_t index) {
    if (index >= pointerSteps.size() || pointerSteps[index].step.empty()) return;
    if (const auto crowd = FindCrowd(1)) pointerSteps[index].step[0].position = *crowd;
    ShowPointer(index);
}

// With `rowEnd`, the last hero button, the text stands to the right of the row of hero buttons. Above the row it would
// cover the first fight.
void FirstTutorial::ShowHint(const char* target, const char* key, const char* rowEnd) {
    ShowSkipButton(true);
    m_isWaiting = TutorialHint::Open(TutorialTarget::Find(target), key,
                                     WhileAlive(this, [this] { m_isWaiting = false; }), rowEnd);
}

void FirstTutorial::ShowSkipButton(bool isShown) {
    if (!m_skipButton) {
        Node* original = World::Get().templates.Get("Tutorial/Skip");
        Node* counters = Battle::RootNode()->Find("Counters");
        if (!original || !counters) return;
        m_skipButton = &Instantiate(*original, counters);
        m_skipButton->name = "Skip";
    }
    m_skipButton->SetActive(isShown);
}

// ---- The battle during the tutorial

void FirstTutorial::PauseBattle() {
    m_timeFreeze.SetFrozen(true);
    CameraController::Instance->SetToDefaultPosition();
    CameraController::Instance->cameraState = CAMERA_STATE::LOCK;
}

void FirstTutorial::ResumeBattle() {
    m_timeFreeze.SetFrozen(false);
    CameraController::Instance->cameraState = CAMERA_STATE::FREE;
}

std::vector<MockFight*> FirstTutorial::MockFights() const {
    std::vector<MockFight*> fights;
    if (scenery) scenery->GetAll(fights);
    return fights;
}

void FirstTutorial::GiveGuardian() {
    Progress& info = Profile<Progress>();
    if (BaseItem* item = info.GetPowerItem(kGuardian)) item->quantity = std::max(item->quantity, 3);
    info.SaveSoon();
    InventoryButton& bag = *InventoryButton::Instance;
    bag.itemButtons[kGuardian]->Init();
    bag.AllowOpening();
    if (bag.itemBar->IsActiveSelf()) bag.OnPressed();  // closed again, so that the player learns to open it
}

void FirstTutorial::HandleKill(BaseEnemy* enemy, BaseUnit*) {
    if (!Battle::Current().paysForKills) m_withheldGold += enemy->goldDrop;
}

void FirstTutorial::HandleTowerBuilt(BaseTower* tower) { tower->isUnsellable = true; }

void FirstTutorial::HandleNewWave(int wave) {
    m_wave = wave;
    InventoryButton& bag = *InventoryButton::Instance;
    if (wave >= 3) return;
    if (bag.itemBar->IsActiveSelf()) bag.OnPressed();
    bag.ForbidOpening();
}

// ---- End of the tutorial

void FirstTutorial::EndTutorial() {
    if (!std::exchange(m_isRunning, false)) return;
    StopRoutines();
    m_timeFreeze.SetFrozen(false);
    ShowSkipButton(false);
    Battle::Current().paysForKills = true;
    BattleEvents::EnemyKilled.Remove<&FirstTutorial::HandleKill>(this);
    BattleEvents::NewTowerBuilt.Remove<&FirstTutorial::HandleTowerBuilt>(this);
    BattleEvents::NewWaveStarted.Remove<&FirstTutorial::HandleNewWave>(this);
    if (CameraController* camera = CameraController::Instance) camera->cameraState = CAMERA_STATE::FREE;
    LevelUpFirstHero();
}

void FirstTutorial::HandleFinishGame(bool) { EndTutorial(); }

void FirstTutorial::OnDisable() { EndTutorial(); }

void FirstTutorial::Skip() {
    if (!m_isRunning) return;
    EndTutorial();
    ScreenStack::Instance().BackToMain();
    Battle::Current().resources.SetGold(m_mapGold + m_withheldGold);
    KestAnalytics::LogEvent("tutorial_skip", {{"name", "first_map"}});
    KestAnalytics::LogEvent("af_tutorial_skip");
    InventoryButton::Instance->AllowOpening();
    Battle::Current().Decide(true);
}

void FirstTutorial::LevelUpFirstHero() {
    Progress& info = Profile<Progress>();
    HeroItem* hero = info.GetHeroItem(0);
    if (!hero || !hero->IsUnlocked() || hero->level > 1) return;
    hero->exp = StatLimits::GetLevelUpExp(1);
    hero->level = 2;
    info.SaveSoon();
}
