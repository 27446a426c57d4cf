#include "instruction.h"

#include "battle/battle.h"
#include "battle/battle_news.h"
#include "battle/towers/tower_spawner.h"
#include "design/config_statics.h"
#include "design/game_tables.h"
#include "design/maps/map_waves.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/shop/purple_towers.h"
#include "screens/shop_visit.h"
#include "tower_ring.h"
#include "ui/text.h"

REGISTER_COMPONENT(Instruction)

void Instruction::OnCreate() {
    TowerButton::OnPressed.Add<&Instruction::HandleOnPress>(this);
    TowerButton::OnNotEnoughGold.Add<&Instruction::HandleOnPress>(this);
    TowerButton::OnPressedNotUnlock.Add<&Instruction::HandleOnPressedNotUnlock>(this);
    BattleNews::SelectUnit.Add<&Instruction::HandleOnSelectUnit>(this);
    TowerRing::Instance->hideEvent.Add<&Instruction::HandleOnHide>(this);
    HandleOnHide();
}

void Instruction::HandleOnHide() { GetNode().SetActive(false); }

static std::string NameOf(const BaseTower& tower) {
    return std::to_string(tower.id) + "_" + std::to_string(tower.GetTowerId());
}

void Instruction::HandleOnSelectUnit(BaseUnit* unit) {
    const BaseTower* tower = unit ? unit->As<BaseTower>() : nullptr;
    if (tower && tower->IsBuilt()) ShowChange(*tower, nullptr);
}

// The place of an option on the ring says on which side it is.
static bool IsRight(const TowerButton& option) { return option.id == 1 || option.id == 3; }

void Instruction::HandleOnPress(TowerButton* button, ACTION action) {
    const TowerRing& ring = *TowerRing::Instance;
    const BaseTower *tower = ring.Tower(), *next = ring.NextTower(*button);
    if (action == ACTION::BUILD) {
        m_isRight = IsRight(*button);
        if (const BaseTower* basic = TowerSpawner::BasicTower(button->id)) ShowNew(*basic);
    } else if (action == ACTION::UPGRADE && tower && next) {
        ShowChange(*tower, next);
        if (tower->nextLevelTower.size() > 1) Tell("tower/tower_description_" + NameOf(*next));  // he has to choose
    } else if (action == ACTION::SKILL) {
        ShowSkill(*button);
    } else {
        HandleOnHide();
    }
}

// The number of the campaign's first map from here on that lends this tower, or 0.
static int FirstMapOf(const BaseTower& tower) {
    const GameTables& data = GameTables::Instance();
    const TowerInfo info{tower.id, tower.level, tower.branch};
    for (size_t map = size_t(Battle::Now().setup.map) + 1; map < data.mapData.size(); ++map) {
        const MapWaves waves = MapWaves::Read(data.mapData[map]->GetMapData(0), data.configGuide.maxNumberEnemy);
        if (!std::ranges::count(waves.locks, info)) return int(map) + 1;
    }
    return 0;
}

void Instruction::HandleOnPressedNotUnlock(TowerButton* button, ACTION) {
    const TowerRing& ring = *TowerRing::Instance;
    const BaseTower *tower = ring.Tower(), *next = ring.NextTower(*button);
    if (!tower || !next) return;
    ShowChange(*tower, next);
    // the others come with the campaign, as does one that he has the deed of
    const bool isSold =
        next->branch == ConfigStatics::TOWER_BRANCH_INDEX_2 && !Profile<PurpleTowers>().Has(TowerType(next->id));
    const bool isShopOpen = Profile<Progress>().HasWonMap(ShopVisit::kRequiredMap - 1);
    if (isSold && isShopOpen) Tell("shop/go_to_shop_unlock_tower");
    else if (isSold) Tell("shop/tower_deed_later", {ShopVisit::kRequiredMap});
    else if (const int map = FirstMapOf(*next)) Tell("tower/tower_locked", {map});
    else Tell("tower/tower_description_" + NameOf(*next));
}

void Instruction::ShowNew(const BaseTower& tower) {
    Open(tower);
    Tell("tower/tower_description_" + NameOf(tower));
    stats->GetNode().SetActive(true);
    stats->ShowTower(tower);
}

void Instruction::ShowChange(const BaseTower& tower, const BaseTower* next) {
    Open(next ? *next : tower);
    changes->GetNode().SetActive(true);
    changes->ShowChange(tower, next);
}

void Instruction::Tell(const std::string& text, std::vector<TextValue> values) {
    body->GetNode().SetActive(true);
    body->Show(text, std::move(values));
}

void Instruction::Open(const BaseTower& tower) {
    title->Show("tower/tower_name_" + NameOf(tower));
    for (Component* part : std::initializer_list<Component*>{body, stats, changes}) part->GetNode().SetActive(false);
    GetNode().SetActive(true);
}

void Instruction::ShowSkill(const TowerButton& button) {
    const BaseTower* tower = TowerRing::Instance->Tower();
    if (!tower) return;
    const LearntSkill& skills = tower->mySkills[size_t(button.id)];
    const SkillDetailsData details = skills.skill->GetDetails(std::clamp(skills.level + 1, 0, kSkillLevels - 1));
    const std::string name = NameOf(*tower) + "_" + std::to_string(button.id);
    Open(*tower);
    title->Show("tower/tower_skill_name_" + name);
    Tell("tower/tower_skill_details_" + name, {details.begin(), details.end()});
}

void Instruction::OnUpdate() { StandBeside(); }

// On the side of a new tower's option; else where it was, unless there is no room.
void Instruction::StandBeside() {
    const Ui& ui = Ui::Get();
    const float gap = ui.lifted == &GetNode() ? 230 : 144;  // a lesson lifts it, and draws a ring around the option
    const Vec2 ring = Layout::FrameOf(TowerRing::Instance->GetNode()).Middle(), screen = ui.Pixels();
    const Vec2 half = Layout::SizeOf(GetNode(), {}) * (ui.Scale() / 2);
    const float away = gap * ui.Scale() + half.x;
    const bool fits = m_isRight ? ring.x + away + half.x <= screen.x : ring.x - away - half.x >= 0;
    const float room = half.y + 8;
    Layout::PlaceAt(GetNode(), {ring.x + (m_isRight == fits ? away : -away),
                                std::clamp(ring.y, room, std::max(room, screen.y - room))});
}
