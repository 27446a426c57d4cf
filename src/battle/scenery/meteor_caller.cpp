#include "meteor_caller.h"

#include "base/chance.h"
#include "base/layer_constants.h"
#include "base/sound/sound_manager.h"
#include "battle/battle.h"
#include "battle/battle_news.h"
#include "battle/effects/close_up.h"
#include "battle/enemies/base_enemy.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/meteor.h"
#include "design/readers.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"
#include "picture/held_effect.h"

REGISTER_COMPONENT(MeteorCaller)

namespace {
struct MeteorNumbers {
    float cooldown = 0, frequency = 0, damage = 0, radius = 0, warningTime = 0;
    int numOfMeteors = 0;

    void ParseData(const Row& row) {
        row.Read("cooldown", cooldown);
        row.Read("num_of_meteor", numOfMeteors);
        row.Read("frequency", frequency);
        row.Read("damage", damage);
        row.Read("radius", radius);
        row.Read("warning_time", warningTime);
    }
    static const MeteorNumbers& OfBattle() {
        constexpr size_t kDifficulties = 3;
        static const auto rows = ReadChecked("LadyAshgrin/text", ReadEach<MeteorNumbers>, kDifficulties);
        return *rows[std::min(size_t(Battle::Now().setup.difficulty), kDifficulties - 1)];
    }
};
}  // namespace

void MeteorCaller::OnStart() {
    BattleNews::NewWaveStarted.Add<&MeteorCaller::HandleNewWave>(this);
    Invoke<&MeteorCaller::Speak>(float(Chance::Range(30, 40)));
}

void MeteorCaller::HandleNewWave(int) {
    BattleNews::NewWaveStarted.Remove<&MeteorCaller::HandleNewWave>(this);
    Cast();
}

void MeteorCaller::Cast() {
    m_isCasting = !BaseEnemy::FoesWithin(GetNode().Position(), sight).empty();
    if (m_isCasting) Get<UnitAnimation>()->SetTrigger("skill0");
    Invoke<&MeteorCaller::Cast>(MeteorNumbers::OfBattle().cooldown);
}

// Everybody is meant once before anybody is meant twice.
Routine MeteorCaller::CastingSpell() {
    const MeteorNumbers& numbers = MeteorNumbers::OfBattle();
    SoundManager::PlaySound(callSound);
    const std::vector<BaseUnit*> seen = BaseEnemy::FoesWithin(GetNode().Position(), sight);
    std::vector<LifeRef<BaseUnit>> targets(seen.begin(), seen.end());
    for (size_t i = targets.size(); i > 1; --i) std::swap(targets[i - 1], targets[size_t(Chance::Range(0, int(i)))]);
    for (int i = 0; i < numbers.numOfMeteors && !targets.empty(); ++i) {
        const size_t all = targets.size();
        const BaseUnit* unit = targets[size_t(i) < all ? size_t(i) : size_t(Chance::Range(0, int(all)))];
        if (!unit) continue;
        Start(CallingMeteor(unit->Position()));
        co_await Seconds(numbers.frequency);
    }
    m_isCasting = false;
}

Routine MeteorCaller::CallingMeteor(Vec3 place) {
    const MeteorNumbers& numbers = MeteorNumbers::OfBattle();
    const HeldEffect circle(Effect::Show(mark, place, numbers.radius));
    co_await Seconds(numbers.warningTime);
    constexpr Vec3 kFrom{-5, 10};
    SoundManager::PlayMeteorFall();
    if (auto* star = BulletSpawner::GetBullet<Meteor>(BulletId::METEOR))
        star->Init(place, kFrom, numbers.damage, numbers.radius, LayerConstants::ALLY_ONLY);
    constexpr float kFall = 0.8f;
    co_await Seconds(kFall);
}

void MeteorCaller::Speak() {
    Invoke<&MeteorCaller::Speak>(float(Chance::Range(30, 40)));
    if (quotes.empty() || m_isCasting) return;
    Get<UnitAnimation>()->SetTrigger("laugh");
    constexpr float kLine = 3;
    Get<CloseUp>()->Speak(quotes[size_t(Chance::Range(0, int(quotes.size())))], kLine);
}

void MeteorCaller::Rest() {
    CancelInvoke();
    StopRoutines();
}
