#pragma once
#include "base/sound/sound_choice.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/units/base_unit.h"
#include "ids/bullet_id.h"

// An archer or a mage on a tower. The tower chooses the targets, and clip events release the missiles.
class TowerShooter : public BaseUnit {
public:
    Vec2 firePoint;        // where missiles start, relative to the shooter's position, when facing left
    std::string firePart;  // the part of the figure, such as a staff's tip, where the player sees them start
    SoundChoice shotSound;
    FIELDS(BaseUnit, firePoint, firePart, shotSound)

    void AimAt(BaseUnit& enemy);  // faces the enemy; the next clip also aims up or down, if the figure can

protected:
    Vec3 FirePoint() const;
    // The pose of the clip changes only where the missile is drawn. Its flight is the same in all directions.
    template<class T>
    T* SpawnMissile(BulletId::Value id) const {
        T* missile = BulletSpawner::GetBullet<T>(id, FirePoint());
        if (missile && myAnim) missile->drawnStart = myAnim->FindPartPosition(firePart);
        return missile;
    }
};
