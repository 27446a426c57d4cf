#include "battle/battle_events.h"
#include "battle/enemies/base_enemy.h"
#include "ui/image.h"
#include "ui/progress_bar.h"
#include "ui/text.h"
#include "unit_picture.h"

// A large health bar for the newest living boss.
class BossBar : public Component {
public:
    Ref<Node> panel;  // shown while a boss is alive
    Ref<ProgressBar> health;
    Ref<Text> title;
    Ref<Image> face;
    FIELDS(Component, panel, health, title, face)

protected:
    void OnCreate() override {
        BattleEvents::NewEnemySpawned.Add<&BossBar::HandleNewEnemySpawned>(this);
        panel->SetActive(false);
    }

    void OnUpdate() override {
        const auto alive = std::ranges::find_if(m_bosses, [](BaseEnemy* enemy) { return enemy && !enemy->isDead; });
        panel->SetActive(alive != m_bosses.end());  // checked in each frame, since some bosses revive
        if (!panel->IsActiveSelf()) return;
        const BaseEnemy& boss = **alive;
        const bool isNewBoss = std::exchange(m_shown, &boss) != &boss;
        if (boss.maxHealth > 0) health->Set(boss.health / boss.maxHealth, isNewBoss);
        if (!isNewBoss) return;
        face->sprite = PictureOf(boss) + "@round";
        title->SetPlainText(boss.MyName());
    }

private:
    void HandleNewEnemySpawned(BaseEnemy* enemy) {
        if (enemy->IsType(UnitType::BOSS)) m_bosses.insert(m_bosses.begin(), enemy);
    }
    std::vector<PooledRef<BaseEnemy>> m_bosses;  // the newest first
    const BaseEnemy* m_shown = nullptr;
};
REGISTER_COMPONENT(BossBar)
