#pragma once
#include "engine/engine.h"

#include <deque>
#include <set>

class BaseEnemy;
class NewEnemyItemUI;

// Announces new kinds of enemies with a small pulsing portrait, which opens the details. A kind is new until the player
// has met it. The portrait stands as close to the side of the screen as possible, where it covers no tower slots, no
// buttons, and no animals or people on the map. If there is no such place, it waits in a queue.
class NewEnemyController : public Component {
public:
    std::vector<Ref<NewEnemyItemUI>> listEnemyUI;
    FIELDS(Component, listEnemyUI)
    void HandleStartGame();
    void HandleNewEnemySpawned(BaseEnemy* enemy);
    void HandleOnHide(bool opensDetails, int enemyId);

protected:
    void OnCreate() override;

private:
    void ShowNext();
    std::optional<Vec2> FindFreePosition() const;  // pixels
    std::set<int> m_unannounced;                   // enemy ids
    std::deque<int> m_queue;
};
