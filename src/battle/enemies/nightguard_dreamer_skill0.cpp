#include "base_enemy_skill.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/nightguard_dreamer_ball_bullet.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"

// A dream swells over his head and bursts among those whom he throws it at: on the ground or in the air, as they are.
// Whatever interrupts him pops it: a stun, a new opponent, the end of the fight. Sent back, he takes it along.
class NightguardDreamerSkill0 : public BaseEnemySkill {
public:
    Vec2 ballOffset;  // where it swells, as he faces left
    FIELDS(BaseEnemySkill, ballOffset)
    OPERATIONS(BaseEnemySkill, CreateBall, ThrowBall)

    bool CanPlay() override { return BaseEnemySkill::CanPlay() && Opponent(); }
    void PlaySkill() override {
        enemy->Face(Opponent()->Position());
        AimAt(*Opponent());
        StartClip("skill0", 1);
    }
    void CreateBall() {
        if (const BaseUnit* unit = Opponent()) AimAt(*unit);
        const Vec3 from = enemy->FigurePoint(ballOffset);
        m_ball = BulletSpawner::GetBullet<NightguardDreamerBallBullet>(BulletId::NIGHTGUARD_DREAMER_SKILL_BULLET, from);
        if (m_ball) m_ball->Init(0.55f, m_aim, Bind<&NightguardDreamerSkill0::Explode>(this));
        Start(HoldingBall());
    }
    void ThrowBall() {
        if (NightguardDreamerBallBullet* ball = std::exchange(m_ball, nullptr)) ball->Fly();
    }

private:
    void AimAt(const BaseUnit& unit) {
        m_targetPosition = unit.Position();
        m_aim = unit.EffectPoint();
        m_isTargetFlyer = unit.IsType(UnitType::FLY);
    }
    // As long as he holds it.
    Routine HoldingBall() {
        constexpr float kFartherThanAStep = 0.5f;
        PooledRef<BaseUnit> opponent = enemy->target;
        bool isWalking = enemy->IsMoving();
        Vec3 place = enemy->Position();
        while (m_ball && enemy->IsCasting() && !enemy->IsSkillBlocked()) {
            if ((enemy->Position() - place).Length() > kFartherThanAStep) {
                place = enemy->Position();
                opponent = enemy->target;
                isWalking = enemy->IsMoving();
                m_ball->GetNode().SetPosition(enemy->FigurePoint(ballOffset));
            }
            if (enemy->target.Get() != opponent.Get() || enemy->IsMoving() != isWalking) break;
            co_await NextFrame();
        }
        if (NightguardDreamerBallBullet* ball = std::exchange(m_ball, nullptr)) ball->ReturnToPool();
    }
    void Explode(BaseBullet*) {
        Effect& burst =
            Effect::Show(EffectId::NIGHTGUARD_DREAMER_SKILL_EXPLOSIONS, m_isTargetFlyer ? m_aim : m_targetPosition);
        if (!m_isTargetFlyer) burst.FillCircle(data.radius);
        enemy->PlaySkillSound(0);
        for (BaseUnit* unit : BaseEnemy::OpponentsWithin(m_targetPosition, data.radius))
            if (unit->IsType(UnitType::FLY) == m_isTargetFlyer)
                enemy->LaunchAttack({data.value, data.damageType, AttackType::AOE, enemy, unit});
    }
    PooledRef<NightguardDreamerBallBullet> m_ball;
    Vec3 m_targetPosition, m_aim;
    bool m_isTargetFlyer = false;
};
REGISTER_COMPONENT(NightguardDreamerSkill0)
