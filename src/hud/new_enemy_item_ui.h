#pragma once
#include "engine/engine.h"
#include "ui/image.h"

// A notice about a new enemy. It disappears after a tap, or after a minute of battle time.
class NewEnemyItemUI : public Component {
public:
    using OnHide = Delegate<bool, int>;  // whether to open the details; the enemy's id
    Ref<Image> enemyIcon;
    FIELDS(Component, enemyIcon)
    OPERATIONS(Component, OnClickBtn)
    void SetData(int enemyId, const OnHide& onHide);
    void OnClickBtn();

private:
    void Expire();
    void Hide(bool opensDetails);
    OnHide m_onHide;
    int m_enemyId = 0;
};
