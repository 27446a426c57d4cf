#include "instruction.h"

#include "battle/battle.h"
#include "battle/battle_news.h"
#include "battle/towers/tower_spawner.h"
#include "design/base_data.h"
#include "design/config_statics.h"
#include "design/maps/map_waves.h"
#include "stat_rows.h"
#include "tower_option.h"
#include "ui/text.h"

REGISTER_COMPONENT(Instruction)

void Instruction::OnCreate() {
    TowerButton::OnPressed.Add<&Instruction::HandleOnPress>(this);
    TowerButton::OnNotEnoughGold.Add<&Instruction::HandleOnPress>(this);
    TowerButton::OnPressedNotUnlock.Add<&Instruction::HandleOnPressedNotUnlock>(this);
    TowerOption::Instance->hideEvent.Add<&Instruction::HandleOnHide>(this);
    HandleOnHide();
}

void Instruction::HandleOnHide() { GetNode().SetActive(false); }

static std::string NameOf(const BaseTower& tower) {
    return std::to_string(tower.id) + "_" + std::to_string(tower.GetTowerId());
}

void Instruction::HandleOnPress(TowerButton* button, ACTION action) {
    m_place = button->id;
    switch (action) {
        case ACTION::BUILD:
        case ACTION::UPGRADE: {
            const TowerOption& ring = *TowerOption::Instance;
            const BaseTower* tower =
                action == ACTION::BUILD ? TowerSpawner::BasicTower(button->id) : ring.NextTower(*button);
            if (tower) ShowTower(*tower, "tower/tower_description_" + NameOf(*tower));
            break;
        }
        case ACTION::SKILL:
            ShowSkill(*button);
            break;
        default:
            HandleOnHide();
    }
}

// The number of the campaign's first map from here on that lends this tower, or 0.
static int FirstMapOf(const BaseTower& tower) {
    if (Battle::Now().setup.mode != GameMode::CAMPAIGN) return 0;
    const BaseData& data = BaseData::Instance();
    const TowerInfo info{tower.id, tower.level, tower.branch};
    for (size_t map = size_t(Battle::Now().setup.map) + 1; map < data.mapData.size(); ++map) {
        const MapWaves waves = MapWaves::Read(data.mapData[map]->GetMapData(0), data.configGuide.maxNumberEnemy);
        if (!std::ranges::count(waves.locks, info)) return int(map) + 1;
    }
    return 0;
}

void Instruction::HandleOnPressedNotUnlock(TowerButton* button, ACTION) {
    m_place = button->id;
    const BaseTower* tower = TowerOption::Instance->NextTower(*button);
    if (!tower) return;
    const bool isSold = tower->branch == ConfigStatics::TOWER_BRANCH_INDEX_2;  // the others come with the campaign
    ShowTower(*tower, isSold ? "shop/go_to_shop_unlock_tower" : "tower/tower_description_" + NameOf(*tower));
    if (const int map = isSold ? 0 : FirstMapOf(*tower)) body->Show("tower/tower_locked", {map});
}

void Instruction::ShowTower(const BaseUnit& unit, const std::string& description) {
    title->Show("tower/tower_name_" + NameOf(*unit.As<BaseTower>()));
    body->Show(description);
    stats->GetNode().SetActive(true);
    stats->ShowTower(unit);
    StandBeside();
    GetNode().SetActive(true);
}

void Instruction::ShowSkill(const TowerButton& button) {
    const BaseTower* tower = TowerOption::Instance->Tower();
    if (!tower) return;
    const LearntSkill& skills = tower->mySkills[size_t(button.id)];
    const SkillDetailsData details = skills.skill->GetDetails(std::clamp(skills.level + 1, 0, kSkillLevels - 1));
    const std::string name = NameOf(*tower) + "_" + std::to_string(button.id);
    title->Show("tower/tower_skill_name_" + name);
    body->Show("tower/tower_skill_details_" + name, {details.begin(), details.end()});
    stats->GetNode().SetActive(false);
    StandBeside();
    GetNode().SetActive(true);
}

void Instruction::OnUpdate() { StandBeside(); }

// On the side of the option, unless there is no room.
void Instruction::StandBeside() {
    constexpr float kAway = 316;
    const Ui& ui = Ui::Get();
    const Vec2 ring = Layout::FrameOf(TowerOption::Instance->GetNode()).Middle(), screen = ui.Pixels();
    const float away = kAway * ui.Scale(), half = Layout::SizeOf(GetNode(), {}).x / 2 * ui.Scale();
    bool isRight = m_place == 1 || m_place == 3;
    if (isRight ? ring.x + away + half > screen.x : ring.x - away - half < 0) isRight = !isRight;
    const float room = Layout::SizeOf(GetNode(), {}).y / 2 * ui.Scale() + 8;
    Layout::PlaceAt(GetNode(),
                    {ring.x + (isRight ? away : -away), std::clamp(ring.y, room, std::max(room, screen.y - room))});
}
