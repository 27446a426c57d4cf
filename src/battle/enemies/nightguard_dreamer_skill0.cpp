#include "base_enemy_skill.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/nightguard_dreamer_ball_bullet.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"

// The dreamer grows a ball over his head and throws it. The ball bursts among ground units or among flyers, depending
// on the target. A stun, a blocker who comes or the end of a fight destroys the ball before the throw.
class NightguardDreamerSkill0 : public BaseEnemySkill {
public:
    Vec2 ballOffset;  // where the ball grows; for a figure that faces left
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
    // Destroys the ball when the cast is interrupted. A victim who only falls or leaves does not interrupt it.
    Routine HoldingBall() {
        const PooledRef<BaseUnit> blocker = enemy->target;
        const bool hasArrived = enemy->canAttack;
        while (m_ball && enemy->IsCasting() && !enemy->IsSkillBlocked() && enemy->target.Get() == blocker.Get() &&
               enemy->canAttack == hasArrived)
            co_await NextFrame();
        NightguardDreamerBallBullet* ball = std::exchange(m_ball, nullptr);
        if (!ball) co_return;  // thrown
        ball->ReturnToPool();
        if (enemy->IsCasting() && !enemy->IsSkillBlocked()) SetReady(true);  // only a stun costs the cooldown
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
