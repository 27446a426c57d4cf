#include "tower_shooter.h"

void TowerShooter::AimAt(BaseUnit& enemy) {
    target = &enemy;
    SetFacingRight(enemy.Position().x > Position().x);
    if (myAnim) myAnim->FaceDirection(enemy.Position() - Position());
}

Vec3 TowerShooter::FirePoint() const {
    return Position() + Vec3(IsFacingRight() ? -firePoint.x : firePoint.x, firePoint.y);
}
