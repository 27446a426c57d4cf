#include "harmless_root.h"

#include "base/chance.h"

REGISTER_COMPONENT(HarmlessRoot)

void HarmlessRoot::Init(float time, const Vec3& position) {
    GetNode().SetPosition(position);
    ShowPicture(Chance::Range(0.5f, 1.5f));
    Picture()->FaceRight(Chance::GetBool(0.5f));
    Invoke<&HarmlessRoot::PushBulletToPool>(time);
}
