#pragma once
#include "ui/button.h"
#include "ui/text.h"

// An arrow and a short text beside a widget. A tap on the widget presses it as usual. A tap on the text presses the
// widget, too, unless `pressesTarget` is false, as for a purchase.
class TutorialHint : public Component {
public:
    Ref<Text> guideText;
    Ref<Node> arrow, bubble;
    bool pressesTarget = true;
    FIELDS(Component, guideText, arrow, bubble)
    OPERATIONS(Component, Finish, PressTarget)

    // Returns null if the target is not visible. With `rowEnd`, the text stands to the right of that widget, so that
    // the space above and below the target stays free. `onClosed` does not run if the hint closes because its widget
    // has disappeared.
    static TutorialHint* Open(Node* target, const std::string& key, std::function<void()> onClosed = {},
                              const char* rowEnd = nullptr);
    // Opens a hint on the world map, at most twice for each `countKey`, under which the count is saved. No DailyPopup
    // opens until the world map is opened again.
    static void OpenOnWorldMap(const char* target, const char* key, const char* countKey, const char* rowEnd = nullptr);
    void Finish();
    void PressTarget();
    void Dismiss();  // closes the hint without pressing the widget

protected:
    void OnUpdate() override { FollowTarget(); }

private:
    void FollowTarget();
    Ref<Node> m_target, m_rowEnd;
    std::function<void()> m_onClosed;
};
