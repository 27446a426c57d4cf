#pragma once
#include "ui/image.h"
#include "ui/text.h"

class HeroItem;

// A hero's icon in a list or a slot.
class HeroItemUI : public Component {
public:
    Ref<Image> img;
    Ref<Text> lbLevel;
    Ref<Node> content;  // hidden while the slot is empty
    Ref<Node> imgLock, isSelectedGo, imgBadge;
    FIELDS(Component, img, lbLevel, content, imgLock, isSelectedGo, imgBadge)
    OPERATIONS(Component, OnClickBtn)

    int id = -1;                                            // -1: empty
    Event<int> onSelect;                                    // with the id
    void SetData(HeroItem& item, bool isSelected = false);  // shows the hero's lock and badge, too
    void SetDataWithoutBadge(const HeroItem* item, bool isSelected = false, bool isLocked = false);  // null: empty
    void OnClickBtn();

    static int CountForBadge(HeroItem& item);  // free skill points, and skins that were never equipped
    static int CountNewSkins(HeroItem& item);  // 0 for a locked hero
};
