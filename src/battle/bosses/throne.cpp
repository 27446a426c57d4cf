#include "battle/battle.h"
#include "battle/battle_news.h"
#include "battle/camera_controller.h"
#include "battle/effects/close_up.h"
#include "battle/enemies/base_enemy_skill.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/enemies/wave_controller.h"
#include "battle/missiles/bullet_spawner.h"
#include "ids/effect_id.h"
#include "king_dormund.h"

// The last battle. The King arrives with the first wave, throne and all, and sends his spells from there; nobody can
// touch him. When a wave would bring him on foot, he waits until all others are beaten, gets up and joins the battle,
// and from then on a wave comes with each of his teleports. It ends with him.
class Throne : public BaseEnemy {
public:
    int king = 33;                         // the enemy who gets up from it: they share a row of the tables
    int firstSkill = 6;                    // those before are for his feet
    std::string arrivalLine, standUpLine;  // keys
    FIELDS(BaseEnemy, king, firstSkill, arrivalLine, standUpLine)

    bool CanBeTargeted() const override { return false; }
    void SetSkillData(const std::vector<SkillData>& list) override {
        const auto first = ptrdiff_t(std::min(size_t(firstSkill), list.size()));
        BaseEnemy::SetSkillData({list.begin() + first, list.end()});
    }

protected:
    void OnStart() override {
        GetNode().name = "Throne";
        myAnim->opacity = 0;
        BattleNews::NewWaveStarted.Add<&Throne::HandleNewWaveStarted>(this);
        BattleNews::NewEnemySpawned.Add<&Throne::HandleNewEnemySpawned>(this);
        BattleNews::EnemyPassGate.Add<&Throne::HandleEnemyPassGate>(this);
        BattleNews::UnitKillAnEnemy.Add<&Throne::HandleUnitKillAnEnemy>(this);
    }
    void OnDestroy() override { BattleNews::UnitKillAnEnemy.Remove<&Throne::HandleUnitKillAnEnemy>(this); }

    void StartAttack() override {
        constexpr int kLightning = 2;
        myAnim->FaceRight(false);
        BaseEnemySkill* first = std::exchange(m_hasBegun, true) ? nullptr : GetSkill(kLightning);
        if (!first) return BaseEnemy::StartAttack();
        HoldAttack(attackSpeed);
        first->PlaySkill();
    }
    void Strike() override { myAnim->SetTrigger("attack"); }  // with his staff on the floor: quiet down there

private:
    void Rest(bool isResting) {
        canAttack = !isResting;
        aiState = isResting ? AI_STATE::NONE : AI_STATE::ATTACK;
        for (BaseEnemySkill* skill : skills) skill->SetReady(!isResting);
    }

    void HandleNewWaveStarted(int) {
        BattleNews::NewWaveStarted.Remove<&Throne::HandleNewWaveStarted>(this);
        Start(Arriving());
    }
    Routine Arriving() {
        SetData(EnemySpawner::Instance->Numbers(king));
        BaseEnemy::Init(WayPointRef());
        SetInSight(false);
        Rest(true);
        CloseUp& scene = *Get<CloseUp>();
        Effect::Show(EffectId::DORMUND_INIT_SPAWN_TELEPORT, Position());
        co_await Seconds(1);
        co_await scene.Begin();
        myAnim->opacity = 1;
        myAnim->Play("spawn");
        co_await Standstill::Moment(2);
        co_await scene.Say(arrivalLine);
        scene.End();
        Rest(false);
    }

    void HandleNewEnemySpawned(BaseEnemy* enemy) {
        if (enemy->id != king || m_king) return;
        m_king = enemy->As<KingDormund>();
        if (!m_king) return;
        Battle::Now().waveController->StopWaves();
        Battle::Now().waveController->ForbidCall();
        enemy->SetInSight(false);
        enemy->aiState = AI_STATE::NONE;
        m_king->onTeleport.Add<&Throne::HandleOnTeleport>(this);
        m_king->onGetKilled.Add<&Throne::HandleKingKilled>(this);
        CheckStandUp();
    }
    void HandleUnitKillAnEnemy(BaseEnemy*, BaseUnit*) { CheckStandUp(); }
    void HandleEnemyPassGate(BaseEnemy* enemy) {
        if (m_king && enemy == m_king.Get()) EndWaves();
        else CheckStandUp();
    }
    void CheckStandUp() {
        const Battle& battle = Battle::Now();
        if (!m_king || m_isUp || battle.activeEnemy > 1 || battle.IsDecided()) return;
        m_isUp = true;
        Start(StandingUp());
    }
    Routine StandingUp() {
        constexpr float kLastSpell = 5;
        Rest(true);
        for (float time = 0; IsCasting() && time < kLastSpell; time += World::Get().clock.delta) co_await NextFrame();
        co_await Until([] { return !World::Get().clock.pauses; });  // his card is being read
        CloseUp& scene = *Get<CloseUp>();
        co_await scene.Begin();
        co_await scene.Say(standUpLine);
        scene.End();
        co_await Standstill::Moment(CloseUp::kFlight);
        Effect::Show(EffectId::DORMUND_START_TELEPORT, Position());
        myAnim->Play("skill4");  // leaves it empty
        if (m_king) m_king->Teleport();
    }
    void HandleOnTeleport() {
        Battle::Now().waveController->CallNextWave(0);
        Battle::Now().waveController->ForbidCall();
    }

    void HandleKingKilled(const Hit&) { Start(EndingAt(m_king->Position())); }
    Routine EndingAt(Vec3 place) {
        constexpr float kSize = 3.6f, kThere = 2, kWatch = 5;
        EndWaves();
        EnemySpawner::Instance->KillAll();
        co_await NextFrame();
        BulletSpawner::PushAllBulletActive();
        CameraController* camera = CameraController::Instance;
        if (!camera) co_return;
        camera->ZoomCamera(kSize, place + Vec3(0, 1), kThere);
        co_await Standstill::Moment(kThere + kWatch);
        camera->RevertZoomCamera(1);
    }
    // Whoever is left decides the battle.
    void EndWaves() {
        Battle& battle = Battle::Now();
        battle.waveController->StopWaves();
        battle.lastEnemy = true;
        if (battle.activeEnemy < 1) battle.Decide(true);
    }

    LifeRef<KingDormund> m_king;
    bool m_hasBegun = false, m_isUp = false;
};
REGISTER_COMPONENT(Throne)
