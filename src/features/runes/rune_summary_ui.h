#pragma once
#include "design/goods/rune_item.h"
#include "ui/rect.h"
#include "ui/text.h"

// The combined effect of several runes of one kind. Their set bonus is faded until the set is complete.
class RuneSummaryUI : public Component {
public:
    Ref<Node> runeIcon;
    Ref<Text> title, stats, setText;
    Ref<Rect> setRect;
    FIELDS(Component, runeIcon, title, stats, setText, setRect)

    void Show(const RuneItem& rune, int count);
};
