#pragma once
#include "ui/text.h"

// One figure of the mine: now, and after digging deeper.
class MineStatUI : public Component {
public:
    Ref<Text> current, upgraded;
    Ref<Node> upgradedGo;  // hidden when that changes nothing
    FIELDS(Component, current, upgraded, upgradedGo)
    void Show(int today, int deeper, bool hasDeeper) {
        current->SetPlainText(std::to_string(today));
        upgraded->SetPlainText(std::to_string(deeper));
        upgradedGo->SetActive(hasDeeper && deeper != today);
    }
};
