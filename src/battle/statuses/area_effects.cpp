#include "battle/effects/effect_spawner.h"
#include "battle/units/base_unit.h"
#include "circle_buff.h"
#include "cleanse_effect.h"
#include "cleansing_circle.h"
#include "ids/effect_id.h"

REGISTER_COMPONENT(CleansingCircle)
REGISTER_COMPONENT(CircleBuff)

namespace {

template<class Act>
void ForAllIn(const Vec3& centre, float radius, int layer, Act act) {
    for (Collider* body : World::Get().physics.Within(centre, radius, Physics::Sees(layer)))
        if (BaseUnit* unit = body->Get<BaseUnit>(); unit && !unit->isDead) act(*unit);
}

// When a guard leaves a unit that others have weakened, it keeps at least its own until their effects end, too.
class GuardDebt : public Status {
public:
    bool IsEffectBuff() const override { return true; }
    void HandleOnNewEffectAdded(Status&) override {}  // any number on a unit

protected:
    void Apply() override {
        m_armor = m_resistance = std::numeric_limits<float>::max();
        Fill(target->armor, m_armor);
        Fill(target->resistance, m_resistance);
        target->onEffectRemoved.Add<&GuardDebt::Collect>(this);
    }
    void Undo() override {
        if (!target) return;
        target->onEffectRemoved.Remove<&GuardDebt::Collect>(this);
        target->armor.End(this);
        target->resistance.End(this);
    }

private:
    void Fill(Stat& now, float& missing) {
        now.End(this);
        missing = std::clamp(now.Base() - now, 0.f, missing);
        now.Add(this, missing);
    }
    void Collect(BaseUnit* unit, Status*) {
        Fill(unit->armor, m_armor);
        Fill(unit->resistance, m_resistance);
        if (m_armor + m_resistance <= 0) Expire();
    }
    float m_armor = 0, m_resistance = 0;  // what it still needs
};

class Armoured : public Status {
public:
    float armor = 0, resistance = 0;
    bool IsEffectBuff() const override { return true; }
    void HandleOnNewEffectAdded(Status&) override {}  // any number on a unit

protected:
    void Apply() override {
        target->armor.Add(this, armor);
        target->resistance.Add(this, resistance);
    }
    void Undo() override {
        BaseUnit* unit = target;
        if (!unit) return;
        unit->armor.End(this);
        unit->resistance.End(this);
        const bool isWeakened = unit->armor < unit->armor.Base() || unit->resistance < unit->resistance.Base();
        if (!isWeakened || unit->isDead) return;
        auto* debt = EffectSpawner::GetEffect<GuardDebt>(EffectId::AFFECT_STAT_NONE_EFFECT);
        debt->target = unit;
        debt->Init();
    }
};

}  // namespace

void CleansingCircle::SetCleansing(float time, float region, int layer, const Vec3& position, int effectId) {
    m_time = time;
    m_region = region;
    m_layer = layer;
    m_effectId = effectId;
    SetPosition(position);
    SetSize(region);
}

void CleansingCircle::Init() {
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
        auto* guard = EffectSpawner::GetEffect<Armoured>(EffectId::AFFECT_STAT_NONE_EFFECT);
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
    for (Status* guard : std::exchange(m_guards, {}))
        if (guard) guard->OnGetRemove();
    BaseEffect::PushEffect();
}
