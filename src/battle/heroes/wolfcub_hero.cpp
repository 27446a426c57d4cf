#include "wolfcub_hero.h"

#include "base/chance.h"
#include "battle/statuses/afflict.h"
#include "summoned_data.h"

REGISTER_COMPONENT(WolfcubHero)

void WolfcubHero::Summon(const SummonedData& data, const Vec3& place, int index) {
    m_index = index;
    GetNode().SetPosition(place);
    GetNode().SetActive(true);
    SetData(&data);
    myRange->SetRadius(data.detectRange);
    timeCooldownRally = data.restsAfter;
    InitHero(false);
    SetActiveAura(false);
    SetTriggerAnim("born");
    constexpr float kUntilHeIsThere = 1;  // and can be hurt
    HideFor(kUntilHeIsThere);
}

void WolfcubHero::StartMeleeAttack() { SetTriggerAnim("attack0"); }

void WolfcubHero::Attack() {
    BaseHero::Attack();
    if (BaseUnit* enemy = target; enemy && Chance::GetBool(poisonRatio))
        Afflict::Poison(*enemy, poisonDamagePerSecond, poisonTime, this);
}

void WolfcubHero::Dead() {
    constexpr float kLiesThere = 2;
    timeRevive = std::numeric_limits<float>::max();
    BaseHero::Dead();
    Invoke<&WolfcubHero::PushHero>(kLiesThere);
}

void WolfcubHero::PushHero() {
    GetNode().Recycle();
    onDeath.Raise(this);
}
