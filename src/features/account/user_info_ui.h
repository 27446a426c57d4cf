#pragma once
#include "screens/screen_part.h"
#include "ui/image.h"
#include "ui/text.h"

// The player's name card at the edge of the world map: his name and the flag of his country, or a sign of where it
// leads.
class UserInfoUI : public Component, public ScreenPart {
public:
    Ref<Text> nameLb;
    Ref<Image> countryImg;
    FIELDS(Component, nameLb, countryImg)
    void Refresh() override;
};
