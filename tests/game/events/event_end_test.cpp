#include "calendar_year.h"

#include "ui/button.h"

// When an event ends, its open screens close with a notice. A player who is paying then still gets the purchase.
class EventEnd : public CalendarYear {
protected:
    struct SilentStore : PaymentService {
        std::vector<std::string> orders, finishedOrders;
        void Buy(const std::string& order, const std::string&, const std::string&) override { orders.push_back(order); }
        void ReportPaidOrders() override {}
        void FinishOrder(const std::string& order) override { finishedOrders.push_back(order); }
    };
    void OpenExplanations(const std::string& scene) {
        for (const Ref<Button>& explain : FindButtons(scene, {"Explain"}))
            if (CanPress(explain)) explain->Click();
        game.RunFrame(0.5f);
    }
    // Presses the buttons that sell something until one starts a payment.
    static void StartPurchase(Program& game, const std::string& scene, const SilentStore& store) {
        for (const Ref<Button>& buy : FindButtons(scene, {"Buy"})) {
            if (!buy || !buy->interactable || !store.orders.empty()) continue;
            buy->Click();
            for (int i = 0; i < 8; ++i) game.RunFrame(0.25f);
        }
    }
    // Closes the screens above this one, then waits until it closes by itself.
    bool ClosesItself(const std::string& scene) {
        ScreenStack& scenes = ScreenStack::Instance();
        for (int i = 0; i < 40 && scenes.IsScreenOpen(scene); ++i) {
            for (int frame = 0; frame < 4; ++frame) game.RunFrame(0.25f);
            Screen* front = scenes.Front();
            if (!scenes.IsBusy() && front && !front->isNotice && front->GetNode().name != scene) scenes.Close();
        }
        return !scenes.IsScreenOpen(scene);
    }
};

TEST_F(EventEnd, ClosesOpenScreensAndDeliversPaidGoods) {
    std::set<std::string> names, paid;
    for (const Event& event : events) {
        if (event.begin < Day(std::chrono::year(2027) / 1 / 1) || !names.insert(event.name).second) continue;
        for (const bool isPaying : {false, true}) {
            SCOPED_TRACE(event.name +
                         (isPaying ? ", while the player is paying" : ", while the player reads the rules"));
            PaymentService::current = std::make_unique<SilentStore>();
            auto& store = static_cast<SilentStore&>(*PaymentService::current);
            VisitMap(event.end - std::chrono::days(1), {event});
            for (const EventScreen& place : EventScreens()) {
                Open(place);
                if (isPaying) StartPurchase(game, place.scene, store);
                else OpenExplanations(place.scene);
                SetTime(event.end, std::chrono::seconds(5));
                const std::vector<std::string> orders = store.orders;
                for (const std::string& order : orders) PaymentService::orderAnswered.RaiseGuarded(order, true);
                EXPECT_TRUE(ClosesItself(place.scene)) << place.scene;
                EXPECT_EQ(store.finishedOrders, orders);
                if (!orders.empty()) paid.insert(event.name);
            }
            EXPECT_EQ(errors, std::vector<std::string>());
            errors.clear();
        }
    }
    EXPECT_GT(paid.size(), 8u);
}
