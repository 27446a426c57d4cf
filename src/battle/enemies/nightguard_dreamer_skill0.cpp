#include "base_enemy_skill.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/nightguard_dreamer_ball_bullet.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"

// A dream swells over his head and bursts among those whom he throws it at: on the ground or in the air, as they are.
// Whatever interrupts him pops it: a stun, a new opponent, the end of the fight. Sent back, he takes it along.
class NightguardDreamerSkill0 : public BaseEnemySkill {
public:
    Vec2 overHead;  // where it swells, as he faces left
    FIELDS(BaseEnemySkill, overHead)
    OPERATIONS(BaseEnemySkill, ReadySkill0, ShootBullet)

    bool CheckCondition() override { return BaseEnemySkill::CheckCondition() && Opponent(); }
    void PlaySkill() override {
        enemy->Face(Opponent()->Position());
        AimAt(*Opponent());
        StartClip("skill0", 1);
    }
    void ReadySkill0() {
        if (const BaseUnit* unit = Opponent()) AimAt(*unit);
        const Vec3 from = enemy->FromFeet(overHead);
        m_ball = BulletSpawner::GetBullet<NightguardDreamerBallBullet>(BulletId::NIGHTGUARD_DREAMER_SKILL_BULLET, from);
        if (m_ball) m_ball->Init(0.55f, m_aim, Bind<&NightguardDreamerSkill0::Explode>(this));
        Start(HoldingBall());
    }
    void ShootBullet() {
        if (NightguardDreamerBallBullet* ball = std::exchange(m_ball, nullptr)) ball->Fly();
    }

private:
    void AimAt(const BaseUnit& unit) {
        m_place = unit.Position();
        m_aim = unit.EffectPoint();
        m_atFlyer = unit.IsType(UnitType::FLY);
    }
    // As long as he holds it.
    Routine HoldingBall() {
        constexpr float kFartherThanAStep = 0.5f;
        LifeRef<BaseUnit> opponent = enemy->target;
        bool isWalking = enemy->IsMove();
        Vec3 place = enemy->Position();
        while (m_ball && enemy->IsCasting() && !enemy->CheckStopSkill()) {
            if ((enemy->Position() - place).Length() > kFartherThanAStep) {
                place = enemy->Position();
                opponent = enemy->target, isWalking = enemy->IsMove();
                m_ball->GetNode().SetPosition(enemy->FromFeet(overHead));
            }
            if (enemy->target.Get() != opponent.Get() || enemy->IsMove() != isWalking) break;
            co_await NextFrame();
        }
        if (NightguardDreamerBallBullet* ball = std::exchange(m_ball, nullptr)) ball->PushBulletToPool();
    }
    void Explode(BaseBullet*) {
        Effect& burst = Effect::Show(EffectId::NIGHTGUARD_DREAMER_SKILL_EXPLOSIONS, m_atFlyer ? m_aim : m_place);
        if (!m_atFlyer) burst.Fill(data.region);
        enemy->PlaySkillSound(0);
        for (BaseUnit* unit : BaseEnemy::FoesWithin(m_place, data.region))
            if (unit->IsType(UnitType::FLY) == m_atFlyer)
                enemy->EventAttack({data.value, data.damageType, AttackType::AOE, enemy, unit});
    }
    LifeRef<NightguardDreamerBallBullet> m_ball;
    Vec3 m_place, m_aim;
    bool m_atFlyer = false;
};
REGISTER_COMPONENT(NightguardDreamerSkill0)
