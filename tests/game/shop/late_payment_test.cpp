#include "base/start_step.h"
#include "patient_store.h"
#include "paying_store.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

TEST_F(PayingPlayer, GoesOnReadingWhenTheOfferBelowIsPaidLate) {
    auto& store = static_cast<PatientStore&>(*(Store::current = std::make_unique<PatientStore>()));
    ScreenStack::Instance().PopUp("FirstIAPScene");
    ASSERT_EQ(Play("wait FirstIAPScene\nrun 0.5\ntap FirstIAPScene/Buy\nrun 0.5\n"), "");
    Popups::Explain("Details");
    ASSERT_EQ(Play("wait NotifyRequireLargePopupScene\nrun 0.5\n"), "");
    store.Pay(store.orders.at(0));
    EXPECT_EQ(Play("wait RewardGiftPopupScene\nrun 0.5\nback\ngone RewardGiftPopupScene 5\nrun 0.5\n"
                   "wait NotifyRequireLargePopupScene\nback\ngone NotifyRequireLargePopupScene 5\n"
                   "gone FirstIAPScene 5\n"),
              "");
}

// Another language reads all that is stored anew.
TEST_F(PayingPlayer, PaysOnceAlsoWhenHeChoosesAnotherLanguageMeanwhile) {
    auto& store = static_cast<PatientStore&>(*(Store::current = std::make_unique<PatientStore>()));
    ScreenStack::Instance().PopUp("FirstIAPScene");
    ASSERT_EQ(Play("wait FirstIAPScene\nrun 0.5\ntap FirstIAPScene/Buy\nrun 0.5\n"), "");
    StartStep::RunAll();
    ASSERT_EQ(Play("run 0.5\ntap FirstIAPScene/Buy\nrun 0.5\n"), "");
    EXPECT_EQ(store.orders.size(), 1);
}
