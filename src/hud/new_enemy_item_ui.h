#pragma once
#include "engine/engine.h"
#include "ui/image.h"

// One announcement of a new enemy. It goes when tapped, or after a minute of the battle.
class NewEnemyItemUI : public Component {
public:
    using OnHide = Delegate<bool, int>;  // show more of it? its id
    Ref<Image> enemyIcon;
    FIELDS(Component, enemyIcon)
    OPERATIONS(Component, OnClickBtn)
    void SetData(int enemyId, const OnHide& onHide);
    void OnClickBtn();

private:
    void Expire();
    void Hide(bool isShowPopup);
    OnHide m_onHide;
    int m_enemyId = 0;
};
