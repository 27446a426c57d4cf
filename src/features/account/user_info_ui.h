#pragma once
#include "screens/screen_part.h"
#include "ui/image.h"
#include "ui/text.h"

// The player's card at the edge of the world map: name and flag, or a backup icon if the country has no flag.
class UserInfoUI : public Component, public ScreenPart {
public:
    Ref<Text> nameLb;
    Ref<Image> countryImg;
    FIELDS(Component, nameLb, countryImg)
    void Refresh() override;
    static void ShowName(Text& label);  // also for other screens; "Guest" if the player has no name
};
