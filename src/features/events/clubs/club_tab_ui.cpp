#include "club_tab_ui.h"

#include "player/days/daily_state.h"
#include "player/profile.h"
#include "ui/toggle.h"

REGISTER_COMPONENT(ClubTabUI)

ClubData& ClubTabUI::Club() const {
    if (isSupper) return Profile<SupperClub>();
    return Profile<BreakfastClub>();
}

void ClubTabUI::OnCreate() {
    const bool isOnlyClubGiftLeft = Profile<DailyState>().checkIn.IsTakenToday() && Club().CountUnclaimed() > 0;
    if (isOnlyClubGiftLeft) tabs->Get<ToggleGroup>()->Select(GetNode().Get<Toggle>());
}

void ClubTabUI::Refresh() {
    const bool isOpen = Club().IsOpen();
    GetNode().SetActive(isOpen);
    badge->SetActive(Club().CountUnclaimed() > 0);
    if (isOpen) clock->StartCountdown(Club().SecondsLeft(), TimeRemainFormatType::SHORT);
    tabs->SetActive(Profile<BreakfastClub>().IsOpen() || Profile<SupperClub>().IsOpen());
    if (!isOpen && GetNode().Get<Toggle>()->isOn)
        tabs->Get<ToggleGroup>()->Select(0);  // the club has ended while its tab was open
}
