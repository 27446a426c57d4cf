#include "base/sound/sound_choice.h"
#include "battle/battle.h"
#include "battle/effects/close_up.h"
#include "battle/effects/effect_spawner.h"
#include "battle/enemies/base_enemy_skill.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/missiles/bullet_spawner.h"

// A boss who has something to say: when he is well on the map, and when he is beaten. Nobody touches him before he has
// spoken, nor he anybody; his end is the end of all other enemies. Where there is no story, he only fights. Beside it
// stands a CloseUp.
class BossWords : public Component {
public:
    std::vector<std::string> entry, defeat;  // keys of his lines
    SoundChoice forsakenSound;               // as he begs, before his last word
    float way = 0.1f;                        // the share of his lane that he walks in silence
    int map = -1;                            // the only one where he has a story; -1: all
    FIELDS(Component, entry, defeat, forsakenSound, way, map)

protected:
    void OnCreate() override {
        m_boss = Get<BaseEnemy>();
        m_boss->onGetKilled.Add<&BossWords::HandleOnGetKilled>(this);
    }
    void OnEnable() override { Start(Entering()); }

private:
    bool HasStory() const {
        const Battle& battle = Battle::Now();
        const GameMode mode = battle.setup.mode;
        const bool isLost = battle.IsDecided() && battle.purse.CurrentHealth() < 1;
        if (isLost || (map >= 0 && map != battle.setup.map)) return false;
        return mode == GameMode::CAMPAIGN || mode == GameMode::CHALLENGE || mode == GameMode::HERO_TRIAL;
    }
    Routine Entering() {
        co_await NextFrame();  // whoever has called him puts him on his lane first
        if (entry.empty() || !HasStory() || !m_boss->path) co_return;
        m_boss->SetInSight(false);
        m_boss->HoldAttack();
        for (BaseEnemySkill* skill : m_boss->skills) skill->SetReady(false);
        while (m_boss->GetProgress() < way) co_await NextFrame();
        if (!HasStory()) co_return;
        CloseUp& scene = *Get<CloseUp>();
        co_await scene.Begin();
        for (const std::string& line : entry) co_await scene.Say(line);
        scene.End();
        m_boss->HoldAttack(0);
        for (BaseEnemySkill* skill : m_boss->skills) skill->SetReady(true);
        m_boss->SetInSight(true);
    }
    void HandleOnGetKilled(const Hit&) {
        if (HasStory() && !defeat.empty()) Start(Falling());
    }
    Routine Falling() {
        for (BaseEnemySkill* skill : m_boss->skills) skill->StopRoutines();  // nothing he has called comes any more
        if (EnemySpawner* all = EnemySpawner::Instance) all->KillAll();
        co_await NextFrame();
        BulletSpawner::PushAllBulletActive();
        co_await NextFrame();
        EffectSpawner::PushAllEffectActive();
        CloseUp& scene = *Get<CloseUp>();
        co_await scene.Begin();
        for (size_t i = 0; i < defeat.size(); ++i) {
            if (i + 2 == defeat.size()) forsakenSound.Play();
            co_await scene.Say(defeat[i]);
        }
        scene.End();
    }
    Ref<BaseEnemy> m_boss;
};
REGISTER_COMPONENT(BossWords)
