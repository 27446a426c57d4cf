#pragma once
#include "ui/image.h"
#include "ui/text.h"

class HeroItem;

// The small picture of a hero in a list. Whoever lists them listens to onSelect.
class HeroItemUI : public Component {
public:
    Ref<Image> img;
    Ref<Text> lbLevel;
    Ref<Node> content;  // all that shows somebody; off while the place is empty
    Ref<Node> imgLock, isSelectedGo, imgBadge;
    FIELDS(Component, img, lbLevel, content, imgLock, isSelectedGo, imgBadge)
    OPERATIONS(Component, OnClickBtn)

    int id = -1;                                                                               // -1: nobody
    Event<int> onSelect;                                                                       // he was tapped
    void SetData(HeroItem& item, bool isSelected = false);                                     // as the player has him
    void SetSelectData(const HeroItem* item, bool isSelected = false, bool isLocked = false);  // in a choice; or nobody
    void OnClickBtn();

    static int CountForBadge(HeroItem& item);  // skill points to spend and skins that he has never worn
    static int CountNewSkins(HeroItem& item);  // none for a hero who cannot put them on yet
};
