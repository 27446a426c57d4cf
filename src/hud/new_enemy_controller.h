#pragma once
#include "engine/engine.h"

#include <deque>
#include <set>

class BaseEnemy;
class NewEnemyItemUI;

// Announces each kind of enemy whose page in the codex is still locked: a small pulsing portrait that tells more when
// tapped. It stands as near to the side of the screen as it can without hiding a place for a tower, another button or
// whoever lives on the map; what finds no room waits.
class NewEnemyController : public Component {
public:
    std::vector<Ref<NewEnemyItemUI>> listEnemyUI;
    FIELDS(Component, listEnemyUI)
    void HandleStartGame();
    void HandleNewEnemySpawned(BaseEnemy* enemy);
    void HandleOnHide(bool isShowPopup, int enemyId);

protected:
    void OnCreate() override;

private:
    void ShowNext();
    std::optional<Vec2> FindFreePosition() const;  // pixels
    std::set<int> m_unannounced;                   // to be announced
    std::deque<int> m_queue;
};
