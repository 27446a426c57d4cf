#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/camera_controller.h"
#include "battle/effects/close_up.h"
#include "battle/enemies/base_enemy_skill.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/enemies/wave_controller.h"
#include "battle/missiles/bullet_spawner.h"
#include "ids/effect_id.h"
#include "king_dormund.h"

// The final battle. The King arrives on his throne with the first wave and casts spells from there; he cannot be
// attacked. The King on foot is a second enemy, which a later wave spawns. He waits at his gate until all other enemies
// are gone. Then the throne is empty and the King on foot fights. Each of his teleports starts another wave. The battle
// ends with his death.
class Throne : public BaseEnemy {
public:
    int kingId = 33;                       // the King on foot; the throne uses the same table row
    int skillOffset = 6;                   // the row's earlier skills belong to the King on foot
    std::string arrivalLine, standUpLine;  // text keys
    EffectId::Value departure{};           // when the King leaves the throne
    FIELDS(BaseEnemy, kingId, skillOffset, arrivalLine, standUpLine, departure)

    bool CanBeTargeted() const override { return false; }
    void SetSkillData(const std::vector<EnemySkillData>& list) override {
        const auto first = ptrdiff_t(std::min(size_t(skillOffset), list.size()));
        BaseEnemy::SetSkillData({list.begin() + first, list.end()});
    }

protected:
    void OnStart() override {
        GetNode().name = "Throne";
        myAnim->opacity = 0;
        BattleEvents::NewWaveStarted.Add<&Throne::HandleNewWaveStarted>(this);
        BattleEvents::NewEnemySpawned.Add<&Throne::HandleNewEnemySpawned>(this);
        BattleEvents::EnemyEscaped.Add<&Throne::HandleEnemyEscaped>(this);
        BattleEvents::EnemyKilled.Add<&Throne::HandleEnemyKilled>(this);
    }
    void OnDestroy() override { BattleEvents::EnemyKilled.Remove<&Throne::HandleEnemyKilled>(this); }

    void StartAttack() override {
        constexpr int kLightningSkill = 2;
        myAnim->SetFacingRight(false);
        BaseEnemySkill* lightning = std::exchange(m_hasAttacked, true) ? nullptr : FindSkill(kLightningSkill);
        if (!lightning) return BaseEnemy::StartAttack();
        DelayAttack(attackInterval);
        lightning->PlaySkill();
    }
    void Strike() override { myAnim->SetTrigger("attack"); }  // only thumps the floor with the staff

private:
    void SetResting(bool isResting) {
        canAttack = !isResting;
        aiState = isResting ? AI_STATE::NONE : AI_STATE::ATTACK;
        for (BaseEnemySkill* skill : skills) skill->SetReady(!isResting);
    }

    void HandleNewWaveStarted(int) {
        BattleEvents::NewWaveStarted.Remove<&Throne::HandleNewWaveStarted>(this);
        Start(Arriving());
    }
    Routine Arriving() {
        co_await Seconds(1);
        CloseUp& scene = *Get<CloseUp>();
        co_await scene.Begin();
        SetData(EnemySpawner::Instance->FindData(kingId));
        BaseEnemy::Init(LaneRef());  // plays the sound of his arrival
        SetDetectable(false);
        SetResting(true);
        Effect::Show(EffectId::DORMUND_INIT_SPAWN_TELEPORT, Position()).getDelta = TimeFreeze::DeltaTime;
        myAnim->opacity = 1;
        myAnim->Play("spawn");
        co_await TimeFreeze::WaitSeconds(2);
        co_await scene.Say(arrivalLine);
        co_await scene.End();  // or his first spell would begin while time stands still
        SetResting(false);
    }

    void HandleNewEnemySpawned(BaseEnemy* enemy) {
        if (enemy->id != kingId || m_king) return;
        m_king = enemy->As<KingDormund>();
        if (!m_king) return;
        Battle::Current().waveController->StopWaves();
        Battle::Current().waveController->ForbidCall();
        enemy->SetDetectable(false);
        enemy->aiState = AI_STATE::NONE;
        m_king->onTeleport.Add<&Throne::HandleOnTeleport>(this);
        m_king->onGetKilled.Add<&Throne::HandleKingKilled>(this);
        TryStandUp();
    }
    void HandleEnemyKilled(BaseEnemy*, BaseUnit*) { TryStandUp(); }
    void HandleEnemyEscaped(BaseEnemy* enemy) {
        if (m_king && enemy == m_king.Get()) EndWaves();
        else TryStandUp();
    }
    void TryStandUp() {
        const Battle& battle = Battle::Current();
        if (!m_king || m_hasStoodUp || battle.activeEnemyCount > 1 || battle.IsDecided()) return;
        m_hasStoodUp = true;
        Start(StandingUp());
    }
    Routine StandingUp() {
        constexpr float kMaxWait = 5;
        SetResting(true);
        for (float waited = 0; IsCasting() && waited < kMaxWait; waited += World::Get().clock.delta)
            co_await NextFrame();
        co_await Until([] { return !World::Get().clock.pauseCount; });  // the player may be reading the King's card
        CloseUp& scene = *Get<CloseUp>();
        co_await scene.Begin();
        co_await scene.Say(standUpLine);
        co_await scene.End();
        Effect::Show(departure, Position());
        myAnim->Play("skill4");  // ends with an empty throne
        if (m_king) m_king->Teleport();
    }
    void HandleOnTeleport() {
        Battle::Current().waveController->StartNextWave();
        Battle::Current().waveController->ForbidCall();
    }

    void HandleKingKilled(const Hit&) { Start(EndingAt(m_king->Position())); }
    Routine EndingAt(Vec3 place) {
        constexpr float kViewSize = 3.6f, kZoomTime = 2, kHoldTime = 5;
        EndWaves();
        EnemySpawner::Instance->KillAll();
        co_await NextFrame();
        BulletSpawner::RemoveAllActive();
        CameraController* camera = CameraController::Instance;
        if (!camera) co_return;
        camera->ZoomTo(kViewSize, place + Vec3(0, 1), kZoomTime);
        co_await TimeFreeze::WaitSeconds(kZoomTime + kHoldTime);
        camera->ZoomOut(1);
    }
    // No more waves: the battle is won when no enemy is left.
    void EndWaves() {
        Battle& battle = Battle::Current();
        battle.waveController->StopWaves();
        battle.hasSpawnedAll = true;
        if (battle.activeEnemyCount < 1) battle.Decide(true);
    }

    PooledRef<KingDormund> m_king;
    bool m_hasAttacked = false, m_hasStoodUp = false;
};
REGISTER_COMPONENT(Throne)
