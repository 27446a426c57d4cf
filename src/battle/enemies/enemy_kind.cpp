#include "enemy_kind.h"

const BaseEnemy* EnemyKind::Of(int id) {
    const std::string name = "Enemies/enemy_" + std::to_string(id);
    Engine::Templates& templates = World::Get().templates;
    return templates.Has(name) ? templates.Get<BaseEnemy>(name) : nullptr;
}
