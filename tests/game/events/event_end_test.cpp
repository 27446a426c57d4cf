#include "calendar_year.h"

#include "ui/button.h"

// Whatever an event shows when it ends, it goes with a word; who was paying gets what he has paid for.
class EventEnd : public CalendarYear {
protected:
    struct SlowStore : Store {
        std::vector<std::string> orders, arrived;
        void Buy(const std::string& order, const std::string&, const std::string&) override { orders.push_back(order); }
        void TellPaid() override {}
        void Finish(const std::string& order) override { arrived.push_back(order); }
    };
    void ShowPopup(const std::string& scene) {
        for (const Ref<Button>& explain : ButtonsOf(scene, {"Explain"}))
            if (CanPress(explain)) explain->Click();
        game.Frame(0.5f);
    }
    // Presses what is for sale until something is to be paid.
    static void BeginToPay(Program& game, const std::string& scene, const SlowStore& store) {
        for (const Ref<Button>& buy : ButtonsOf(scene, {"Buy"})) {
            if (!buy || !buy->interactable || !store.orders.empty()) continue;
            buy->Click();
            for (int i = 0; i < 8; ++i) game.Frame(0.25f);
        }
    }
    // Closes what lies above it; then it goes by itself.
    bool Goes(const std::string& scene) {
        ScreenStack& scenes = ScreenStack::Instance();
        for (int i = 0; i < 40 && scenes.IsSceneInAnyStack(scene); ++i) {
            for (int frame = 0; frame < 4; ++frame) game.Frame(0.25f);
            Screen* front = scenes.Front();
            if (!scenes.IsBusy() && front && !front->isNotice && front->GetNode().name != scene) scenes.Close();
        }
        return !scenes.IsSceneInAnyStack(scene);
    }
};

TEST_F(EventEnd, ClosesWhateverIsOpenAndBringsWhatWasPaidFor) {
    std::set<std::string> names, paid;
    for (const Event& event : events) {
        if (event.begin < Day(std::chrono::year(2027) / 1 / 1) || !names.insert(event.name).second) continue;
        for (const bool isPaying : {false, true}) {
            SCOPED_TRACE(event.name + (isPaying ? ", while he is paying" : ", while he reads its rules"));
            Store::current = std::make_unique<SlowStore>();
            auto& store = static_cast<SlowStore&>(*Store::current);
            ComeOn(event.end - std::chrono::days(1), {event});
            for (const Place& place : Live()) {
                Open(place);
                if (isPaying) BeginToPay(game, place.scene, store);
                else ShowPopup(place.scene);
                SetTime(event.end, std::chrono::seconds(5));
                const std::vector<std::string> orders = store.orders;
                for (const std::string& order : orders) Store::answered.RaiseGuarded(order, true);
                EXPECT_TRUE(Goes(place.scene)) << place.scene;
                EXPECT_EQ(store.arrived, orders);
                if (!orders.empty()) paid.insert(event.name);
            }
            EXPECT_EQ(errors, std::vector<std::string>());
            errors.clear();
        }
    }
    EXPECT_GT(paid.size(), 8u);
}
