#pragma once
#include "engine/engine.h"
#include "ui/image.h"
#include "ui/text.h"
#include "ui/tween_clips.h"

class BaseHero;
class Button;

// The button of the skill that the player casts. It works at once, or waits for a tap that says where; then it counts
// down. A skill with several charges opens by itself until they are spent.
class SkillButton : public Component {
public:
    static inline Event<BaseHero*, float> OnSelected;  // the hero, and how far away he can cast it

    Ref<Image> myImage, cooldown;
    Ref<Text> stackLb, cooldownLb;
    Ref<Node> lockGo, selectedGo;
    Ref<TweenClips> flash;  // "ready": it can be used again
    FIELDS(Component, myImage, cooldown, stackLb, cooldownLb, lockGo, selectedGo, flash)
    OPERATIONS(Component, OnPressed)

    void SetHero(BaseHero& hero);  // hidden until he has learnt it
    void OnPressed();
    bool IsSelected() const { return m_isSelected; }

protected:
    void OnUpdate() override;

private:
    void Open();
    void Close();
    void HandleOnUIStateChanged();
    void HandleOnTargetDone(const Vec3& point, bool isSuccess);
    void HandleSkillCast();
    void TryDeselect();
    void HandleDeath();
    void Reopen();
    void ShowCharges();
    void ShowIcon();
    Ref<BaseHero> m_hero;
    bool m_isSelected = false;  // waits for a place
    bool m_hasOrder = false;    // has one, and the hero is on his way
    bool m_reopens = false;
    bool m_wasReady = true, m_wasDead = false;  // in the frame before
    int m_charges = 0, m_iconIndex = 0;         // as shown
};
