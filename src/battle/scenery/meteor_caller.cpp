#include "meteor_caller.h"

#include "base/layer_constants.h"
#include "base/random.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/effects/close_up.h"
#include "battle/enemies/base_enemy.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/meteor.h"
#include "design/design_table.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"
#include "picture/scoped_effect.h"

REGISTER_COMPONENT(MeteorCaller)

namespace {
constexpr size_t kDifficulties = 3;

struct MeteorCallerData : IParseData {
    float cooldown = 0, interval = 0, damage = 0, radius = 0, warningTime = 0;
    int numOfMeteors = 0;

    void ParseData(const Row& row) override {
        row.Read("cooldown", cooldown);
        row.Read("num_of_meteor", numOfMeteors);
        row.Read("frequency", interval);
        row.Read("damage", damage);
        row.Read("radius", radius);
        row.Read("warning_time", warningTime);
    }
};
const DesignTable meteorCallers("LadyAshgrin/text", EachLine<MeteorCallerData>(), kDifficulties);

std::shared_ptr<const MeteorCallerData> NumbersForBattle() {
    return meteorCallers[int(Battle::Current().setup.difficulty)];
}
}  // namespace

void MeteorCaller::OnStart() {
    BattleEvents::NewWaveStarted.Add<&MeteorCaller::HandleNewWave>(this);
    Invoke<&MeteorCaller::Speak>(float(Random::Range(30, 40)));
}

void MeteorCaller::HandleNewWave(int) {
    BattleEvents::NewWaveStarted.Remove<&MeteorCaller::HandleNewWave>(this);
    TryCast();
}

void MeteorCaller::TryCast() {
    m_isCasting = !BaseEnemy::OpponentsWithin(GetNode().Position(), sight).empty();
    if (m_isCasting) Get<UnitAnimation>()->SetTrigger("skill0");
    Invoke<&MeteorCaller::TryCast>(NumbersForBattle()->cooldown);
}

// Aims at each unit once before any unit is chosen again.
Routine MeteorCaller::CastingSpell() {
    const auto numbers = NumbersForBattle();
    callSound.Play();
    const std::vector<BaseUnit*> units = Random::Shuffled(BaseEnemy::OpponentsWithin(GetNode().Position(), sight));
    const std::vector<PooledRef<BaseUnit>> targets(units.begin(), units.end());
    for (int i = 0; i < numbers->numOfMeteors && !targets.empty(); ++i) {
        const BaseUnit* unit = size_t(i) < targets.size() ? targets[size_t(i)] : Random::Pick(targets);
        if (!unit) continue;
        Start(CallingMeteor(unit->Position()));
        co_await Seconds(numbers->interval);
    }
    m_isCasting = false;
}

Routine MeteorCaller::CallingMeteor(Vec3 place) {
    const auto numbers = NumbersForBattle();
    const ScopedEffect circle(Effect::Show(mark, place, numbers->radius));
    co_await Seconds(numbers->warningTime);
    constexpr Vec3 kStartOffset{-5, 10};
    fallSound.Play();
    if (auto* meteor = BulletSpawner::GetBullet<Meteor>(BulletId::METEOR))
        meteor->Init(place, kStartOffset, numbers->damage, numbers->radius, LayerConstants::ALLY_ONLY);
    constexpr float kFallTime = 0.8f;
    co_await Seconds(kFallTime);
}

void MeteorCaller::Speak() {
    Invoke<&MeteorCaller::Speak>(float(Random::Range(30, 40)));
    if (quotes.empty() || m_isCasting) return;
    Get<UnitAnimation>()->SetTrigger("laugh");
    constexpr float kLineTime = 3;
    Get<CloseUp>()->ShowLine(Random::Pick(quotes), kLineTime);
}

void MeteorCaller::Stop() {
    CancelInvoke();
    StopRoutines();
}
