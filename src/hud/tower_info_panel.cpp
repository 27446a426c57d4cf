#include "tower_info_panel.h"

#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/towers/tower_spawner.h"
#include "design/config_statics.h"
#include "design/game_tables.h"
#include "design/maps/map_waves.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/shop/purple_towers.h"
#include "screens/shop_scene_params.h"
#include "tower_ring.h"
#include "ui/text.h"

REGISTER_COMPONENT(TowerInfoPanel)

void TowerInfoPanel::OnCreate() {
    TowerButton::OnPressed.Add<&TowerInfoPanel::HandleOnPress>(this);
    BattleEvents::SelectUnit.Add<&TowerInfoPanel::HandleOnSelectUnit>(this);
    TowerRing::Instance->hideEvent.Add<&TowerInfoPanel::HandleOnHide>(this);
    HandleOnHide();
}

void TowerInfoPanel::HandleOnHide() { GetNode().SetActive(false); }

static std::string TextKeySuffix(const BaseTower& tower) {
    return std::to_string(tower.id) + "_" + std::to_string(tower.TableRow());
}

void TowerInfoPanel::HandleOnSelectUnit(BaseUnit* unit) {
    const BaseTower* tower = unit ? unit->As<BaseTower>() : nullptr;
    if (tower && tower->IsBuilt()) ShowChange(*tower, nullptr);
}

static bool IsOnRight(const TowerButton& option) { return option.id == 1 || option.id == 3; }

void TowerInfoPanel::HandleOnPress(TowerButton* button, ACTION action) {
    const TowerRing& ring = *TowerRing::Instance;
    const BaseTower *tower = ring.Tower(), *next = ring.NextTower(*button);
    if (action == ACTION::BUILD) {
        m_isRightOfRing = IsOnRight(*button);
        if (const BaseTower* basic = TowerSpawner::BasicTower(button->id)) ShowNew(*basic);
    } else if (action == ACTION::UPGRADE && tower && next) {
        ShowChange(*tower, next);
        if (button->IsLocked()) ShowHowToUnlock(*next);
        else if (tower->nextLevelTowers.size() > 1)
            ShowText("tower/tower_description_" + TextKeySuffix(*next));  // the player must choose between branches
    } else if (action == ACTION::SKILL) {
        ShowSkill(*button);
    } else {
        HandleOnHide();
    }
}

// The number, from 1, of the next campaign map that allows this tower; 0 if there is none.
static int FirstMapOf(const BaseTower& tower) {
    const GameTables& data = GameTables::Instance();
    const ForbiddenTower info{tower.id, tower.level, tower.branch};
    for (size_t map = size_t(Battle::Current().setup.mapId) + 1; map < data.mapData.size(); ++map) {
        const MapWaves waves = MapWaves::Read(data.mapData[map]->GetVariant(0), data.configCodex.enemyCount);
        if (!std::ranges::count(waves.forbiddenTowers, info)) return int(map) + 1;
    }
    return 0;
}

void TowerInfoPanel::ShowHowToUnlock(const BaseTower& tower) {
    // Towers of the purple branch must be bought in the shop. All other towers, and those already bought, are unlocked
    // by later maps.
    const bool isForSale =
        tower.branch == ConfigStatics::PURPLE_TOWER_BRANCH && !Profile<PurpleTowers>().Has(TowerType(tower.id));
    const bool isShopOpen = Profile<Progress>().HasWonMap(ShopSceneParams::kRequiredMap - 1);
    if (isForSale && isShopOpen) ShowText("shop/go_to_shop_unlock_tower");
    else if (isForSale) ShowText("shop/tower_deed_later", {ShopSceneParams::kRequiredMap});
    else if (const int map = FirstMapOf(tower)) ShowText("tower/tower_locked", {map});
    else ShowText("tower/tower_description_" + TextKeySuffix(tower));
}

void TowerInfoPanel::ShowNew(const BaseTower& tower) {
    Open(tower);
    ShowText("tower/tower_description_" + TextKeySuffix(tower));
    stats->GetNode().SetActive(true);
    stats->ShowTower(tower);
}

void TowerInfoPanel::ShowChange(const BaseTower& tower, const BaseTower* next) {
    Open(next ? *next : tower);
    changes->GetNode().SetActive(true);
    changes->ShowChange(tower, next);
}

void TowerInfoPanel::ShowText(const std::string& text, std::vector<TextValue> values) {
    body->GetNode().SetActive(true);
    body->ShowKey(text, std::move(values));
}

void TowerInfoPanel::Open(const BaseTower& tower) {
    title->ShowKey("tower/tower_name_" + TextKeySuffix(tower));
    for (Component* part : std::initializer_list<Component*>{body, stats, changes}) part->GetNode().SetActive(false);
    GetNode().SetActive(true);
}

void TowerInfoPanel::ShowSkill(const TowerButton& button) {
    const BaseTower* tower = TowerRing::Instance->Tower();
    if (!tower) return;
    const UnitSkill& skills = tower->mySkills[size_t(button.id)];
    const SkillDetailsData details = skills.skill->GetDetails(std::clamp(skills.level + 1, 0, kSkillLevels - 1));
    const std::string name = TextKeySuffix(*tower) + "_" + std::to_string(button.id);
    Open(*tower);
    title->ShowKey("tower/tower_skill_name_" + name);
    ShowText("tower/tower_skill_details_" + name, {details.begin(), details.end()});
}

void TowerInfoPanel::OnUpdate() { PlaceBesideRing(); }

// Prefers the side of the build option that was pressed last.
void TowerInfoPanel::PlaceBesideRing() {
    const Ui& ui = Ui::Get();
    const float gap = ui.highlighted == &GetNode() ? 230 : 144;  // the tutorial draws a ring around the option
    const Vec2 ring = Layout::FrameOf(TowerRing::Instance->GetNode()).Middle(), screen = ui.Pixels();
    const Vec2 half = Layout::SizeOf(GetNode(), {}) * (ui.Scale() / 2);
    const float distance = gap * ui.Scale() + half.x;
    const bool fits = m_isRightOfRing ? ring.x + distance + half.x <= screen.x : ring.x - distance - half.x >= 0;
    const float margin = half.y + 8;
    Layout::MoveToPixel(GetNode(), {ring.x + (m_isRightOfRing == fits ? distance : -distance),
                                    std::clamp(ring.y, margin, std::max(margin, screen.y - margin))});
}
