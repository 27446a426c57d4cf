#pragma once
#include "design/goods/rune_item.h"
#include "ui/rect.h"
#include "ui/text.h"

// What several runes of one kind do together. Their set's gift is pale until there are enough.
class RuneSumUI : public Component {
public:
    Ref<Node> stone;
    Ref<Text> title, stats, set;
    Ref<Rect> setRect;
    FIELDS(Component, stone, title, stats, set, setRect)

    void Show(const RuneItem& rune, int count);
};
