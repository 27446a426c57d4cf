#pragma once
#include "engine/engine.h"

class HealthBar;
class SceneText;

// The bar over a unit, on an object of its own where it shall be. Small ones are seen only while somebody is wounded;
// that of a boss always, wider and with its number.
class HealthBarModule : public Component {
public:
    void Show();
    void Hide();
    void SetMinionHp(float hp, float maxHp);  // shows and hides it, too
    void SetBossHp(float hp, float maxHp);

protected:
    void OnCreate() override;

private:
    void Set(float hp, float maxHp);
    Ref<HealthBar> m_bar;
    Ref<SceneText> m_number;
};
