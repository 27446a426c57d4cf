#pragma once
#include "battle/units/base_unit.h"
#include "design/skills/i_skill_data.h"
#include "skill_charges.h"

class BaseHero;

enum class SkillType { AUTO, CONTROL };        // started by the hero, or by the player
enum class AutoSkillType { PASSIVE, ACTIVE };  // always in effect, or played in place of an attack
ENUM_NAMES(SkillType, AUTO, CONTROL)
ENUM_NAMES(AutoSkillType, PASSIVE, ACTIVE)

// A skill that resets its state whenever the hero spawns or revives.
class ISpawnListener {
public:
    virtual void OnSpawn() = 0;

protected:
    ~ISpawnListener() = default;
};

// A skill that may dodge a hit. BaseHero also calls TryDodge before a heal, with an empty hit: a hero who dodges
// everything cannot be healed either.
class IDodge {
public:
    virtual bool TryDodge(const Hit& hit) = 0;

protected:
    ~IDodge() = default;
};

// Base class of the heroes' skills. Each hero has four, as components in the order of the hero's template. A skill that
// leaves a lasting object on the map, such as Bram's drum, takes it from the HeroSkillSpawner; the object's template is
// "SkillHeros/skillhero_<id>" and its component is a BaseHeroSkill, too. design/skills/hero_skills.cpp lists the
// skills' data records.
//
// The player's skill starts with PlaySkill(position, targets). The hero's ACTIVE skills start by themselves: before
// each attack, BaseHero looks for one whose CanPlay returns true, and calls its PlaySkill() instead of attacking. Both
// functions start an animation clip and call EndSkillAfterClip, which lets the hero fight again after the clip. Events
// of the clip call the skill's operations; a player's skill with an `effectDelay` needs no event.
//
// An order may cut off the clip of an ACTIVE skill before its event, or the enemy may leave the map. So a skill with an
// operation is used up by this operation, for example with StartCooldown, and not by PlaySkill().
class BaseHeroSkill : public Component {
public:
    AutoSkillType autoSkillType = AutoSkillType::PASSIVE;
    SkillType skillType = SkillType::AUTO;
    bool needsTargetPosition = true;  // the player chooses a position, and the hero walks into range of it
    int id = -1;                      // of the object that the skill leaves on the map; -1: none
    // Seconds until the player's skill takes effect; later orders do not cancel it. 0: a clip event triggers it.
    float effectDelay = 0;
    FIELDS(Component, autoSkillType, skillType, needsTargetPosition, id, effectDelay)
    OPERATIONS(Component, EndSkill)

    Ref<BaseHero> myHero;
    std::shared_ptr<ISkillData> skillData;
    int index = 0;    // among the hero's skills; the player's skill is 0
    int level = -1;   // -1 while the skill is locked
    float range = 0;  // of the cast; 0 is unlimited
    bool isReady = false;

    virtual void SetLevel(int level);
    virtual void SetSkillData(std::shared_ptr<ISkillData> data) { skillData = std::move(data); }
    void SetSkillData(std::shared_ptr<ISkillData> data, int level);
    virtual void Init() {}
    virtual bool CanPlay() { return isReady; }
    // The radius in which the player's skill takes effect. The aiming circle, the effect on the ground and the choice
    // of victims all use it. 0 for skills without an area.
    virtual float EffectRadius() const { return 0; }
    // Where the skill takes effect if the player aims at `aim`.
    virtual Vec3 EffectPosition(const Vec3& aim) const { return aim; }
    virtual void PlaySkill(const Vec3& position, const std::vector<BaseUnit*>& targets);
    virtual void PlaySkill() { StartClip(); }
    virtual ChargeRules GetChargeRules() const;  // of the player's skill
    virtual int IconIndex() const { return 0; }  // of the icon on the skill's button
    virtual void StartCooldown(float seconds);
    void ReduceCooldown(float seconds);  // of the player's skill, down to a short minimum

    void EndSkillAfterClip(bool blocksDebuffs = false);  // blocksDebuffs: refuses debuffs until the clip has ended
    void EndSkill();  // at once; an event of a long clip calls it as "WrenSkill2.EndSkill"
    void StopAwaitingClip();

protected:
    void OnCreate() override;
    // Starts the clip "skill<index>", and aims the skill at the hero's target.
    void StartClip(bool blocksDebuffs = false);
    PooledRef<BaseUnit> aimedEnemy;  // null if the enemy has left the map since
    template<class Record>
    const Record* Data() const {  // null while the skill is locked
        return level >= 0 ? dynamic_cast<const Record*>(skillData.get()) : nullptr;
    }

private:
    void EndCooldown() { isReady = true; }
    Routine AwaitingClip(bool blocksDebuffs);
    RoutineRef m_endSkill;
};
