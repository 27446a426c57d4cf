#include "new_enemy_scene.h"

#include "unit_picture.h"

REGISTER_COMPONENT(NewEnemyScene)

void NewEnemyScene::OnOpenWith(const NewEnemy& enemy) {
    const std::string id = std::to_string(enemy.id);
    nameLb->ShowKey("enemy/enemy_name" + id);
    detailsLb->ShowKey("enemy/enemy_details" + id);
    newDetailsLb->ShowKey("enemy/enemy_new_details_" + id);
    myIcon->sprite = PictureOfEnemy(enemy.id);
}
