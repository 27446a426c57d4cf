#include "spider_web.h"

#include "base/layer_constants.h"
#include "battle/effects/effect_spawner.h"
#include "battle/statuses/cocoon_effect.h"
#include "ids/effect_id.h"

REGISTER_COMPONENT(SpiderWeb)

void SpiderWeb::Init(float cocoonTime, const Vec3& position, bool isFacingRight) {
    constexpr float kSpreadTime = 0.2f, kLifetime = 2;
    m_cocoonTime = cocoonTime;
    GetNode().SetPosition(position);
    SetLayer(LayerConstants::DEFAULT);
    ShowPicture();
    Picture()->SetFacingRight(isFacingRight);
    Invoke<&SpiderWeb::StartCatching>(kSpreadTime);
    Invoke<&SpiderWeb::FadeAndReturn>(kLifetime);
}

void SpiderWeb::StartCatching() { SetLayer(LayerConstants::ALLY_ONLY); }

void SpiderWeb::OnTouch(BaseUnit& unit) {
    auto* cocoon = EffectSpawner::GetEffect<CocoonEffect>(EffectId::ENEMY_SILK_STUN);
    cocoon->SetData(&unit, m_cocoonTime, unit.HeightRatio(), unit.IsFacingRight());
    cocoon->Init();
}
