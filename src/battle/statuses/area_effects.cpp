#include "battle/units/base_unit.h"
#include "circle_buff.h"
#include "cleanse_effect.h"
#include "effect_id_constants.h"
#include "effect_spawner.h"
#include "remove_debuff.h"

REGISTER_COMPONENT(RemoveDebuff)
REGISTER_COMPONENT(CircleBuff)

namespace {

template<class Act>
void ForAllIn(const Vec3& centre, float radius, int layer, Act act) {
    for (Collider* body : World::Get().physics.Within(centre, radius, Physics::Sees(layer)))
        if (BaseUnit* unit = body->Get<BaseUnit>(); unit && !unit->isDead) act(*unit);
}

// What a guard has left on a weakened unit, to be taken back when its weakness ends.
class GuardDebt : public DynamicEffect {
public:
    float armor = 0, resistance = 0;
    bool IsEffectBuff() const override { return true; }
    void HandleOnNewEffectAdded(DynamicEffect&) override {}  // any number on a unit

protected:
    void Apply() override { target->OnEffectRemoved.Add<&GuardDebt::Collect>(this); }
    void Undo() override {
        if (target) target->OnEffectRemoved.Remove<&GuardDebt::Collect>(this);
    }

private:
    static void Take(float& now, float own, float& debt) {
        const float part = std::clamp(now - own, 0.f, debt);
        now -= part;
        debt -= part;
    }
    void Collect(BaseUnit* unit, DynamicEffect*) {
        Take(unit->armor, unit->maxArmor, armor);
        Take(unit->resistance, unit->maxResistance, resistance);
        if (armor + resistance <= 0) Expire();
    }
};

class Armoured : public DynamicEffect {
public:
    float armor = 0, resistance = 0;
    bool IsEffectBuff() const override { return true; }
    void HandleOnNewEffectAdded(DynamicEffect&) override {}  // any number on a unit

protected:
    void Apply() override {
        target->armor += armor;
        target->resistance += resistance;
    }
    void Undo() override {
        BaseUnit* unit = target;
        if (!unit) return;
        const float armorLeft = LeaveOwn(unit->armor, unit->maxArmor, armor);
        const float resistanceLeft = LeaveOwn(unit->resistance, unit->maxResistance, resistance);
        if (armorLeft + resistanceLeft <= 0 || unit->isDead) return;
        auto* debt = EffectSpawner::GetEffect<GuardDebt>(EffectIdConstants::AFFECT_STAT_NONE_EFFECT);
        debt->armor = armorLeft;
        debt->resistance = resistanceLeft;
        debt->target = unit;
        debt->Init();
    }

private:
    static float LeaveOwn(float& now, float own, float given) {
        const float exact = now - given;
        now = std::max(exact, own);
        return now - exact;
    }
};

}  // namespace

void RemoveDebuff::SetCleansing(float time, float region, int layer, const Vec3& position, int effectId) {
    m_time = time;
    m_region = region;
    m_layer = layer;
    m_effectId = effectId;
    SetPosition(position);
    SetSize(region);
}

void RemoveDebuff::Init() {
    ForAllIn(GetNode().Position(), m_region, m_layer, [this](BaseUnit& unit) {
        if (m_time <= 0) return unit.RemoveAllEffectDebuff();
        auto* cleansing = EffectSpawner::GetEffect<CleanseEffect>(m_effectId);
        cleansing->SetData(m_time, &unit);
        cleansing->Init();
    });
    BaseEffect::Init();
}

void CircleBuff::SetBuff(float time, float region, float armor, float resistance, int layer, const Vec3& position) {
    m_region = region;
    m_armor = armor;
    m_resistance = resistance;
    m_layer = layer;
    SetTime(time);
    SetPosition(position);
    SetSize(region);
}

void CircleBuff::Init() {
    ForAllIn(GetNode().Position(), m_region, m_layer, [this](BaseUnit& unit) {
        auto* guard = EffectSpawner::GetEffect<Armoured>(EffectIdConstants::AFFECT_STAT_NONE_EFFECT);
        guard->armor = m_armor;
        guard->resistance = m_resistance;
        guard->target = &unit;
        m_guards.push_back(guard);
        guard->Init();
    });
    BaseEffect::Init();
}

void CircleBuff::PushEffect() {
    if (IsPushEffect()) return;
    for (DynamicEffect* guard : std::exchange(m_guards, {}))
        if (guard) guard->OnGetRemove();
    BaseEffect::PushEffect();
    onComplete.Raise();
}
