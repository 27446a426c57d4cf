#pragma once
#include "ui/text.h"

// One figure of the mine: now, and after digging deeper.
class MineStatUI : public Component {
public:
    Ref<Text> current, upgraded;
    Ref<Node> upgradedGo;  // hidden when that changes nothing
    FIELDS(Component, current, upgraded, upgradedGo)
    void Show(int now, int next, bool hasNext) {
        current->SetPlainText(std::to_string(now));
        upgraded->SetPlainText(std::to_string(next));
        upgradedGo->SetActive(hasNext && next != now);
    }
};
