#include "wolfcub_hero.h"

#include "base/random.h"
#include "battle/statuses/afflict.h"
#include "summoned_data.h"

REGISTER_COMPONENT(WolfcubHero)

void WolfcubHero::Summon(const SummonedData& data, const Vec3& place, int index) {
    m_index = index;
    GetNode().SetPosition(place);
    GetNode().SetActive(true);
    SetData(&data);
    myRange->SetRadius(data.detectRange);
    restDelay = data.restDelay;
    InitHero(false);
    SetAuraVisible(false);
    SetAnimation("born");
    constexpr float kAppearTime = 1;  // seconds before enemies can attack the cub
    HideFor(kAppearTime);
}

void WolfcubHero::StartMeleeAttack() { SetAnimation("attack0"); }

void WolfcubHero::Attack() {
    BaseHero::Attack();
    if (BaseUnit* enemy = target; enemy && Random::Roll(poisonChance))
        Afflict::Poison(*enemy, poisonDamagePerSecond, poisonTime, this);
}

void WolfcubHero::Die() {
    constexpr float kCorpseTime = 2;
    reviveTime = std::numeric_limits<float>::max();
    BaseHero::Die();
    Invoke<&WolfcubHero::ReturnToPool>(kCorpseTime);
}

void WolfcubHero::ReturnToPool() {
    GetNode().Recycle();
    onDeath.Raise(this);
}
