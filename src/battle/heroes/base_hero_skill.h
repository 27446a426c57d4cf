#pragma once
#include "battle/units/base_unit.h"
#include "design/skills/i_skill_data.h"
#include "skill_charges.h"

class BaseHero;

enum class SkillType { AUTO, CONTROL };        // the hero's own idea, or the player's
enum class AutoSkillType { PASSIVE, ACTIVE };  // works by itself, or takes the place of a blow
ENUM_NAMES(SkillType, AUTO, CONTROL)
ENUM_NAMES(AutoSkillType, PASSIVE, ACTIVE)

// What begins anew with each of the hero's lives.
class ISpawnListener {
public:
    virtual void OnSpawn() = 0;

protected:
    ~ISpawnListener() = default;
};

// What may keep a blow, or a healing, from the hero.
class IDodge {
public:
    virtual bool TryDodge(const Hit& hit) = 0;

protected:
    ~IDodge() = default;
};

// One of a hero's four skills, a component beside him; their order is that of the template. What a skill leaves in the
// world to work by itself (Bram's drum) is such a component on an object of its own, "SkillHeros/skillhero_<id>", which
// the HeroSkillSpawner keeps. design/skills/hero_skills.cpp lists the records of their numbers.
//
// A skill of the player begins with PlaySkill(place, targets). Of his own ones BaseHero begins only those whose
// myType is ACTIVE: in place of a blow, with PlaySkill(), the first whose CanPlay holds. It sets off a clip
// whose events call it back, and EndSkillAfterClip, which gives the hero back to his fights when the clip is over.
class BaseHeroSkill : public Component {
public:
    AutoSkillType autoSkillType = AutoSkillType::PASSIVE;
    SkillType skillType = SkillType::AUTO;
    bool needsTargetPosition = true;  // the player picks a place, and the hero walks up to it
    int id = -1;                      // of the object that it puts into the world
    float effectDelay = 0;  // seconds until the player's skill takes effect, wherever he has sent the hero meanwhile
    FIELDS(Component, autoSkillType, skillType, needsTargetPosition, id, effectDelay)

    Ref<BaseHero> myHero;
    std::shared_ptr<ISkillData> skillData;
    int level = -1;   // not learnt
    float range = 0;  // 0: anywhere
    bool isReady = false;

    virtual void SetLevel(int level);
    virtual void SetSkillData(std::shared_ptr<ISkillData> data) { skillData = std::move(data); }
    void SetSkillData(std::shared_ptr<ISkillData> data, int level);
    virtual void Init() {}
    virtual bool CanPlay() { return isReady; }
    // How far the player's skill reaches around the place where it falls: the ring under his finger, what is drawn on
    // the ground and whom it meets all go by this. 0: it fills no circle.
    virtual float EffectRadius() const { return 0; }
    virtual Vec3 EffectPosition(const Vec3& aim) const { return aim; }  // when he points there
    virtual void PlaySkill(const Vec3& position, const std::vector<BaseUnit*>& targets);
    virtual void PlaySkill() {}
    virtual ChargeRules GetChargeRules() const;  // for the player's: how long he waits
    virtual int IconIndex() const { return 0; }  // and which of its pictures is on the button
    virtual void StartCooldown(float seconds);
    void ReduceCooldown(float seconds);  // of the player's, while it lasts; something is always left
    void EndCooldown() { isReady = true; }

    void EndSkillAfterClip(bool isShielded = false);  // shielded: he accepts no debuff until then
    void StopAwaitingClip();

protected:
    void OnCreate() override;
    template<class Record>
    const Record* Data() const {  // its numbers; none for a skill that is not learnt
        return level >= 0 ? dynamic_cast<const Record*>(skillData.get()) : nullptr;
    }

private:
    Routine AwaitingClip(bool isShielded);
    RoutineRef m_endSkill;
};
