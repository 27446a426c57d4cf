#pragma once
#include "design/goods/rune_item.h"
#include "ui/rect.h"
#include "ui/text.h"

// What several runes of one kind do together. Their set's gift is pale until there are enough.
class RuneSummaryUI : public Component {
public:
    Ref<Node> runeIcon;
    Ref<Text> title, stats, setText;
    Ref<Rect> setRect;
    FIELDS(Component, runeIcon, title, stats, setText, setRect)

    void Show(const RuneItem& rune, int count);
};
