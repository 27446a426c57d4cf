#pragma once
#include "ui/text.h"

// One stat of the crystal mine, now and after the next upgrade.
class MineStatUI : public Component {
public:
    Ref<Text> current, upgraded;
    Ref<Node> upgradedGo;  // hidden if the upgrade does not change the stat
    FIELDS(Component, current, upgraded, upgradedGo)
    void Show(int now, int next, bool hasNext) {
        current->SetPlainText(std::to_string(now));
        upgraded->SetPlainText(std::to_string(next));
        upgradedGo->SetActive(hasNext && next != now);
    }
};
