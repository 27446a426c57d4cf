#pragma once
#include "screens/screen.h"
#include "ui/text.h"

// What a hand shows, one thing after the other.
struct PointerSteps {
    struct Step {
        std::string target;       // see TutorialTarget; none: `position` is tapped
        Vec2 position;            // in the battle
        std::string description;  // a text's key
        std::string panel;        // that the last tap has opened, to be read now
        RECORD_FIELDS(target, position, description, panel)
    };
    std::vector<Step> step;
    RECORD_FIELDS(step)
    static constexpr const char* scene = "TutorialPointScene";
};

// All is dark but one place, where a hand shows what to do. Only a tap there counts, and it does what it would do
// without the lesson. The battle waits meanwhile.
class TutorialPointerScene : public ScreenWithData<PointerSteps> {
public:
    Ref<Node> pointer, guide, bubbleText;  // the guide stands at the right, or mirrored at the left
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
