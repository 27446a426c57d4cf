#pragma once
#include "design/goods/rune_item.h"
#include "ui/image.h"
#include "ui/text.h"

// A rune wherever runes are listed, or the empty place for one.
class RuneCellUI : public Component {
public:
    Ref<Node> rune, worn, fresh, chosen, forSale;
    FIELDS(Component, rune, worn, fresh, chosen, forSale)
    OPERATIONS(Component, Tap)

    int place = 0;
    Event<int> tapped;  // the place
    void Show(const RuneItem* item);
    void Tap() { tapped.Raise(place); }
    // Any picture of a rune: objects "Icon", "Rim" and perhaps "Level" below `stone`. None empties it.
    static void Draw(Node& stone, const RuneItem* item);
};
