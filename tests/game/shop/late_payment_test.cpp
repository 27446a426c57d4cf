#include "paying_store.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

namespace {
struct SlowStore : PayingStore {
    void Buy(const std::string& given, const std::string&, const std::string&) override { order = given; }
    static inline std::string order;
};
}  // namespace

TEST_F(PayingPlayer, GoesOnReadingWhenTheOfferBelowIsPaidLate) {
    Store::current = std::make_unique<SlowStore>();
    ScreenStack::Instance().PopUp("FirstIAPScene");
    ASSERT_EQ(Play("wait FirstIAPScene\nrun 0.5\ntap FirstIAPScene/Buy\nrun 0.5\n"), "");
    Popups::Explain("Details");
    ASSERT_EQ(Play("wait NotifyRequireLargePopupScene\nrun 0.5\n"), "");
    Store::answered.RaiseGuarded(SlowStore::order, true);
    EXPECT_EQ(Play("wait RewardGiftPopupScene\nrun 0.5\nback\ngone RewardGiftPopupScene 5\nrun 0.5\n"
                   "wait NotifyRequireLargePopupScene\nback\ngone NotifyRequireLargePopupScene 5\n"
                   "gone FirstIAPScene 5\n"),
              "");
}
