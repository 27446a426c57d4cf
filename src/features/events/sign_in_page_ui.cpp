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
        const DayGiftUI::State state = DayGiftUI::StateOf(record.IsTaken(gift), record.CanTake(gift));
        cells[i]->Show(int(i) + 1, gifts[i]->GetGifts(), state);
        cells[i]->tapped.Set<&SignInPageUI::OnDayTapped>(this);
        isReady |= state == DayGiftUI::READY;
        isComing |= state == DayGiftUI::COMING;
    }
    // The countdown is shown only while no gift is ready.
    untilNext->GetNode().Parent()->SetActive(isComing && !isReady);
    untilNext->StartCountdown(record.SecondsToNext(), "event/next_reward_in", "");
}
