#include "new_enemy_scene.h"

#include "unit_picture.h"

REGISTER_COMPONENT(NewEnemyScene)

void NewEnemyScene::OnSet(const NewEnemy& enemy) {
    const std::string id = std::to_string(enemy.id);
    nameLb->Show("enemy/enemy_name" + id);
    detailsLb->Show("enemy/enemy_details" + id);
    newDetailsLb->Show("enemy/enemy_new_details_" + id);
    myIcon->sprite = PictureOfEnemy(enemy.id);
}
