#include "sign_in_page_ui.h"

#include "features/daily/day_gift_ui.h"
#include "screens/cells.h"

REGISTER_COMPONENT(SignInPageUI)

void SignInPageUI::Show(const SignInDays& record, const Rows<GiftListData>& all, int64_t secondsLeft) {
    auto gifts = all;
    std::erase_if(gifts, [&](const auto& gift) { return !record.CanReach(gift->id, secondsLeft); });
    const auto cells = GetCells<DayGiftUI>(*days, *dayCell, gifts.size());
    bool isReady = false, isComing = false;
    for (size_t i = 0; i < cells.size(); ++i) {
        const int gift = gifts[i]->id;
        cells[i]->Show(int(i) + 1, gifts[i]->GetGifts(),
                       record.IsTaken(gift)   ? DayGiftUI::TAKEN
                       : record.CanTake(gift) ? DayGiftUI::READY
                                              : DayGiftUI::COMING);
        cells[i]->tapped.Set<&SignInPageUI::OnDayTapped>(this);
        isReady |= record.CanTake(gift), isComing |= !record.CanTake(gift) && !record.IsTaken(gift);
    }
    // The countdown is shown only while no gift is ready.
    untilNext->GetNode().Parent()->SetActive(isComing && !isReady);
    untilNext->StartCountdown(record.SecondsToNext(), "event/next_reward_in", "");
}
