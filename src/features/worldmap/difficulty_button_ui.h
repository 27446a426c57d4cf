#pragma once
#include "ui/image.h"

// One of the difficulties. Who touches a locked one reads what it takes, so it stays a button.
class DifficultyButtonUI : public Component {
public:
    Ref<Node> lockGo;
    std::string selectedPicture, idlePicture;  // its pictures
    FIELDS(Component, lockGo, selectedPicture, idlePicture)
    void SetSelected(bool isSelected) { Get<Image>()->sprite = isSelected ? selectedPicture : idlePicture; }
    void SetLocked(bool isLocked) {
        lockGo->SetActive(isLocked);
        Get<Image>()->grey = isLocked;
    }
};
