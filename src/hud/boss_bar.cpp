#include "battle/battle_news.h"
#include "battle/enemies/base_enemy.h"
#include "ui/image.h"
#include "ui/progress_bar.h"
#include "ui/text.h"
#include "unit_picture.h"

// How much of a boss is left, in large.
class BossBar : public Component {
public:
    Ref<Node> panel;  // shown while he is there
    Ref<ProgressBar> health;
    Ref<Text> title;
    Ref<Image> face;
    FIELDS(Component, panel, health, title, face)

protected:
    void OnCreate() override {
        BattleNews::NewEnemySpawned.Add<&BossBar::HandleNewEnemySpawned>(this);
        panel->SetActive(false);
    }

    void OnUpdate() override {
        const BaseEnemy* boss = m_boss;
        panel->SetActive(boss && !boss->isDead);  // some get up again
        if (panel->IsActiveSelf() && boss->maxHealth > 0) health->Set(boss->health / boss->maxHealth);
    }

private:
    void HandleNewEnemySpawned(BaseEnemy* enemy) {
        if (!enemy->IsType(UnitType::BOSS)) return;
        m_boss = enemy;
        face->sprite = PictureOf(*enemy) + "@round";
        title->WritePlain(enemy->MyName());
        health->Set(1, true);
        panel->SetActive(true);
    }
    LifeRef<BaseEnemy> m_boss;
};
REGISTER_COMPONENT(BossBar)
