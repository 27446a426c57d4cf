#include "sign_in_page_ui.h"

#include "features/daily/day_gift_ui.h"
#include "screens/cells.h"

REGISTER_COMPONENT(SignInPageUI)

void SignInPageUI::Show(const SignInDays& record, const Rows<GiftItemLocalData>& gifts) {
    const auto cells = Cells<DayGiftUI>(*days, *dayCell, gifts.size());
    for (size_t i = 0; i < cells.size(); ++i) {
        const int gift = gifts[i]->id;
        cells[i]->Show(int(i) + 1, gifts[i]->GetGifts(),
                       record.IsTaken(gift)   ? DayGiftUI::TAKEN
                       : record.CanTake(gift) ? DayGiftUI::READY
                                              : DayGiftUI::COMING);
        cells[i]->wanted.Set<&SignInPageUI::Want>(this);
    }
    // After the event no day begins any more: a clock at zero would ask for it again at once.
    const int64_t left = record.SecondsToNext();
    if (left > 0) untilNext->SetTimeRemain(left, "event/next_reward_in", "");
}
