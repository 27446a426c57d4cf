#include "base/sound/sound_choice.h"
#include "battle/battle.h"
#include "battle/effects/close_up.h"
#include "battle/effects/effect_spawner.h"
#include "battle/enemies/base_enemy_skill.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/missiles/bullet_spawner.h"
#include "ids/effect_id.h"

// The story lines of a boss, shown when it has entered the map and when it is defeated. Until its entry lines are over,
// the boss neither attacks nor can be attacked. Its defeat kills all other enemies. In battles without a story the
// boss only fights.
class BossDialogue : public Component {
public:
    std::vector<std::string> entryLines, defeatLines;  // text keys
    SoundChoice beggingSound;                          // played with the last defeat line but one
    EffectId::Value departure{};                       // where the boss vanishes after the last defeat line
    float entryProgress = 0.1f;                        // share of the lane before the entry lines
    int mapId = -1;                                    // the only map with the story; -1: all maps
    FIELDS(Component, entryLines, defeatLines, beggingSound, departure, entryProgress, mapId)

protected:
    void OnCreate() override {
        m_boss = Get<BaseEnemy>();
        if (!Get<CloseUp>()) GetNode().Add<CloseUp>();
        m_boss->onGetKilled.Add<&BossDialogue::HandleOnGetKilled>(this);
    }
    void OnEnable() override { Start(Entering()); }

private:
    bool HasStory() const {
        const Battle& battle = Battle::Current();
        const GameMode mode = battle.setup.mode;
        const bool isLost = battle.IsDecided() && battle.resources.Lives() < 1;
        if (isLost || (mapId >= 0 && mapId != battle.setup.mapId)) return false;
        return mode == GameMode::CAMPAIGN || mode == GameMode::CHALLENGE || mode == GameMode::HERO_TRIAL;
    }
    Routine Entering() {
        co_await NextFrame();  // the spawner's caller puts the boss on its lane first
        if (entryLines.empty() || !HasStory() || !m_boss->lane) co_return;
        m_boss->SetDetectable(false);
        m_boss->CancelCombat();  // it may have stopped to attack in its first frame
        m_boss->DelayAttack();
        for (BaseEnemySkill* skill : m_boss->skills) skill->SetReady(false);
        while (m_boss->LaneProgress() < entryProgress) co_await NextFrame();
        if (!HasStory()) co_return;
        CloseUp& scene = *Get<CloseUp>();
        m_boss->PauseMove(0.1f);  // in game time, which stands still until the scene is over
        co_await scene.Begin();
        for (const std::string& line : entryLines) co_await scene.Say(line);
        scene.End();
        m_boss->DelayAttack(0);
        for (BaseEnemySkill* skill : m_boss->skills) skill->SetReady(true);
        m_boss->SetDetectable(true);
    }
    void HandleOnGetKilled(const Hit&) {
        if (HasStory() && !defeatLines.empty()) Start(Falling());
    }
    Routine Falling() {
        for (BaseEnemySkill* skill : m_boss->skills) skill->StopRoutines();  // cancels spells that still run
        if (EnemySpawner* spawner = EnemySpawner::Instance) spawner->KillAll();
        co_await NextFrame();
        BulletSpawner::RemoveAllActive();
        co_await NextFrame();
        EffectSpawner::RemoveAllActive();
        CloseUp& scene = *Get<CloseUp>();
        co_await scene.Begin();
        for (size_t i = 0; i < defeatLines.size(); ++i) {
            if (i + 2 == defeatLines.size()) beggingSound.Play();
            co_await scene.Say(defeatLines[i]);
        }
        if (departure) {
            const Vec3 middle = m_boss->Position() + m_boss->effectPoint * 0.6f;  // of the kneeling figure
            Effect::Show(departure, middle, 1.4f).getDelta = TimeFreeze::DeltaTime;
            m_boss->myAnim->opacity = 0;
        }
        scene.End();
    }
    Ref<BaseEnemy> m_boss;
};
REGISTER_COMPONENT(BossDialogue)
