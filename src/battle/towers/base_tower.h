#pragma once
#include "base/sound/sound_choice.h"
#include "battle/units/base_unit.h"
#include "battle/units/i_attack_range_listener.h"
#include "battle/units/unit_skill.h"

class BaseTowerData;
class TowerSlot;
class UpgradeTowerPurpleData;
struct TowerStats;
struct UpgradeLevels;
enum class UpgradeType;

// A tower on its slot. All its numbers are those of its template "Towers/tower_<id>_<level>_<branch>", into which
// InitData writes the design row with the player's upgrades, so every copy begins with them.
//
// The TowerSpawner hands towers out. One that has not been built yet is a preview: it stands there, and canAttack is
// false. InitTower brings it to life. An upgrade puts the next tower in its place; what was bought for the old one only
// counts when the new one is sold.
class BaseTower : public BaseUnit, public IAttackRangeListener {
public:
    BaseTower();  // as BaseUnit()
    BaseTower(const BaseTower&);
    ~BaseTower() override;
    int level = 0, branch = 0;
    std::vector<Ref<BaseTower>> nextLevelTowers;  // templates, by branch
    bool isUnsellable = false;
    float maxRallyRange = 0, maxRallyRange2 = 0;  // how far away its troops may gather
    std::vector<UnitSkill> mySkills;              // in the order of their buttons
    SoundChoice buildTowerVoices, skill0Voices, skill1Voices;
    FIELDS(BaseUnit, level, branch, nextLevelTowers, isUnsellable, maxRallyRange, maxRallyRange2, mySkills,
           buildTowerVoices, skill0Voices, skill1Voices)

    float rallyRange = 0, rallyRange2 = 0;
    Ref<TowerSlot> mySlot;

    virtual void InitData() {}  // on the template, or on a tower that the map has placed
    virtual void InitTower(TowerSlot* point);
    void UpgradeTo(int index);          // that next tower stands here, and this one is gone
    virtual void UpgradeSkill(int id);  // the next level of that skill
    virtual void OnSell() { ReturnToPool(); }
    virtual void ReturnToPool();  // back to the pool
    virtual bool CanShowRange() const { return true; }
    // One of those it trains: the display shows his numbers.
    virtual const BaseUnit* TrainedUnit() const { return nullptr; }
    int GetSellCost() const;  // what the player gets for it now
    int GetCost() const { return cost; }
    int TableRow() const { return level + branch; }  // its row
    bool IsBuilt() const { return canAttack; }

    void UpdateAttackRange() override {}
    void SelectUnit() override;
    std::string MyName() const override;
    std::string GetUnitTagKey() const override { return "tower/tower_tag_" + std::to_string(id); }
    void SetAnimation(const std::string& trigger);

protected:
    // For InitData of a family.
    static UpgradeLevels LevelsOf(UpgradeType line);
    TowerStats InitTowerRow(const BaseTowerData& row, const UpgradeTowerPurpleData& purple, UpgradeLevels levels);
    void ReduceSkillPrices(float part);

    virtual void OnInitTower() {}                  // at the end of BaseTower::InitTower
    virtual void TakeOver(BaseTower& /*old*/) {}   // in an upgrade, before InitTower
    virtual void HandOver(BaseTower& /*next*/) {}  // in an upgrade, before this one goes

private:
    int m_sellCost = 0;               // without its skills
    float m_skillRefundFraction = 0;  // of the gold for them
    float m_lossRefundFraction = 0;   // of the loss: an upgrade of the player
    int m_goldSpentOnTower = 0;       // spent on it and on those that stood here before
    int m_goldSpentOnSkills = 0;
};
