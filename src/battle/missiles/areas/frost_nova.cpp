#include "frost_nova.h"

#include "armor_reduction.h"
#include "base/layer_constants.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/statuses/afflict.h"
#include "ids/bullet_id.h"

REGISTER_COMPONENT(FrostNova)

void FrostNova::PoolReset() {
    BaseBullet::PoolReset();
    m_victims.clear();
}

void FrostNova::Init(float radius, float freezeTime, float armorReduction, float resistanceReduction,
                     float damagePerSec) {
    constexpr float kContactTime = 0.1f;
    m_freezeTime = freezeTime;
    m_armorReduction = armorReduction;
    m_resistanceReduction = resistanceReduction;
    m_damagePerSec = damagePerSec;
    SetLayer(LayerConstants::ENEMY_ONLY);
    sound.Play();
    Get<Collider>()->SetRadius(radius);
    ShowPicture(radius);
    Invoke<&FrostNova::Weaken>(kContactTime);
    Invoke<&FrostNova::FadeAndReturn>(freezeTime);
}

void FrostNova::OnTouch(BaseUnit& unit) {
    Afflict::Freeze(unit, m_freezeTime);
    m_victims.push_back(&unit);
}

void FrostNova::Weaken() {
    if (m_armorReduction > 0 || m_resistanceReduction > 0)
        if (auto* reducer = BulletSpawner::GetBullet<ArmorReduction>(BulletId::REDUCE_ARMOR_RESISTANCE))
            reducer->SetData(m_armorReduction, m_resistanceReduction, m_victims, m_freezeTime);
    if (m_damagePerSec > 0)
        for (BaseUnit* victim : m_victims)
            if (victim) Afflict::Burn(*victim, m_damagePerSec, m_freezeTime);
}
