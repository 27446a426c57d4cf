#include "silk_spider_bullet.h"

#include "base/layer_constants.h"
#include "battle/effects/effect_spawner.h"
#include "battle/statuses/silk_spider_effect.h"
#include "ids/effect_id.h"

REGISTER_COMPONENT(SilkSpiderBullet)

void SilkSpiderBullet::Init(float time, const Vec3& position, bool isFlip) {
    constexpr float kSpread = 0.2f, kLife = 2;
    m_time = time;
    GetNode().SetPosition(position);
    SetLayer(LayerConstants::DEFAULT);
    ShowPicture();
    Picture()->FaceRight(isFlip);
    Invoke<&SilkSpiderBullet::Catch>(kSpread);
    Invoke<&SilkSpiderBullet::PushBulletToPool>(kLife);
}

void SilkSpiderBullet::Catch() { SetLayer(LayerConstants::ALLY_ONLY); }

void SilkSpiderBullet::OnTouch(BaseUnit& unit) {
    auto* silk = EffectSpawner::GetEffect<SilkSpiderEffect>(EffectId::ENEMY_SILK_STUN);
    silk->SetData(m_time, &unit, unit.HeightRatio(), unit.IsFacingRight());
    silk->Init();
}
