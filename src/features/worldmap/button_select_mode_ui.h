#pragma once
#include "ui/image.h"

// One of the difficulties. Who touches a locked one reads what it takes, so it stays a button.
class ButtonSelectModeUI : public Component {
public:
    Ref<Node> lockGo;
    std::string selected, idle;  // its pictures
    FIELDS(Component, lockGo, selected, idle)
    void Select(bool isSelected) { Get<Image>()->sprite = isSelected ? selected : idle; }
    void Lock(bool isLocked) {
        lockGo->SetActive(isLocked);
        Get<Image>()->grey = isLocked;
    }
};
