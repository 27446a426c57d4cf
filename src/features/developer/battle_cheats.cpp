#include "battle_cheats.h"

#include "base/build_settings.h"
#include "base/device.h"
#include "base/random.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/map_controller.h"
#include "battle/rules/orders.h"
#include "battle/tower_slot.h"
#include "battle/towers/mage_tower.h"
#include "hud/battle_hud.h"
#include "hud/wave_buttons.h"
#include "player/rewards.h"
#include "screens/screen_stack.h"

#include <SDL.h>
#include <charconv>

REGISTER_COMPONENT(BattleCheats)

namespace {
struct Listener : Engine::Tracked {
    Listener() { BattleEvents::StartGame.Add<&Listener::ShowCheats>(this); }
    void ShowCheats() {
        const Node* cheats =
            BuildSettings::Instance().isTest ? World::Get().templates.Get("Developer/Cheats") : nullptr;
        Node* scene = cheats ? Battle::RootNode() : nullptr;
        if (!scene) return;
        Node& shown = Instantiate(*cheats, scene);
        shown.name = "Cheats";
        for (const char* button : {"Open", "End"}) WaveButtons::Instance->avoidedPanels.push_back(shown.Find(button));
    }
} listener;
}  // namespace

static int NumberIn(const InputField& field, int fallback) {
    const std::string& text = field.Value();
    int number = fallback;
    std::from_chars(text.data(), text.data() + text.size(), number);
    return number;
}

void BattleCheats::OnUpdate() {
    const bool wasDown = std::exchange(m_isKeyDown, SDL_GetKeyboardState(nullptr)[SDL_SCANCODE_A] != 0);
    if (m_isKeyDown && !wasDown && BuildSettings::Instance().isShowAnalyticsPopup && World::Get().clock.pauseCount == 0)
        ShowStatistics();
}

void BattleCheats::ShowStatistics() { ScreenStack::Instance().PopUp("AnalyticsGameScene"); }

void BattleCheats::DisableCheats() {
    Rewards::Give(BaseItem(0, 0, int(ItemType::LOCK_CHEAT)), true, "");
    GetNode().Destroy();
}

void BattleCheats::SkipWave() {
    Battle& battle = Battle::Current();
    if (battle.plan.StartedWaves() < battle.plan.WaveCount() - 1)
        battle.plan.SetStartedWaves(battle.plan.StartedWaves() + 1);
}

void BattleCheats::AddGold() {
    constexpr int kGold = 2000;
    Battle::Current().resources.AddGold(kGold);
}

void BattleCheats::Heal() { Battle::Current().resources.SetLives(Battle::Current().resources.maxLives); }

void BattleCheats::SetHealth() {
    Battle::Current().resources.maxLives = std::max(NumberIn(*health, 1000), 1);
    Heal();
}

void BattleCheats::EndBattle(bool isVictory) {
    panel->SetActive(false);
    Battle::Current().Decide(isVictory);
}

void BattleCheats::LimitFrameRate() { Device::maxFrameRate = 15; }

void BattleCheats::ToggleSpeed() {
    constexpr float kFast = 20;
    float& speed = World::Get().clock.scale;
    if (m_normalSpeed > 0) speed = std::exchange(m_normalSpeed, 0.f);
    else m_normalSpeed = std::exchange(speed, kFast);
}

// ---- Building

static void BuildTower(TowerSlot& place, int type, int branch) {
    constexpr int kTowerTypes = 4, kBranches = 3;
    Orders::Build(place, type >= 0 && type < kTowerTypes ? type : Random::Range(0, kTowerTypes));
    for (int i = 0; i < 2; ++i) Orders::Upgrade(place, 0);
    const int branchCount = place.myTower && place.myTower->As<MageTower>() ? 2 : kBranches;
    Orders::Upgrade(place, branch >= 0 && branch < kBranches ? branch : Random::Range(0, branchCount));
    for (int i = 0; i < 2 * kSkillLevels; ++i) Orders::UpgradeSkill(place, i % 2);
}

void BattleCheats::BuildAllTowers() {
    const int tower = NumberIn(*towerId, -1), branch = NumberIn(*branchId, -1);
    BattleHud::Instance->ClosePanel(true);
    constexpr int kCredit = 1000000;
    Battle& battle = Battle::Current();
    const GameMode mode = std::exchange(battle.setup.mode, GameMode::HERO_TRIAL);  // no tower is locked in this mode
    battle.resources.AddGold(kCredit);
    for (TowerSlot* place : battle.map->Slots())
        if (!place->myTower) BuildTower(*place, tower, branch);
    battle.resources.AddGold(-kCredit);
    battle.setup.mode = mode;
}
