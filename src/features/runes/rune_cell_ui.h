#pragma once
#include "design/goods/rune_item.h"
#include "ui/image.h"
#include "ui/text.h"

// A rune wherever runes are listed, or the empty place for one.
class RuneCellUI : public Component {
public:
    Ref<Node> runeIcon, equipped, newMark, chosen, forSale;
    FIELDS(Component, runeIcon, equipped, newMark, chosen, forSale)
    OPERATIONS(Component, Tap)

    int index = 0;
    Event<int> tapped;  // the place
    void Show(const RuneItem* item);
    void Tap() { tapped.Raise(index); }
    // Any picture of a rune: objects "Icon", "Rim" and perhaps "Level" below `stone`. None empties it.
    static void ShowRune(Node& icon, const RuneItem* item);
};
