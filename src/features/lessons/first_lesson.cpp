#include "first_lesson.h"

#include "base/kest_analytics.h"
#include "battle/battle.h"
#include "battle/battle_news.h"
#include "battle/camera_controller.h"
#include "battle/enemies/base_enemy.h"
#include "battle/enemies/wave_controller.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/map_controller.h"
#include "battle/on_ground.h"
#include "battle/scenery/mock_fight.h"
#include "battle/towers/base_tower.h"
#include "battle/towers/tower_spawner.h"
#include "design/units/stat_limits.h"
#include "hud/inventory_button.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/tutorial_data.h"
#include "screens/screen_stack.h"
#include "skip_lesson.h"
#include "tutorial_overlay.h"
#include "tutorial_target.h"

REGISTER_COMPONENT(FirstLesson)

enum Tower { ARCHER, BARRACKS, MAGE, GOLEM };
static constexpr int kGuardian = 3;  // the power item

void FirstLesson::Init() {
    if (Profile<TutorialData>().HasCompletedFirstTutorial()) return RemoveScenery();
    KestAnalytics::LogEvent("tutorial_begin", {{"name", "first_map"}});
    KestAnalytics::LogEvent("first_tutorial_start");
    m_isRunning = true;
    m_gold = Battle::Now().table.gold;
    CameraController::Instance->SetCanLookAround(false);
    BattleHud::Instance->imgSpeedUp->SetActive(false);
    BattleNews::UnitKillAnEnemy.Add<&FirstLesson::HandleKill>(this);
    BattleNews::NewTowerBuilt.Add<&FirstLesson::HandleTowerBuilt>(this);
    BattleNews::NewWaveStarted.Add<&FirstLesson::HandleNewWave>(this);
    BattleNews::FinishGame.Add<&FirstLesson::HandleFinishGame>(this);
    SkipLesson::Skipped.Add<&FirstLesson::Skip>(this);
    Begin();
    Start(Teaching());
}

void FirstLesson::Begin() {
    Battle::Now().waveController->ForbidCall();
    Battle::Now().paysForKills = false;
    GiveGoldFor({BARRACKS, MAGE});
    ShowSkip(true);
    CameraController::Instance->cameraState = CAMERA_STATE::LOCK;
    InventoryButton::Instance->ForbidOpening();
    if (BaseHero* hero = HeroSpawner::GetHeroActive(0)) {
        hero->GetNode().SetPosition(OnGround(startPoint));
        hero->HandleOnSelectPosition(OnGround(endPoint));
    }
}

Routine FirstLesson::Teaching() {
    const auto isDone = [this] { return !m_isWaiting; };
    co_await Seconds(3);
    co_await Until([] { return !World::Get().clock.pauses && !ScreenStack::Instance().IsBusy(); });  // he has paused
    Talk(0);
    co_await Until(isDone);

    // the hero's skill ends the fight on the bridge
    Hint("Hero_0/Skill", "tutorial/hero_select_skill", "Hero_1/Skill");
    co_await Until(isDone);
    Point(0);
    co_await Until(isDone);
    co_await Seconds(1.4f);
    FinishFights();
    co_await Seconds(2);
    Talk(1);
    co_await Until(isDone);
    RemoveScenery();
    Hint("Hero_0", "tutorial/hero_select_icon", "Hero_1/Skill");
    co_await Until(isDone);
    Point(1);
    co_await Until(isDone);
    co_await Seconds(1);

    // barracks, their flag, a mage tower, the first wave
    for (size_t lesson = 2; lesson <= 5; ++lesson) {
        Talk(lesson);
        co_await Until(isDone);
        if (lesson == 5) Battle::Now().waveController->AllowCall(0);
        Point(lesson);
        co_await Until(isDone);
        co_await Seconds(0.6f);
    }
    CameraController::Instance->cameraState = CAMERA_STATE::FREE;

    // an archer tower against the second wave, a golem against the third
    for (size_t lesson = 6; lesson <= 7; ++lesson) {
        const int wave = int(lesson) - 5;
        co_await Until([this, wave] { return m_wave >= wave; });
        co_await Seconds(5);
        Pause();
        GiveGoldFor({lesson == 6 ? ARCHER : GOLEM});
        Talk(lesson);
        co_await Until(isDone);
        Point(lesson);
        co_await Until(isDone);
        GoOn();
    }
    Battle::Now().paysForKills = true;

    // the guardian from the bag
    co_await Until([this] { return m_wave >= 3; });
    co_await Seconds(5);
    constexpr float kLook = 0.5f, kLongestWait = 10;
    constexpr int kCrowd = 2;  // they are not many yet
    for (float waited = 0; waited < kLongestWait && !FindCrowd(kCrowd); waited += kLook) co_await Seconds(kLook);
    Pause();
    GiveGuardian();
    Talk(8);
    co_await Until(isDone);
    do {
        Hint("Bag", "tutorial/item_open");
        co_await Until(isDone);
        Hint("Item_3", "tutorial/item_select_guardian");
        co_await Until([this] { return !m_isWaiting || !InventoryButton::Instance->itemBar->IsActiveSelf(); });
    } while (m_isWaiting);  // he has closed it again
    PointAtCrowd(8);
    co_await Until(isDone);
    GoOn();
    KestAnalytics::LogEvent("first_tutorial_end");
    KestAnalytics::LogEvent("tutorial_complete", {{"name", "first_map"}});
    co_await Seconds(2);
    Pause();
    Talk(9);
    co_await Until(isDone);
    Release();
}

// ---- Steps: each is over when m_isWaiting has gone.

void FirstLesson::Talk(size_t index) {
    if (index >= talk.size()) return;
    m_isWaiting = true;
    ShowSkip(false);
    ScreenStack::Instance().PopUp(talk[index], WhileAlive(this, [this] {
                                      m_isWaiting = false;
                                      ShowSkip(m_isRunning);
                                      BattleHud::Instance->CloseCurrentUI(true);
                                  }));
}

void FirstLesson::Point(size_t index) {
    if (index >= pointer.size()) return;
    m_isWaiting = true;
    ShowSkip(false);
    ScreenStack::Instance().PopUp(pointer[index], WhileAlive(this, [this] {
                                      m_isWaiting = false;
                                      ShowSkip(m_isRunning);
                                  }));
}

// Where most enemies are side by side. Only the middle of the picture counts: there the towers stand, and he looks
// there.
std::optional<Vec2> FirstLesson::FindCrowd(int least) {
    static constexpr Vec2 kMiddle{8.4f, 4.4f};
    std::vector<BaseEnemy*> enemies;
    Battle::Scene()->GetAll(enemies);
    std::erase_if(enemies, [](const BaseEnemy* enemy) {
        const Vec2 place = enemy->Position();
        return !enemy->IsActive() || enemy->isDead || std::abs(place.x) > kMiddle.x || std::abs(place.y) > kMiddle.y ||
               !Battle::Now().map->IsWalkable(enemy->Position());
    });
    const auto neighbours = [&](const BaseEnemy* one) {
        return std::ranges::count_if(enemies, [&](const BaseEnemy* other) {
            return (Vec2(one->Position()) - Vec2(other->Position())).Length() < 1.5f;
        });
    };
    const auto thickest = std::ranges::max_element(enemies, {}, neighbours);
    if (thickest == enemies.end() || neighbours(*thickest) < least) return std::nullopt;
    return Vec2((*thickest)->Position());
}

void FirstLesson::PointAtCrowd(size_t index) {
    if (index >= pointer.size() || pointer[index].step.empty()) return;
    if (const auto crowd = FindCrowd(1)) pointer[index].step[0].position = *crowd;
    Point(index);
}

// His heroes' buttons stand below the first fight: words beside one would hide it, and come after the `last` instead.
void FirstLesson::Hint(const char* target, const char* key, const char* last) {
    m_isWaiting = TutorialOverlay::TurnOn(TutorialTarget::Find(target), key,
                                          WhileAlive(this, [this] { m_isWaiting = false; }), last);
}

void FirstLesson::ShowSkip(bool isShown) {
    if (!m_skip) {
        Node* original = World::Get().templates.Get("Tutorial/Skip");
        Node* counters = Battle::Scene()->Find("Counters");
        if (!original || !counters) return;
        m_skip = &Instantiate(*original, counters);
        m_skip->name = "Skip";
    }
    m_skip->SetActive(isShown);
}

// ---- The battle meanwhile

void FirstLesson::Pause() {
    m_standstill.Hold(true);
    CameraController::Instance->SetToDefaultPosition();
    CameraController::Instance->cameraState = CAMERA_STATE::LOCK;
}

void FirstLesson::GoOn() {
    m_standstill.Hold(false);
    CameraController::Instance->cameraState = CAMERA_STATE::FREE;
}

void FirstLesson::FinishFights() {
    std::vector<MockFight*> fights;
    if (tutorial) tutorial->GetAll(fights);
    for (MockFight* fight : fights) fight->Win();
}

void FirstLesson::RemoveScenery() {
    if (tutorial) tutorial->Destroy();
}

void FirstLesson::GiveGoldFor(std::initializer_list<int> towers) {
    int gold = 0;
    for (int id : towers)
        if (const BaseTower* tower = TowerSpawner::BasicTower(id)) gold += tower->GetCost();
    Battle::Now().purse.SetGold(gold);
}

void FirstLesson::GiveGuardian() {
    Progress& info = Profile<Progress>();
    if (BaseItem* item = info.GetItem(kGuardian)) item->quantity = std::max(item->quantity, 3);
    info.SaveSoon();
    InventoryButton& bag = *InventoryButton::Instance;
    bag.myItemButton[kGuardian]->Init();
    bag.AllowOpening();
    if (bag.itemBar->IsActiveSelf()) bag.OnPressed();  // he opens it himself
}

void FirstLesson::HandleKill(BaseEnemy* enemy, BaseUnit*) {
    if (!Battle::Now().paysForKills) m_goldKillEnemy += enemy->goldDrop;
}

void FirstLesson::HandleTowerBuilt(BaseTower* tower) { tower->unsellable = true; }

void FirstLesson::HandleNewWave(int wave) {
    m_wave = wave;
    InventoryButton& bag = *InventoryButton::Instance;
    if (wave >= 3) return;
    if (bag.itemBar->IsActiveSelf()) bag.OnPressed();
    bag.ForbidOpening();
}

// ---- Its end

void FirstLesson::Release() {
    if (!std::exchange(m_isRunning, false)) return;
    StopRoutines();
    m_standstill.Hold(false);
    ShowSkip(false);
    Battle::Now().paysForKills = true;
    BattleNews::UnitKillAnEnemy.Remove<&FirstLesson::HandleKill>(this);
    BattleNews::NewTowerBuilt.Remove<&FirstLesson::HandleTowerBuilt>(this);
    BattleNews::NewWaveStarted.Remove<&FirstLesson::HandleNewWave>(this);
    if (CameraController* camera = CameraController::Instance) camera->cameraState = CAMERA_STATE::FREE;
    SetUpLevelHero();
}

void FirstLesson::HandleFinishGame(bool) { Release(); }

void FirstLesson::OnDisable() { Release(); }

void FirstLesson::Skip() {
    if (!m_isRunning) return;
    Release();
    ScreenStack::Instance().BackToScreen();
    Battle::Now().purse.SetGold(m_gold + m_goldKillEnemy);
    KestAnalytics::LogEvent("tutorial_skip", {{"name", "first_map"}});
    InventoryButton::Instance->AllowOpening();
    Battle::Now().Decide(true);
}

void FirstLesson::SetUpLevelHero() {
    Progress& info = Profile<Progress>();
    HeroItem* hero = info.GetHeroItem(0);
    if (!hero || !hero->IsUnlock() || hero->level > 1) return;
    hero->exp = StatLimits::GetExpHeroUpLevel(1);
    hero->level = 2;
    info.SaveSoon();
}
