#include "ancient_of_fire_skill0.h"

#include "ancient_of_fire_data.h"
#include "ancient_of_fire_golem_tower.h"
#include "base/sound/sound_manager.h"
#include "battle/battle.h"
#include "battle/map_controller.h"
#include "battle/towers/soldiers/golem_minion.h"
#include "design/units/tower_data.h"

REGISTER_COMPONENT(AncientOfFireSkill0)

// The golems' positions, relative to the rally point.
static constexpr Vec3 kOffsets[] = {{0, 0, 0}, {1, 0, 0}};

void AncientOfFireSkill0::Init(AncientOfFireGolemTower& tower, const Vec3& rallyPoint) {
    Reset();
    m_tower = &tower;
    m_rallyModule.Rally(rallyPoint);
}

const AncientOfFireSkill0Data* AncientOfFireSkill0::FindSkillData() const {
    return m_tower ? m_tower->mySkills[0].FindUnlocked<AncientOfFireSkill0Data>() : nullptr;
}

bool AncientOfFireSkill0::CanPlay() const {
    const auto* skill = FindSkillData();
    return skill && m_tower->mySkills[0].isReady &&
           int(activeMinions.size()) < skill->maxMinions[size_t(m_tower->mySkills[0].level)];
}

void AncientOfFireSkill0::PlaySkill() {
    const auto* skill = FindSkillData();
    if (!skill) return;
    m_tower->Cast(*skill, m_tower->attackInterval);
    SoundManager::PlaySound(skill->summonSound);
    Start(CoolingDown(skill->cooldown[size_t(m_tower->mySkills[0].level)]));
}

Routine AncientOfFireSkill0::CoolingDown(float seconds) {
    m_tower->mySkills[0].isReady = false;
    co_await Seconds(seconds);
    m_tower->mySkills[0].isReady = true;
}

MinionData AncientOfFireSkill0::MinionStats() const {
    const GolemTowerData& row = *m_tower->Row();
    return FindSkillData()->minionData[size_t(m_tower->mySkills[0].level)].ApplyUpgradeData(
        row.UpgradeData(), *row.purpleData, m_tower->Levels());
}

// Returns the rally point itself if the position beside it is water, fire or hidden ground.
Vec3 AncientOfFireSkill0::PositionAt(int index) const {
    const Vec3 beside = m_rallyModule.rallyPoint + kOffsets[index];
    const MapController* map = Battle::Current().map;
    return map && (!map->IsWalkable(beside) || map->IsHarmful(beside)) ? m_rallyModule.rallyPoint : beside;
}

void AncientOfFireSkill0::SummonMinion() {
    const auto* skill = FindSkillData();
    if (!skill) return;
    GolemMinion* minion = nullptr;
    if (!inactiveMinions.empty()) {
        minion = inactiveMinions.back();
        inactiveMinions.pop_back();
        minion->GetNode().Recycle();  // invalidates references to its previous life
        minion->GetNode().SetActive(true);
    } else if (const auto* original = World::Get().templates.Get<GolemMinion>(skill->minionTemplate)) {
        minion = &Instantiate(*original, m_tower->GetNode().Parent());
    }
    if (!minion) return;
    activeMinions.push_back(minion);
    const int index = (activeMinions.front()->GetIndex() + 1) % int(std::size(kOffsets));
    minion->onDeath = Bind<&AncientOfFireSkill0::OnMinionDeath>(this);
    minion->Summon(MinionStats(), *m_tower, PositionAt(index), index);
}

void AncientOfFireSkill0::OnUpgrade() {
    if (m_tower->mySkills[0].level == 0) {
        m_tower->mySkills[0].isReady = true;  // cast at once, or right after the current clip
        return;
    }
    const MinionData stats = MinionStats();
    for (GolemMinion* minion : activeMinions)
        if (!minion->isDead) minion->UpgradeLevel(stats, *m_tower);
}

void AncientOfFireSkill0::RallyTo(const Vec3& point) {
    m_rallyModule.Rally(point);
    for (GolemMinion* minion : activeMinions)
        if (!minion->isDead) minion->SetNewRallyPoint(PositionAt(minion->GetIndex()));
}

void AncientOfFireSkill0::OnMinionDeath(GolemMinion* minion) {
    if (std::erase(activeMinions, minion)) inactiveMinions.push_back(minion);
}

void AncientOfFireSkill0::Reset() {
    for (GolemMinion* minion : std::exchange(activeMinions, {})) inactiveMinions.push_back(minion);
    for (GolemMinion* minion : inactiveMinions) {
        minion->LeaveFight();
        minion->GetNode().Recycle();
    }
    StopRoutines();
}
