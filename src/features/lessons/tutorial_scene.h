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
class TutorialScene : public ScreenOf<PointerSteps> {
public:
    Ref<Node> pointer, guide, bubbleWords;  // the guide stands at the right, or mirrored at the left
    Ref<Text> guideText;
    FIELDS(Screen, pointer, guide, bubbleWords, guideText)
    OPERATIONS(Screen, OnClickBtn)

    void OnSet(const PointerSteps& steps) override;
    void OnClickBtn();

protected:
    void OnDisable() override { Ui::Get().lifted = nullptr; }
    void OnUpdate() override { Follow(); }

private:
    void ShowStep();
    static void ShowPlace(Vec2 place);
    void Follow();
    void Light(Node* panel, Vec2 pixel) const;
    PointerSteps m_data;
    size_t m_count = 0;
};
