#include "space_hole.h"

#include "base/layer_constants.h"
#include "battle/enemies/base_enemy.h"
#include "battle/statuses/afflict.h"

REGISTER_COMPONENT(SpaceHole)

void SpaceHole::Init(float duration) {
    constexpr float kOpeningTime = 0.33f;
    ShowPicture();
    SetLayer(LayerConstants::ENEMY_ONLY);
    Invoke<&SpaceHole::Close>(duration + kOpeningTime);
}

void SpaceHole::Close() {
    constexpr float kReturnDelay = 1;
    SetLayer(LayerConstants::DEFAULT);
    DetachPicture();
    Invoke<&SpaceHole::ReturnToPool>(kReturnDelay);
}

void SpaceHole::OnTouch(BaseUnit& unit) {
    if (!CanTeleport(unit)) return;
    if (BaseEnemy* enemy = unit.As<BaseEnemy>()) StartTagged(Teleporting(enemy), "teleport");
}

Routine SpaceHole::Teleporting(PooledRef<BaseEnemy> enemy) {
    constexpr float kFallTime = 0.8f;
    enemy->SetDetectable(false);
    if (enemy->myAnim->IsTag("channel")) Afflict::Stun(*enemy, kFallTime);  // releases units that the enemy holds
    co_await Seconds(kFallTime);
    if (!enemy || enemy->isDead) co_return;
    enemy->SetDetectable(true);
    enemy->ReturnToStart();
}
