#include "range_exp.h"

#include "base/build_settings.h"
#include "battle/enemies/base_enemy.h"

REGISTER_COMPONENT(RangeExp)

void RangeExp::OnStart() {
    if (myHost->level >= BuildSettings::Instance().limitMaxLevelHero) GetNode().SetActive(false);
}

void RangeExp::OnContactBegin(Collider& other) {
    if (BaseEnemy* enemy = other.Get<BaseEnemy>()) enemy->onGetKilled.Add<&RangeExp::HandleOnGetKilled>(this);
}

void RangeExp::OnContactEnd(Collider& other) {
    if (BaseEnemy* enemy = other.Get<BaseEnemy>()) enemy->onGetKilled.Remove<&RangeExp::HandleOnGetKilled>(this);
}

void RangeExp::HandleOnGetKilled(const Hit& hit) {
    if (hit.victim) myHost->SetExpEnemyKill(hit.victim->As<BaseEnemy>());
}
