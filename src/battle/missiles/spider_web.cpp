#include "spider_web.h"

#include "base/layer_constants.h"
#include "battle/effects/effect_spawner.h"
#include "battle/statuses/cocoon_effect.h"
#include "ids/effect_id.h"

REGISTER_COMPONENT(SpiderWeb)

void SpiderWeb::Init(float time, const Vec3& position, bool isFlip) {
    constexpr float kSpread = 0.2f, kLife = 2;
    m_cocoonTime = time;
    GetNode().SetPosition(position);
    SetLayer(LayerConstants::DEFAULT);
    ShowPicture();
    Picture()->SetFacingRight(isFlip);
    Invoke<&SpiderWeb::StartCatching>(kSpread);
    Invoke<&SpiderWeb::ReturnToPool>(kLife);
}

void SpiderWeb::StartCatching() { SetLayer(LayerConstants::ALLY_ONLY); }

void SpiderWeb::OnTouch(BaseUnit& unit) {
    auto* silk = EffectSpawner::GetEffect<CocoonEffect>(EffectId::ENEMY_SILK_STUN);
    silk->SetData(m_cocoonTime, &unit, unit.HeightRatio(), unit.IsFacingRight());
    silk->Init();
}
