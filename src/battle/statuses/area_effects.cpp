#include "armour_circle.h"
#include "battle/effects/effect_spawner.h"
#include "battle/units/base_unit.h"
#include "cleanse_effect.h"
#include "cleansing_circle.h"
#include "ids/effect_id.h"

REGISTER_COMPONENT(CleansingCircle)
REGISTER_COMPONENT(ArmourCircle)

namespace {

template<class Act>
void ForUnitsWithin(const Vec3& centre, float radius, int layer, Act act) {
    for (Collider* body : World::Get().physics.CollidersInCircle(centre, radius, Physics::DetectedLayers(layer)))
        if (BaseUnit* unit = body->Get<BaseUnit>(); unit && !unit->isDead) act(*unit);
}

// When a guard leaves a unit that others have weakened, it keeps at least its own until their effects end, too.
class ArmourFloorEffect : public StatusEffect {
public:
    bool IsBuff() const override { return true; }
    void HandleOnNewEffectAdded(StatusEffect&) override {}  // any number on a unit

protected:
    void Apply() override {
        m_armor = m_resistance = std::numeric_limits<float>::max();
        RaiseToBase(target->armor, m_armor);
        RaiseToBase(target->resistance, m_resistance);
        target->onEffectRemoved.Add<&ArmourFloorEffect::OnEffectRemoved>(this);
    }
    void Revert() override {
        if (!target) return;
        target->onEffectRemoved.Remove<&ArmourFloorEffect::OnEffectRemoved>(this);
        target->armor.RemoveModifier(this);
        target->resistance.RemoveModifier(this);
    }

private:
    void RaiseToBase(Stat& now, float& missing) {
        now.RemoveModifier(this);
        missing = std::clamp(now.Base() - now, 0.f, missing);
        now.Add(this, missing);
    }
    void OnEffectRemoved(BaseUnit* unit, StatusEffect*) {
        RaiseToBase(unit->armor, m_armor);
        RaiseToBase(unit->resistance, m_resistance);
        if (m_armor + m_resistance <= 0) Expire();
    }
    float m_armor = 0, m_resistance = 0;  // what it still needs
};

class CircleArmourEffect : public StatusEffect {
public:
    float armor = 0, resistance = 0;
    bool IsBuff() const override { return true; }
    void HandleOnNewEffectAdded(StatusEffect&) override {}  // any number on a unit

protected:
    void Apply() override {
        target->armor.Add(this, armor);
        target->resistance.Add(this, resistance);
    }
    void Revert() override {
        BaseUnit* unit = target;
        if (!unit) return;
        unit->armor.RemoveModifier(this);
        unit->resistance.RemoveModifier(this);
        const bool isWeakened = unit->armor < unit->armor.Base() || unit->resistance < unit->resistance.Base();
        if (!isWeakened || unit->isDead) return;
        auto* debt = EffectSpawner::GetEffect<ArmourFloorEffect>(EffectId::AFFECT_STAT_NONE_EFFECT);
        debt->target = unit;
        debt->Init();
    }
};

}  // namespace

void CleansingCircle::SetCleansing(float time, float region, int layer, const Vec3& position, int effectId) {
    m_time = time;
    m_radius = region;
    m_layer = layer;
    m_effectId = effectId;
    SetPosition(position);
    SetSize(region);
}

void CleansingCircle::Init() {
    ForUnitsWithin(GetNode().Position(), m_radius, m_layer, [this](BaseUnit& unit) {
        if (m_time <= 0) return unit.RemoveDebuffs();
        auto* cleansing = EffectSpawner::GetEffect<CleanseEffect>(m_effectId);
        cleansing->SetData(m_time, &unit);
        cleansing->Init();
    });
    BaseEffect::Init();
}

void ArmourCircle::SetBuff(float time, float region, float armor, float resistance, int layer, const Vec3& position) {
    m_radius = region;
    m_armor = armor;
    m_resistance = resistance;
    m_layer = layer;
    SetTime(time);
    SetPosition(position);
    SetSize(region);
}

void ArmourCircle::Init() {
    ForUnitsWithin(GetNode().Position(), m_radius, m_layer, [this](BaseUnit& unit) {
        auto* guard = EffectSpawner::GetEffect<CircleArmourEffect>(EffectId::AFFECT_STAT_NONE_EFFECT);
        guard->armor = m_armor;
        guard->resistance = m_resistance;
        guard->target = &unit;
        m_armourEffects.push_back(guard);
        guard->Init();
    });
    BaseEffect::Init();
}

void ArmourCircle::ReturnToPool() {
    if (IsPooled()) return;
    for (StatusEffect* guard : std::exchange(m_armourEffects, {}))
        if (guard) guard->Remove();
    BaseEffect::ReturnToPool();
}
