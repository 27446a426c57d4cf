#include "harpy_stone.h"

#include "base/layer_constants.h"
#include "battle/effects/text_effect.h"

REGISTER_COMPONENT(HarpyStone)

void HarpyStone::Init(float radius, const LandCallback& onLand) {
    m_radius = radius;
    m_onLand = onLand;
    ShowPicture();
    Invoke<&HarpyStone::Land>(fallTime);
}

void HarpyStone::Land() {
    const Vec3 place = GetNode().Position();
    std::vector<BaseUnit*> victims;
    ForEachUnitAround(m_radius, LayerConstants::ALLY_ONLY, [&](BaseUnit& unit) { victims.push_back(&unit); });
    ShowHit(place, m_radius);
    TextEffect::Show(TEXT_TYPE::EXPLODE, place + Vec3(0, 1));
    std::exchange(m_onLand, {})(victims, place);
    ReturnToPool();
}
