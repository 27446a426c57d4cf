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
    const bool isOnlyGift = Profile<Daily>().checkIn.IsTaken() && Club().CountWaiting() > 0;
    if (isOnlyGift) tabs->Get<ToggleGroup>()->Choose(GetNode().Get<Toggle>());
}

void ClubTabUI::Refresh() {
    const bool isOpen = Club().IsOpen();
    GetNode().SetActive(isOpen);
    news->SetActive(Club().CountWaiting() > 0);
    tabs->SetActive(Profile<BreakfastClub>().IsOpen() || Profile<SupperClub>().IsOpen());
    if (!isOpen && GetNode().Get<Toggle>()->on) tabs->Get<ToggleGroup>()->Choose(0);  // it has ended before his eyes
}
