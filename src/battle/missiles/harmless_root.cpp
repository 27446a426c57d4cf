#include "harmless_root.h"

#include "base/random.h"

REGISTER_COMPONENT(HarmlessRoot)

void HarmlessRoot::Init(float lifetime, const Vec3& position) {
    GetNode().SetPosition(position);
    ShowPicture(Random::Range(0.5f, 1.5f));
    Picture()->SetFacingRight(Random::Roll(0.5f));
    Invoke<&HarmlessRoot::FadeAndReturn>(lifetime);
}
