#pragma once
#include "ui/button.h"
#include "ui/text.h"

// An arrow with a few words beside a widget. A tap on the widget presses it as ever; one on the words does the same,
// unless that would cost something.
class TutorialHint : public Component {
public:
    Ref<Text> guideText;
    Ref<Node> arrow, bubble;
    bool pressesTarget = true;
    FIELDS(Component, guideText, arrow, bubble)
    OPERATIONS(Component, Finish, PressTarget)

    // None when the widget is not to be seen. Words behind the `last` of a row leave free what is above and below it.
    static TutorialHint* Open(Node* target, const std::string& key, std::function<void()> callback = {},
                              const char* rowEnd = nullptr);
    // On the world map, where no invitation opens for the rest of the visit. Whoever goes his own way is told once more
    // and then left in peace; `told` keeps count.
    static void OpenOnWorldMap(const char* target, const char* key, const char* countKey, const char* rowEnd = nullptr);
    void Finish();
    void PressTarget();
    void Dismiss();  // ends without a press on the widget

protected:
    void OnUpdate() override { FollowTarget(); }

private:
    void FollowTarget();
    Ref<Node> m_target, m_rowEnd;
    std::function<void()> m_callback;
};
