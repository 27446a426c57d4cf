#pragma once
#include "ui/image.h"
#include "ui/text.h"

// The player's name card at the edge of the world map: his name and the flag of his country, or a sign of where it
// leads.
class UserInfoUI : public Component {
public:
    Ref<Text> nameLb;
    Ref<Image> countryImg;
    FIELDS(Component, nameLb, countryImg)

protected:
    void OnCreate() override;
    void OnEnable() override { Refresh(); }

private:
    void Refresh();
};
