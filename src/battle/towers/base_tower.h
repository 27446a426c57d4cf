#pragma once
#include "base/sound/sound_choice.h"
#include "battle/units/base_unit.h"
#include "battle/units/i_attack_range_listener.h"
#include "battle/units/unit_skill.h"
#include "ids/effect_id.h"

class BaseTowerData;
class TowerSlot;
class UpgradeTowerPurpleData;
struct TowerStats;
struct UpgradeLevels;
enum class UpgradeType;

// A tower on a TowerSlot. The template "Towers/tower_<id>_<level>_<branch>" holds its stats: InitData writes the design
// data and the player's upgrades into the template, and each tower is a copy.
//
// The TowerSpawner creates towers. Until InitTower has built it, a tower is only a preview, with canAttack false. An
// upgrade replaces the tower by the next one, without the skills that the player has bought. Their price still counts
// for the refund that a purple upgrade gives for sold towers.
class BaseTower : public BaseUnit, public IAttackRangeListener {
public:
    BaseTower();  // these three are in the source file, to compile them only once
    BaseTower(const BaseTower&);
    ~BaseTower() override;
    int level = 0, branch = 0;
    std::vector<Ref<BaseTower>> nextLevelTowers;  // templates of the possible upgrades
    bool isUnsellable = false;
    float maxRallyRange = 0, maxRallyRange2 = 0;  // maximum distance of the rally points from the tower
    std::vector<UnitSkill> mySkills;              // in the order of their buttons
    EffectId::Value buildEffect{};                // when the tower is built or upgraded
    SoundChoice buildTowerVoices, skill0Voices, skill1Voices;
    FIELDS(BaseUnit, level, branch, nextLevelTowers, isUnsellable, maxRallyRange, maxRallyRange2, mySkills, buildEffect,
           buildTowerVoices, skill0Voices, skill1Voices)

    int cost = 0;  // gold
    float rallyRange = 0, rallyRange2 = 0;
    Ref<TowerSlot> mySlot;

    virtual void InitData() {}  // called for templates, and for towers that the map has placed
    virtual void InitTower(TowerSlot* slot);
    void UpgradeTo(int index);             // replaces this tower by nextLevelTowers[index]
    virtual void UpgradeSkill(int skill);  // raises the skill by one level
    virtual void OnSell() { ReturnToPool(); }
    virtual void ReturnToPool();
    virtual bool CanShowRange() const { return true; }
    // The unit that the tower trains, whose stats the tower's card shows. Null for towers without soldiers.
    virtual const BaseUnit* TrainedUnit() const { return nullptr; }
    int GetSellCost() const;  // at this moment, including refunds
    int TableRow() const { return level + branch; }
    bool IsBuilt() const { return canAttack; }

    void UpdateAttackRange() override {}
    void SelectUnit() override;
    std::string MyName() const override;
    std::string GetDescriptionKey() const override { return "tower/tower_tag_" + std::to_string(id); }
    void SetAnimation(const std::string& trigger);

protected:
    // Helpers for the subclasses' InitData.
    static UpgradeLevels LevelsOf(UpgradeType type);
    TowerStats InitTowerRow(const BaseTowerData& row, const UpgradeTowerPurpleData& purple, UpgradeLevels levels);
    void ReduceSkillPrices(float part);

    virtual void OnInitTower() {}                  // at the end of BaseTower::InitTower
    virtual void TakeOver(BaseTower& /*old*/) {}   // on the new tower during an upgrade, before its InitTower
    virtual void HandOver(BaseTower& /*next*/) {}  // on the old tower during an upgrade, before it is removed

private:
    int m_sellCost = 0;               // without the refund for skills
    float m_skillRefundFraction = 0;  // of the gold spent on skills
    float m_lossRefundFraction = 0;   // of the gold that selling would lose; 0 without a purple upgrade
    int m_goldSpentOnTower = 0;       // on this tower and on those that it replaced, with their skills
    int m_goldSpentOnSkills = 0;
};
