#pragma once
#include "base/time_freeze.h"
#include "ui/image.h"
#include "ui/text.h"

class BaseEnemy;

// Introduces a new boss with name and portrait. The battle is frozen meanwhile.
class BossCard : public Component {
public:
    Ref<Image> face;
    Ref<Text> title;
    FIELDS(Component, face, title)
    void Show(const BaseEnemy& boss);

protected:
    void OnDisable() override { m_timeFreeze.SetFrozen(false); }

private:
    TimeFreeze m_timeFreeze;
    Routine Introducing();
};

// Shows the card of each boss once in a battle.
class BossCards : public Component {
protected:
    void OnCreate() override;

private:
    void HandleNewEnemySpawned(BaseEnemy* enemy);
    std::vector<int> m_shown;
};
