#include "exp_range.h"

#include "base/build_settings.h"
#include "battle/enemies/base_enemy.h"

REGISTER_COMPONENT(ExpRange)

void ExpRange::OnStart() {
    if (hero->level >= BuildSettings::Instance().limitMaxLevelHero) GetNode().SetActive(false);
}

void ExpRange::OnContactBegin(Collider& other) {
    if (BaseEnemy* enemy = other.Get<BaseEnemy>()) enemy->onGetKilled.Add<&ExpRange::HandleOnGetKilled>(this);
}

void ExpRange::OnContactEnd(Collider& other) {
    if (BaseEnemy* enemy = other.Get<BaseEnemy>()) enemy->onGetKilled.Remove<&ExpRange::HandleOnGetKilled>(this);
}

void ExpRange::HandleOnGetKilled(const Hit& hit) {
    if (hit.victim) hero->GainKillExp(hit.victim->As<BaseEnemy>());
}
