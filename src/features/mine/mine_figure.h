#pragma once
#include "ui/text.h"

// One figure of the mine: now, and after digging deeper.
class MineFigure : public Component {
public:
    Ref<Text> now, then;
    Ref<Node> next;  // hidden when that changes nothing
    FIELDS(Component, now, then, next)
    void Show(int today, int deeper, bool hasDeeper) {
        now->WritePlain(std::to_string(today));
        then->WritePlain(std::to_string(deeper));
        next->SetActive(hasDeeper && deeper != today);
    }
};
