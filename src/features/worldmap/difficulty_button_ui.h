#pragma once
#include "ui/image.h"

// The button of a difficulty. A locked button still reacts to taps: it tells how to unlock the difficulty.
class DifficultyButtonUI : public Component {
public:
    Ref<Node> lockGo;
    std::string selectedPicture, idlePicture;
    FIELDS(Component, lockGo, selectedPicture, idlePicture)
    void SetSelected(bool isSelected) { Get<Image>()->sprite = isSelected ? selectedPicture : idlePicture; }
    void SetLocked(bool isLocked) {
        lockGo->SetActive(isLocked);
        Get<Image>()->grey = isLocked;
    }
};
