#pragma once
#include "base/sound/sound_choice.h"
#include "battle/lane.h"
#include "battle/units/melee_unit.h"
#include "design/maps/enemy_spawn_info.h"

class BaseEnemySkill;
class HealthBarModule;
struct EnemySkillData;

enum class AI_STATE { NONE, MOVE, ATTACK, DIE };

// Base class of all enemies. An enemy walks its lane until a hero or soldier blocks it, and then fights that blocker.
// For each attack it plays its first active skill that is ready, or else strikes with its weapon; animation events deal
// the damage. When it dies or reaches the exit, it raises the matching battle event exactly once and returns to its
// pool.
class BaseEnemy : public MeleeUnit, public IUpdatable {
public:
    BaseEnemy();  // not inline, or each subclass would compile these three again
    BaseEnemy(const BaseEnemy&);
    ~BaseEnemy() override;
    int goldDrop = 0, expGain = 0, gemDrop = 0, gemDropChance = 0;  // rewards for killing it
    int livesLost = 0;                        // lives that the player loses if the enemy gets through
    std::vector<Ref<BaseEnemySkill>> skills;  // in the order of their data tables
    LaneRef lane;
    int gate = 0;
    int currentPoint = 0, nextPoint = 0;  // indices of the lane points behind and ahead
    SoundChoice attackSound, takeDamageSound, dieSound, skillSound, spawnSound;
    Ref<HealthBarModule> healthBarModule;  // set in OnCreate, from the child objects
    float corpseTime = 3;                  // seconds until the corpse disappears
    bool stopsToCast = false;              // stops on its way to use skills
    bool isInCodex = true;                 // has a page in the codex, and is announced when new
    FIELDS(MeleeUnit, attackSound, takeDamageSound, dieSound, skillSound, spawnSound, corpseTime, stopsToCast,
           isInCodex)

    EnemyIncrease increase;  // bonus of its wave; enemies that it summons get the same
    AI_STATE aiState = AI_STATE::NONE;
    bool isFleeing = false;  // walks its lane backwards

    // ---- Life cycle
    void SetData(const BaseUnitData* data) override;
    virtual void SetSkillData(const std::vector<EnemySkillData>& list);
    void Strengthen(const EnemyIncrease& bonus);
    using MeleeUnit::Init;
    virtual void Init(const LaneRef& startLane);  // without a lane it stays where it is
    void NotifySpawned();                         // raises NewEnemySpawned; call it after Init
    void PauseMove(float seconds);                // stands still, and then walks on
    void ReturnToPool();
    void UpdateManually() override;
    void HandleOnGetKilled(const Hit& hit) override;
    void TakeDamage(const Hit& hit) override;

    // ---- Combat
    void CancelCombat() override;  // walks on
    void Stun(float time) override;
    void RemoveStun() override;
    bool CanTakeDamage() const override { return true; }
    void SetDetectable(bool isSeen) override;
    std::string GetDescriptionKey() const override { return "enemy/enemy_tag_" + std::to_string(id); }

    // ---- For skills
    virtual bool NeedsSkill() const { return false; }  // its ordinary attacks use the numbers of the first skill
    BaseEnemySkill* FindReadySkill() const;
    BaseEnemySkill* FindSkill(int index) const;
    bool CanUseSkill() const { return canAttack && !IsSkillBlocked(); }
    bool IsSkillBlocked() const { return isDead || IsStunned() || isSilenced; }
    bool IsMoving() const { return aiState == AI_STATE::MOVE; }
    void FaceTarget();
    void Face(const Vec3& place);
    void PlaySkillSound(int index) { skillSound.Play(index); }
    // Starts a long spell: the "channel" clip keeps the enemy in place until EndChannel. Only a stun or death ends it
    // early.
    void BeginChannel() { myAnim->Play("channel"); }
    void EndChannel(const std::string& lastClip = {});
    bool IsCasting() const { return myAnim->IsTag("skill") || myAnim->IsTag("channel"); }
    Vec3 FigurePoint(Vec2 offset) const;  // `offset`: from the feet of a figure that faces left
    // The player's living units in a circle.
    std::vector<BaseUnit*> OpponentsWithin(float radius) const { return OpponentsWithin(Position(), radius); }
    static std::vector<BaseUnit*> OpponentsWithin(const Vec3& centre, float radius);
    std::vector<BaseUnit*> AlliesWithin(float radius) const;    // living enemies, including this one
    std::vector<BaseUnit*> AlliesByHealth(float radius) const;  // this one first, then the most wounded

    // ---- Movement
    const Vec3& Direction() const { return m_direction; }
    void SetDirection(const Vec3& direction);  // turns at once, and walks when the current clip ends
    void FaceNextPoint();
    void SetFleeing(bool shouldFlee);
    virtual void ReturnToStart();                      // also removes its blockers and effects
    void PlaceOnLane(int current, const Vec3& place);  // `current`: a lane point behind the position
    void PlaceOnLane(const Vec3& place);               // finds the nearest segment of the lane
    float SegmentProgress() const;                     // 0 to 1, between the points behind and ahead
    Vec3 GetFuturePosition(float time) const override;
    float LaneProgress() const;  // 0 to 1, along the whole lane

protected:
    void OnBlocked() override;
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void ShowHealthBar() override;
    virtual void PlayAttackSound() { attackSound.Play(); }
    virtual void PlayTakeDamageSound() { takeDamageSound.Play(); }
    virtual void PlayDieSound() { dieSound.Play(); }
    virtual void StartAttack();  // called when the attack interval is over
    virtual void Strike();       // an ordinary attack
    virtual void Walk();         // moves the enemy for one frame
    void UpdateOpacity();        // fades the enemy out at the ends of its lane
    bool TickSkillTimer();       // true ten times a second, to look for a skill to use while walking
    // Plays the loop: at once if another loop is playing, otherwise after the current clip. Ignored during "channel".
    void QueueLoop(const std::string& loop);

private:
    void HandleOnAttackSound(const Hit&) { PlayAttackSound(); }
    void HandleOnTakeDamageSound(const Hit&) { PlayTakeDamageSound(); }
    void HandleOnGetKilledSound(const Hit&) { PlayDieSound(); }
    void ResumeMove();
    void OnReachExit();
    void HeadForNextPoint();
    void HeadForPreviousPoint();
    const Vec3& PointAt(int index) const;

    Vec3 m_direction;
    float m_skillTimer = 0;
    float m_standingTime = 0;        // seconds without a step while it should walk
    bool m_turnsLater = false;       // to the next point, when the current skill or shot is over
    bool m_isMovePaused = false;     // by PauseMove
    bool m_isDeathNotified = false;  // EnemyKilled has been raised
    bool m_isCornered = false;       // has fled to the start of its lane and waits there
};
