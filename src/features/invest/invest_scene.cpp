#include "invest_scene.h"

#include "design/texts/phrases.h"
#include "invest.h"
#include "screens/cells.h"
#include "screens/server_time.h"

REGISTER_COMPONENT(InvestScene)

void InvestScene::Refresh() {
    const auto presents = Invest::DailyGifts();
    const int taken = Invest::DaysTaken();
    details->SetText(Phrases::GetText("worldmap/invest_allday_details", {int(presents.size())}));
    nextDay->GetNode().SetActive(!Invest::CanBuy() && !Invest::CanClaim());
    nextGiftDay->SetText(Phrases::GetDay(taken + 1));
    nextGift->SetData(presents.empty() ? nullptr : presents[size_t(taken)].Clone());
    const auto cells = GetCells<DayGiftUI>(*days, *dayCell, presents.size());
    for (int i = 0; i < int(cells.size()); ++i) {
        cells[size_t(i)]->Show(i + 1, presents[size_t(i)],
                               i < taken                          ? DayGiftUI::TAKEN
                               : i == taken && Invest::CanClaim() ? DayGiftUI::READY
                                                                  : DayGiftUI::COMING);
        cells[size_t(i)]->tapped.Set<&InvestScene::Take>(this);
    }
}

void InvestScene::Take(int) { RunWithServerTime(Invest::Claim); }

// Scrolls to the next gift, and keeps the row above it visible.
void InvestScene::OnShow() {
    constexpr int kDaysInARow = 5;
    view->ScrollToChild(Invest::DaysTaken() - kDaysInARow, 0);
}
