#include "club_tab_ui.h"

#include "player/profile.h"

REGISTER_COMPONENT(ClubTabUI)

ClubData& ClubTabUI::Club() const {
    if (isSupper) return Profile<SupperClub>();
    return Profile<BreakfastClub>();
}

void ClubTabUI::OnCreate() {
    GetNode().SetActive(Club().IsOpen());
    ShowNews();
    tabs->SetActive(Profile<BreakfastClub>().IsOpen() || Profile<SupperClub>().IsOpen());
}
