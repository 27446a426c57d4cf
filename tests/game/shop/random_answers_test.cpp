// Causes random events while the game asks a question. A yes must then do what the question said, or nothing at all.
#include "../all_screens.h"
#include "../looks/sample_player.h"
#include "../random_seeds.h"
#include "../touch_simulator.h"
#include "base/online/backup_client.h"
#include "base/random.h"
#include "base/start_step.h"
#include "features/quests/quest_set.h"
#include "goods.h"
#include "player/rewards.h"
#include "player/shop/purchases.h"
#include "screens/screen_stack.h"
#include "ui/button.h"

#include <random>

namespace {

class RandomAnswers : public ShopPurchases {
protected:
    RandomAnswers() : m_now(GameClock::Instance().Now()) {
        SetDrawingEnabled(program.renderer, false);
        program.ui.Resize(1280, 720);
        StartStep::RunAll();
        BackupClient::SetInstance(std::make_unique<FileBackupClient>(""));  // counts as online
        EnrichPlayer();
        AnnounceAllEvents();
        m_initialGame = GameSnapshot::Capture();
    }
    ~RandomAnswers() override { BackupClient::SetInstance(nullptr), GameClock::Reset(); }

    // Returns the button that confirms a question or a choice, or null.
    static Button* FindYesButton() {
        const Screen* front = ScreenStack::Instance().Front();
        const bool isAsking = front && (front->GetNode().Find("Question") || front->GetNode().Find("Thing_0"));
        for (const char* name : {"Ok", "TakeRight", "Take", "Buy"})
            if (const Node* yes = isAsking ? front->GetNode().Find(name) : nullptr; yes && yes->IsActive())
                return yes->Get<Button>();
        return nullptr;
    }
    // Presses random buttons until the game asks a question. Returns the way there, or nothing if no question came.
    std::vector<std::string> FindQuestion(std::mt19937& random) {
        static const std::vector<std::string> screens = AllScreens();
        std::vector<std::string> steps{screens[random() % screens.size()]};
        ResetAndOpen(steps[0]);
        for (int i = 0; i < 6 && !FindYesButton(); ++i) {
            std::vector<std::string> buttons;
            for (const Button* button : TouchableWidgets<Button>())
                if (button->interactable) buttons.push_back(WidgetPath(button->GetNode()));
            if (buttons.empty()) break;
            steps.push_back(buttons[random() % buttons.size()]);
            Press(steps.back());
        }
        return FindYesButton() && steps.size() > 1 ? steps : std::vector<std::string>();
    }
    // Returns how a yes changes the player's balances, or nothing if the question has closed before.
    std::optional<Balances> ChangeByAnswer(const std::vector<std::string>& steps,
                                           const std::function<void()>& causeEvent) {
        ResetAndOpen(steps[0]);
        for (size_t i = 1; i < steps.size(); ++i) Press(steps[i]);
        if (!FindYesButton()) return {};
        for (const char* thing : {"Thing_0", "Thing_1"})
            if (const Node* one = ScreenStack::Instance().Front()->GetNode().Find(thing)) one->Get<Button>()->Click();
        causeEvent();
        Run(1.5f);
        if (!FindYesButton()) return {};
        Random::Seed(7);
        const Balances before = CurrentBalances();
        if (FindYesButton()->interactable) FindYesButton()->Click();
        Run(1.5f);
        Balances change = CurrentBalances();
        for (const auto& [thing, count] : before) change[thing] -= count;
        return change;
    }

    // Returns a description of the event.
    std::string CauseRandomEvent(unsigned seed) {
        std::mt19937 random(seed);
        switch (random() % 8) {
            case 0:
                GameClock::Reset(), GameClock::Instance().SetServerTime(m_now + std::chrono::days(1), true);
                return "midnight";
            case 1:
                Profile<Money>().SetGems(float(random() % 60)), Profile<Money>().SaveSoon();
                return "gems are gone";
            case 2:
                EventSchedule::ReplaceWith("[]");
                return "all events are over";
            case 3: {
                const auto lacking = Profile<Progress>().GetHeroesForSale();
                const int hero = lacking[random() % lacking.size()]->id;
                Rewards::Give(BaseItem(hero, 1, int(ItemType::Hero)), true, "test");
                return "a hero joins: " + std::to_string(hero);
            }
            case 4: {
                const auto& quests = QuestSet::All()[random() % QuestSet::All().size()]->Quests();
                for (const auto& quest : quests) quest->SetCount(int(random() % unsigned(quest->RequiredCount() + 1)));
                return "quests are done";
            }
            default: {
                const auto all = AllGoods();
                for (auto row = all[random() % all.size()];; row = all[random() % all.size()]) {
                    if (!row->IsSoldForMoney() || !Purchases::CanBuy(*row)) continue;
                    Purchases::Buy(row, [](bool, const Gifts&) {});
                    return "a payment arrives: " + row->productID;
                }
            }
        }
    }

    void Run(float seconds) {
        for (float run = 0; run < seconds; run += 0.05f) program.RunFrame(0.05f);
    }
    void ResetAndOpen(const std::string& screen) {
        ScreenStack& screens = ScreenStack::Instance();
        screens.OpenMain("MainMenu");
        Run(1);
        GameClock::Reset(), GameClock::Instance().SetServerTime(m_now, true);
        m_initialGame.Restore();
        AnnounceAllEvents();
        Random::Seed(16);
        screens.OpenMain("WorldMap");
        if (screen != "WorldMap" && screen != "MainMenu") screens.AddScreen(SampleTarget(screen));
        Run(2);
        for (int i = 0; i < 5 && screens.Front() && screens.Front()->GetNode().name != screen; ++i)
            screens.Close(true), Run(0.5f);
    }
    void Press(const std::string& path) {
        const std::vector<Button*> all = TouchableWidgets<Button>();
        const auto button = std::ranges::find(all, path, [](const Button* one) { return WidgetPath(one->GetNode()); });
        if (button != all.end()) (*button)->Click();
        Run(1);
    }

    DateTime m_now;
    GameSnapshot m_initialGame;
};

}  // namespace

TEST_F(RandomAnswers, DoExactlyWhatWasAsked) {
    RunRandomSeeds(4, [this](unsigned seed) {
        std::mt19937 random(seed);
        std::vector<std::string> steps;
        for (int i = 0; i < 60 && steps.empty(); ++i) steps = FindQuestion(random);
        std::string name;
        for (const std::string& step : steps) name += "\n" + step;
        const auto asked = steps.empty() ? std::nullopt : ChangeByAnswer(steps, [] {});
        for (int i = 0; asked && i < 8; ++i) {
            std::string what;
            const auto got =
                ChangeByAnswer(steps, [&, eventSeed = unsigned(random())] { what = CauseRandomEvent(eventSeed); });
            const bool isNothing = got && std::ranges::all_of(*got, [](const auto& one) { return one.second == 0; });
            EXPECT_TRUE(!got || isNothing || *got == *asked) << name << "\n" << what;
        }
    });
}
