#pragma once
#include "engine/engine.h"

class HealthBar;
class SceneText;

// A unit's health bar, on an object of its own at the bar's place. Most units show it only while wounded. Bosses always
// show it, wider and with their health as a number.
class HealthBarModule : public Component {
public:
    void Hide();
    void SetHp(float hp, float maxHp);  // also shows or hides the bar
    void SetBossHp(float hp, float maxHp);

protected:
    void OnCreate() override;

private:
    void SetBar(float hp, float maxHp);
    Ref<HealthBar> m_bar;
    Ref<SceneText> m_number;
};
