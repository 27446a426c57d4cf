#pragma once
#include "screens/screen.h"
#include "ui/text.h"

// The steps that a TutorialPointerScene shows one after the other.
struct PointerSteps {
    struct Step {
        std::string target;       // path for TutorialTarget::Find; if empty, `position` is tapped
        Vec2 position;            // scene position in the battle
        std::string description;  // text key
        std::string panel;        // path of a panel to highlight, opened by the previous step
        RECORD_FIELDS(target, position, description, panel)
    };
    std::vector<Step> step;
    RECORD_FIELDS(step)
    static constexpr const char* scene = "TutorialPointScene";
};

// Darkens the screen except for one place, where a hand shows what to tap. Only a tap there counts, and it has its
// usual effect. The battle is paused meanwhile.
class TutorialPointerScene : public ScreenWithData<PointerSteps> {
public:
    Ref<Node> pointer, guide, bubbleText;  // the guide stands on the right, or mirrored on the left
    Ref<Text> guideText;
    FIELDS(Screen, pointer, guide, bubbleText, guideText)
    OPERATIONS(Screen, OnClickBtn)

    void OnOpenWith(const PointerSteps& steps) override;
    void OnClickBtn();

protected:
    void OnDisable() override { Ui::Get().highlighted = nullptr; }
    void OnUpdate() override { UpdatePointer(); }

private:
    void ShowStep();
    static void MoveCameraTo(Vec2 place);
    void UpdatePointer();
    void HighlightPanel(Node* panel, Vec2 pixel) const;
    PointerSteps m_steps;
    size_t m_stepIndex = 0;
};
