#include "close_when_in_front.h"

#include "popups.h"
#include "screen_stack.h"

static bool IsInFront(const Screen& screen) {
    auto seen = ScreenStack::Instance().Seen();
    std::erase_if(seen, [](const Ref<Screen>& one) { return one->isNotice; });
    return !seen.empty() && seen.back() == &screen;
}

static Routine Closing(Screen& screen) {
    co_await Until([&screen] { return IsInFront(screen) && !ScreenStack::Instance().IsBusy(); });
    if (screen.Ended().empty()) screen.Close();  // else it goes with a word
}

void CloseWhenInFront(Screen& screen) {
    if (IsInFront(screen)) screen.Close();
    else screen.Start(Closing(screen));
}

void SellOn(Screen& offer, const std::shared_ptr<const ShopItemData>& pack, std::function<void()> whenRead) {
    Purchases::Buy(pack, Purchases::IfBought(&offer, [&offer, whenRead = std::move(whenRead)](const Gifts& got) {
                       CloseWhenInFront(offer);
                       Popups::ShowGifts(got, whenRead);
                   }));
}
