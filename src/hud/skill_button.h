#pragma once
#include "engine/engine.h"
#include "ui/image.h"
#include "ui/text.h"
#include "ui/tween_clips.h"

class BaseHero;
class Button;

// The button of the skill that the player casts. The skill starts at once, or waits for a tap on its target. Then the
// button shows the cooldown, or how soon the next charge returns. A skill with several charges is selected again by
// itself until the charges are used up.
class SkillButton : public Component {
public:
    static inline Event<BaseHero*, float> OnSelected;  // the hero, and the range of the skill

    Ref<Image> myImage, cooldown;
    Ref<Text> stackLb, cooldownLb;
    Ref<Node> lockGo, selectedGo;
    Ref<TweenClips> flash;  // has the clip "ready"
    FIELDS(Component, myImage, cooldown, stackLb, cooldownLb, lockGo, selectedGo, flash)
    OPERATIONS(Component, OnPressed)

    void SetHero(BaseHero& hero);  // hidden until the hero has learnt the skill
    void OnPressed();
    bool IsSelected() const { return m_isSelected; }

protected:
    void OnUpdate() override;

private:
    void Select();
    void Deselect();
    void HandleOnUIStateChanged();
    void HandleOnTargetDone(const Vec3& point, bool isSuccess);
    void HandleSkillCast();
    void TryDeselect();
    void HandleDeath();
    void Reselect();
    void ShowCharges();
    void ShowIcon();
    Ref<BaseHero> m_hero;
    bool m_isSelected = false;  // waits for a target
    bool m_hasOrder = false;    // the target is chosen, and the hero is on the way there
    bool m_willReselect = false;
    bool m_wasReady = true, m_wasDead = false;  // in the previous frame
    int m_charges = 0, m_iconIndex = 0;         // as shown
};
