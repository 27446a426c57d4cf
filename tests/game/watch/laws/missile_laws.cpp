#include "../law.h"
#include "battle/missiles/dragon_fire.h"
#include "battle/missiles/guided_bullet.h"
#include "battle/missiles/nightguard_dreamer_ball_bullet.h"
#include "battle/missiles/straight_bullet.h"
#include "battle/missiles/thrown_bullet.h"
#include "battle/towers/mage_dragon.h"
#include "ids/bullet_id.h"

LAW(const ThrownBullet& missile, "does not land", 2.5f) { return true; }

// Ottoline may teleport across the map twice while a ball follows her.
LAW(const GuidedBullet& missile, "does not arrive", 8) { return true; }

LAW(const BaseBullet& missile, "hangs in the air", 0.3f) {
    const bool canFly = missile.As<ThrownBullet>() || missile.As<GuidedBullet>();
    if (missile.As<NightguardDreamerBallBullet>()) return false;  // waits above its enemy until it is thrown
    if (missile.As<StraightBullet>()) return false;               // stays where it lands for a moment
    if (missile.id == BulletId::DORMUND_DOWN_BULLET && now.age < 2.5f) return false;  // grows above the throne first
    const bool hasLanded = missile.GetNode().Layer() != LayerConstants::DEFAULT;  // burns on the ground for a moment
    return canFly && !hasLanded && now.Speed() < 0.1f;
}

LAW(const DragonFire& fire, "burns without a dragon that breathes", 0.2f) {
    const BaseUnit* unit = fire.shooter;
    const auto* dragon = unit ? unit->As<MageDragon>() : nullptr;
    return !dragon || dragon->MyState() != MageDragon::AI_STATE::SKILL;
}
