#include "battle_cheats.h"

#include "base/build_settings.h"
#include "base/chance.h"
#include "base/device.h"
#include "battle/battle.h"
#include "battle/battle_news.h"
#include "battle/conduct/orders.h"
#include "battle/map_controller.h"
#include "battle/tower_point_controller.h"
#include "battle/towers/mage_tower.h"
#include "hud/battle_hud.h"
#include "player/rewards.h"
#include "screens/screen_stack.h"

#include <SDL.h>
#include <charconv>

REGISTER_COMPONENT(BattleCheats)

namespace {
struct Watch : Engine::Tracked {
    Watch() { BattleNews::StartGame.Add<&Watch::ShowTools>(this); }
    void ShowTools() {
        const Node* tools = BuildSettings::Instance().isTest ? World::Get().templates.Get("Developer/Cheats") : nullptr;
        if (Node* scene = tools ? Battle::Scene() : nullptr) Instantiate(*tools, scene).name = "Cheats";
    }
} watch;
}  // namespace

static int NumberIn(const InputField& field, int otherwise) {
    const std::string& text = field.Value();
    int number = otherwise;
    std::from_chars(text.data(), text.data() + text.size(), number);
    return number;
}

void BattleCheats::OnUpdate() {
    const bool wasDown = std::exchange(m_isKeyDown, SDL_GetKeyboardState(nullptr)[SDL_SCANCODE_A] != 0);
    if (m_isKeyDown && !wasDown && BuildSettings::Instance().isShowAnalyticsPopup && World::Get().clock.pauses == 0)
        CompareUnits();
}

void BattleCheats::CompareUnits() { ScreenStack::Instance().PopUp("AnalyticsGameScene"); }

void BattleCheats::TurnOff() {
    Rewards::AddData(BaseItem(0, 0, int(ItemType::LOCK_CHEAT)), true, "");
    GetNode().Destroy();
}

void BattleCheats::SkipWave() {
    Battle& battle = Battle::Now();
    if (battle.plan.CurrentWave() < battle.plan.TotalWave() - 1)
        battle.plan.SetCurrentWave(battle.plan.CurrentWave() + 1);
}

void BattleCheats::AddGold() {
    constexpr int kGold = 2000;
    Battle::Now().purse.AddGold(kGold);
}

void BattleCheats::Heal() { Battle::Now().purse.SetCurrentHealth(Battle::Now().purse.totalHealth); }

void BattleCheats::SetHealth() {
    Battle::Now().purse.totalHealth = std::max(NumberIn(*health, 1000), 1);
    Heal();
}

void BattleCheats::End(bool isVictory) {
    panel->SetActive(false);
    Battle::Now().Decide(isVictory);
}

void BattleCheats::ShowFewFrames() { Device::frameRate = 15; }

void BattleCheats::ToggleSpeed() {
    constexpr float kFast = 20;
    float& speed = World::Get().clock.scale;
    if (m_speed > 0) speed = std::exchange(m_speed, 0.f);
    else m_speed = std::exchange(speed, kFast);
}

// ---- Building

static void BuildAt(TowerPointController& place, int line, int branch) {
    constexpr int kLines = 4, kBranches = 3;
    Orders::Build(place, line >= 0 && line < kLines ? line : Chance::Range(0, kLines));
    for (int i = 0; i < 2; ++i) Orders::Upgrade(place, 0);
    const int drawn = place.myTower && place.myTower->As<MageTower>() ? 2 : kBranches;
    Orders::Upgrade(place, branch >= 0 && branch < kBranches ? branch : Chance::Range(0, drawn));
    for (int i = 0; i < 2 * kSkillLevels; ++i) Orders::Learn(place, i % 2);
}

void BattleCheats::BuildAll() {
    const int tower = NumberIn(*towerId, -1), branch = NumberIn(*branchId, -1);
    BattleHud::Instance->CloseCurrentUI(true);
    constexpr int kCredit = 1000000;
    Battle& battle = Battle::Now();
    const GameMode mode = std::exchange(battle.setup.mode, GameMode::HERO_TRIAL);  // where no tower is locked
    battle.purse.AddGold(kCredit);
    for (TowerPointController* place : battle.map->Slots())
        if (!place->myTower) BuildAt(*place, tower, branch);
    battle.purse.AddGold(-kCredit);
    battle.setup.mode = mode;
}
