#pragma once
#include "ui/button.h"
#include "ui/text.h"

// An arrow with a few words beside a widget. A tap on either closes it, and presses the widget unless that would cost
// something.
class TutorialOverlay : public Component {
public:
    Ref<Text> guideText;
    Ref<Node> arrow, bubble;
    bool isPressing = true;
    FIELDS(Component, guideText, arrow, bubble)
    OPERATIONS(Component, TurnOff)

    // None when the widget is not to be seen.
    static TutorialOverlay* TurnOn(Node* target, const std::string& key, std::function<void()> callback = {});
    void TurnOff();

protected:
    void OnUpdate() override { Follow(); }

private:
    void Follow();
    Ref<Node> m_target;
    std::function<void()> m_callback;
};
