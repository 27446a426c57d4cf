#pragma once
#include "design/goods/rune_item.h"
#include "ui/image.h"
#include "ui/text.h"

// A cell in a list of runes, or an empty slot.
class RuneCellUI : public Component {
public:
    Ref<Node> runeIcon, equipped, newMark, chosen, forSale;
    FIELDS(Component, runeIcon, equipped, newMark, chosen, forSale)
    OPERATIONS(Component, Tap)

    int index = 0;
    Event<int> tapped;  // with the index
    void Show(const RuneItem* item);
    void Tap() { tapped.Raise(index); }
    // Fills any icon of a rune: a node with children "Icon", "Rim" and optionally "Level". Hides it if `item` is null.
    static void ShowRune(Node& icon, const RuneItem* item);
};
