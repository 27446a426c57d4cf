#pragma once
#include "screens/screen.h"
#include "ui/image.h"
#include "ui/text.h"

struct NewEnemy {
    int id;
    static constexpr const char* scene = "NewEnemyScene";
};

// Introduces a new enemy and its abilities. The battle is paused meanwhile.
class NewEnemyScene : public ScreenWithData<NewEnemy> {
public:
    Ref<Text> nameLb, detailsLb, newDetailsLb;
    Ref<Image> myIcon;
    FIELDS(Screen, nameLb, detailsLb, newDetailsLb, myIcon)
    void OnOpenWith(const NewEnemy& enemy) override;
};
