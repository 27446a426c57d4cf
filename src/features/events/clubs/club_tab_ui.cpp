#include "club_tab_ui.h"

#include "player/days/daily.h"
#include "player/profile.h"
#include "ui/toggle.h"

REGISTER_COMPONENT(ClubTabUI)

ClubData& ClubTabUI::Club() const {
    if (isSupper) return Profile<SupperClub>();
    return Profile<BreakfastClub>();
}

void ClubTabUI::OnCreate() {
    GetNode().SetActive(Club().IsOpen());
    ShowNews();
    tabs->SetActive(Profile<BreakfastClub>().IsOpen() || Profile<SupperClub>().IsOpen());
    const bool isOnlyGift = Profile<Daily>().checkIn.IsTaken() && Club().CountWaiting() > 0;
    if (isOnlyGift) tabs->Get<ToggleGroup>()->Choose(GetNode().Get<Toggle>());
}
