#include "willowmere_tentacle_bullet.h"

#include "base/random_utils.h"

REGISTER_COMPONENT(WillowmereTentacleBullet)

void WillowmereTentacleBullet::Init(float time, const Vec3& position) {
    GetNode().SetPosition(position);
    ShowPicture(RandomUtils::Range(0.5f, 1.5f));
    Picture()->FaceRight(RandomUtils::GetBool(0.5f));
    Invoke<&WillowmereTentacleBullet::PushBulletToPool>(time);
}
