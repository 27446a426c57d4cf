#pragma once
#include "engine/engine.h"
#include "skill_button_data.h"
#include "ui/clips.h"
#include "ui/image.h"
#include "ui/text.h"

class BaseHero;
class Button;

// The button of a hero's own skill. It casts at once, or waits for a tap that says where; then it counts down. A skill
// with several charges opens by itself until they are spent.
class SkillButton : public Component {
public:
    static inline Event<BaseHero*, float> OnSelected;  // the hero, and how far his skill reaches
    static inline Event<SkillButton*> OnButtonPressed;

    Ref<Image> myImage, cooldown;
    Ref<Text> stackLb, cooldownLb;
    Ref<Node> lockGo, selectedGo;
    Ref<Clips> flash;  // "ready": it can be used again
    FIELDS(Component, myImage, cooldown, stackLb, cooldownLb, lockGo, selectedGo, flash)
    OPERATIONS(Component, OnPressed)

    void SetData(BaseHero* hero, const SkillButtonData& data);
    void SetCanSkill(bool canSkill) { GetNode().SetActive(canSkill); }
    void SetImage(const std::string& picture);
    void OnPressed();
    void CompleteSkill();  // the hero has cast it
    void CancelSkill();    // the hero has got another order
    void UpdateDead(float seconds);
    void UpdateLock() { lockGo->SetActive(true); }
    void UpdateTimeCooldownRemain(float seconds, float part);
    float RemainingSeconds() const { return m_left; }
    bool CheckIsSelect() const { return m_isAvailable && m_isSelected; }

protected:
    void OnCreate() override { OnButtonPressed.Add<&SkillButton::HandleOnButtonPressed>(this); }
    void OnUpdate() override;

private:
    void Open();
    void Close();
    void HandleOnUIStateChanged();
    void HandleOnTargetDone(const Vec3& point, bool isSuccess);
    void HandleOnButtonPressed(SkillButton* button);
    void ShowCharges();
    void Wait(float seconds, float all);
    void IEIncrementStack();
    void CanUseAgain();
    Ref<BaseHero> m_hero;
    SkillButtonData m_data;
    bool m_isAvailable = true;
    bool m_isSelected = false;  // waits for a place
    bool m_hasClick = false;    // has one, and the hero is on his way
    bool m_opensAgain = false;
    float m_stack = 1;
    float m_left = 0, m_all = 0;  // seconds of the wait
    double m_refillBegan = 0;
};
