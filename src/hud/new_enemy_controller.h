#pragma once
#include "engine/engine.h"

#include <deque>
#include <set>

class BaseEnemy;
class NewEnemyItemUI;

// Announces each kind of enemy whose codex page is still locked, with a small pulsing portrait that opens the details.
// The portrait stands as close to the side of the screen as possible without covering tower slots, buttons, or animals
// and people on the map. Without a free place, an announcement waits in a queue.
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
