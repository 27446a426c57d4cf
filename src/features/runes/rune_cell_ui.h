#pragma once
#include "design/goods/rune_item.h"
#include "ui/image.h"
#include "ui/text.h"

// A rune wherever runes are listed, or the empty place for one.
class RuneCellUI : public Component {
public:
    Ref<Node> rune, level, worn, fresh, chosen, forSale;
    Ref<Image> icon, rim;
    Ref<Text> number;
    FIELDS(Component, rune, level, worn, fresh, chosen, forSale, icon, rim, number)
    OPERATIONS(Component, Tap)

    int place = 0;
    Event<int> Tapped;  // the place
    void Show(const Data::RuneItem* item);
    void Tap() { Tapped.Raise(place); }
    // Any picture of a rune: objects "Icon" and "Rim" below `stone`. None empties it.
    static void Draw(Node& stone, const Data::RuneItem* item);
};
