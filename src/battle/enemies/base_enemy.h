#pragma once
#include "base/sound/sound_choice.h"
#include "battle/lane.h"
#include "battle/units/melee_unit.h"
#include "design/maps/enemy_spawn_info.h"

class BaseEnemySkill;
class HealthBarModule;
struct EnemySkillData;

enum class AI_STATE { NONE, MOVE, ATTACK, DIE };

// An enemy walks its lane until somebody blocks it, and fights him. Each attack is the first of its active skills that
// can be used, or else a blow of its weapon; clips say when it lands. It ends by its death or at the exit, tells the
// battle so exactly once, and goes back to its pool.
class BaseEnemy : public MeleeUnit, public IUpdatable {
public:
    BaseEnemy();  // as BaseUnit()
    BaseEnemy(const BaseEnemy&);
    ~BaseEnemy() override;
    int goldDrop = 0, expGain = 0, gemDrop = 0, gemDropChance = 0;  // what it is worth
    std::vector<Ref<BaseEnemySkill>> skills;                        // in the order of their tables
    LaneRef lane;
    int gate = 0;
    int currentPoint = 0, nextPoint = 0;  // of its lane: behind it and ahead of it
    SoundChoice attackSound, takeDamageSound, dieSound, skillSound, spawnSound;
    Ref<HealthBarModule> healthBarModule;  // found when created
    float corpseTime = 3;                  // how long it lies there
    bool stopsToCast = false;              // uses its skills on the way, too
    bool isInGuide = true;                 // has a page there, and is announced when it first comes
    FIELDS(MeleeUnit, attackSound, takeDamageSound, dieSound, skillSound, spawnSound, corpseTime, stopsToCast,
           isInGuide)

    EnemyIncrease increase;  // by its wave; whom it calls up gets the same
    AI_STATE aiState = AI_STATE::NONE;
    bool isFleeing = false;  // frightened: walks back

    // ---- Its life
    void SetData(const BaseUnitData* data) override;
    virtual void SetSkillData(const std::vector<EnemySkillData>& list);
    void Strengthen(const EnemyIncrease& bonus);
    using MeleeUnit::Init;
    virtual void Init(const LaneRef& startLane);  // none: it stays where it is
    void NotifySpawned();                         // to the battle, once it is there
    void PauseMove(float seconds);                // stands still for a moment, just summoned
    void ReturnToPool();                          // back to its pool
    void UpdateManually() override;
    void HandleOnGetKilled(const Hit& hit) override;
    void TakeDamage(const Hit& hit) override;

    // ---- Its fights
    void OnCancelCombat() override;  // walks on
    void Stun(float time) override;
    void RemoveStun() override;
    bool CanTakeDamage() const override { return true; }
    void SetDetectable(bool isSeen) override;
    std::string GetUnitTagKey() const override { return "enemy/enemy_tag_" + std::to_string(id); }

    // ---- For its skills
    BaseEnemySkill* FindReadySkill() const;
    BaseEnemySkill* FindSkill(int index) const;
    bool CanUseSkill() const { return canAttack && !IsSkillBlocked(); }
    bool CanAttack() const { return isReadyToAttack && canAttack && !IsStunned() && !isDead; }
    bool IsSkillBlocked() const { return isDead || IsStunned() || isSilenced; }
    bool IsMoving() const { return aiState == AI_STATE::MOVE; }
    void FaceTarget();  // turns to its target
    void Face(const Vec3& place);
    void PlaySkillSound(int index) { skillSound.Play(index); }
    // A long spell: a clip that runs until it is ended, holds it in place, and is cut short by stuns and death only.
    void BeginChannel() { myAnim->Play("channel"); }
    void EndChannel(const std::string& lastClip = {});
    bool IsCasting() const { return myAnim->IsTag("skill") || myAnim->IsTag("channel"); }
    Vec3 FigurePoint(Vec2 offset) const;  // a place on its figure, given as it faces left
    // The living around it, at this moment.
    std::vector<BaseUnit*> OpponentsWithin(float radius) const { return OpponentsWithin(Position(), radius); }
    static std::vector<BaseUnit*> OpponentsWithin(const Vec3& centre, float radius);
    std::vector<BaseUnit*> AlliesWithin(float radius) const;  // and itself

    // ---- Its way
    const Vec3& Direction() const { return m_direction; }
    void SetDirection(const Vec3& direction);  // turns there, and walks once it is free to
    void FaceNextPoint();
    void SetFleeing(bool shouldFlee);
    virtual void ReturnToStart();                      // back to the start of its lane, rid of blockers and effects
    void PlaceOnLane(int current, const Vec3& place);  // its lane's next point is after this one
    void PlaceOnLane(const Vec3& place);               // or ends the nearest part: another lane's numbers say nothing
    float SegmentProgress() const;                     // 0 to 1, from the point behind it
    Vec3 GetFuturePosition(float time) const override;
    float LaneProgress() const;  // of its lane, 0 to 1

protected:
    void OnBlocked() override;
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void ShowHealthBar() override;
    virtual void PlayAttackSound() { attackSound.Play(); }
    virtual void PlayTakeDamageSound() { takeDamageSound.Play(); }
    virtual void PlayDieSound() { dieSound.Play(); }
    virtual void StartAttack();  // its interval is over
    virtual void Strike();       // with its weapon
    virtual void Walk();         // for one frame
    void UpdateOpacity();        // solid only on the battlefield
    virtual bool CanWalk() const { return true; }
    bool TickSkillTimer();                    // on its way, ten times a second: for skills that need somebody near
    void QueueLoop(const std::string& loop);  // once nothing else plays

private:
    void HandleOnAttackSound(const Hit&) { PlayAttackSound(); }
    void HandleOnTakeDamageSound(const Hit&) { PlayTakeDamageSound(); }
    void HandleOnGetKillSound(const Hit&) { PlayDieSound(); }
    void ResumeMove();
    void OnReachExit();
    void OnStepComplete();
    void OnReverseStepComplete();
    const Vec3& PointAt(int index) const;

    Vec3 m_direction;
    float m_skillTimer = 0;
    float m_standingTime = 0;        // stood, though it should walk
    bool m_isMovePaused = false;     // by PauseMove
    bool m_isDeathNotified = false;  // the battle knows
    bool m_isCornered = false;       // frightened, with nowhere to go
};
