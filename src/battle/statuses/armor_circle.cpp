#include "armor_circle.h"

#include "battle/effects/effect_spawner.h"
#include "battle/units/base_unit.h"
#include "ids/effect_id.h"

REGISTER_COMPONENT(ArmorCircle)

namespace {

// Follows a CircleArmorEffect. If debuffs still hold armor or resistance below the base, makes up the difference until
// these debuffs end. Does not make up for debuffs that come later.
class ArmorFloorEffect : public StatusEffect {
public:
    bool IsBuff() const override { return true; }
    void HandleOnNewEffectAdded(StatusEffect&) override {}  // a unit may have several

protected:
    void Apply() override {
        m_addedArmor = m_addedResistance = std::numeric_limits<float>::max();
        RaiseToBase(target->armor, m_addedArmor);
        RaiseToBase(target->resistance, m_addedResistance);
        target->onEffectRemoved.Add<&ArmorFloorEffect::OnEffectRemoved>(this);
    }
    void Revert() override {
        if (!target) return;
        target->onEffectRemoved.Remove<&ArmorFloorEffect::OnEffectRemoved>(this);
        target->armor.RemoveModifier(this);
        target->resistance.RemoveModifier(this);
    }

private:
    void RaiseToBase(Stat& stat, float& added) {
        stat.RemoveModifier(this);
        added = std::clamp(stat.Base() - stat, 0.f, added);
        stat.Add(this, added);
    }
    void OnEffectRemoved(BaseUnit* unit, StatusEffect*) {
        RaiseToBase(unit->armor, m_addedArmor);
        RaiseToBase(unit->resistance, m_addedResistance);
        if (m_addedArmor + m_addedResistance <= 0) Expire();
    }
    float m_addedArmor = 0, m_addedResistance = 0;
};

class CircleArmorEffect : public StatusEffect {
public:
    float armor = 0, resistance = 0;
    bool IsBuff() const override { return true; }
    void HandleOnNewEffectAdded(StatusEffect&) override {}  // a unit may have several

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
        auto* floor = EffectSpawner::GetEffect<ArmorFloorEffect>(EffectId::AFFECT_STAT_NONE_EFFECT);
        floor->target = unit;
        floor->Init();
    }
};

}  // namespace

void ArmorCircle::SetBuff(float time, float radius, float armor, float resistance, int layer, const Vec3& position) {
    m_radius = radius;
    m_armor = armor;
    m_resistance = resistance;
    m_layer = layer;
    SetTime(time);
    SetPosition(position);
    SetSize(radius);
}

void ArmorCircle::Init() {
    const uint32_t layers = Physics::DetectedLayers(m_layer);
    for (Collider* body : World::Get().physics.CollidersInCircle(GetNode().Position(), m_radius, layers)) {
        BaseUnit* unit = body->Get<BaseUnit>();
        if (!unit || unit->isDead) continue;
        auto* effect = EffectSpawner::GetEffect<CircleArmorEffect>(EffectId::AFFECT_STAT_NONE_EFFECT);
        effect->armor = m_armor;
        effect->resistance = m_resistance;
        effect->target = unit;
        m_armorEffects.push_back(effect);
        effect->Init();
    }
    BattleEffect::Init();
}

void ArmorCircle::ReturnToPool() {
    if (IsPooled()) return;
    for (StatusEffect* effect : std::exchange(m_armorEffects, {}))
        if (effect) effect->Remove();
    BattleEffect::ReturnToPool();
    onEnd.Raise();
}
