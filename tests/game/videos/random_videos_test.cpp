// A video anywhere in the game must bring as much when it comes slowly as when it comes at once.
#include "../all_screens.h"
#include "../looks/sample_player.h"
#include "../random_seeds.h"
#include "../shop/goods.h"
#include "../touch_simulator.h"
#include "base/online/backup_client.h"
#include "base/random.h"
#include "base/start_step.h"
#include "manual_videos.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"
#include "ui/button.h"

#include <iostream>
#include <random>

namespace {

// Buttons where two slow videos may each bring a reward of its own. After a quick first video, the second reward has
// another button.
constexpr std::pair<std::string_view, std::string_view> kExtraRewards[]{
    {"SelectHeroScene/Panel/Last/Video", "a thing for the battle, which begins then"},
    {"Watch_0", "the gift of the next step, which has a button of its own"},
    {"Watch_1", "the same"},
    {"Answers/Hurry", "the mine's next step, which can only be hurried when it has begun"}};

// Refuses all payments, since goods that were bought on the way would count as gifts of the video.
struct DecliningStore : InstantStore {
    void Buy(const std::string& order, const std::string&, const std::string&) override {
        orderAnswered.RaiseGuarded(order, false);
    }
};

class RandomVideos : public ShopPurchases {
protected:
    RandomVideos() {
        SetDrawingEnabled(program.renderer, false);
        program.ui.Resize(1280, 720);
        StartStep::RunAll();
        AdService::current = std::make_unique<ManualVideos>();
        PaymentService::current = std::make_unique<DecliningStore>();
        BackupClient::SetInstance(std::make_unique<FileBackupClient>(""));  // counts as online
        EnrichPlayer();
        AnnounceAllEvents();
        m_initialGame = GameSnapshot::Capture();
    }
    ~RandomVideos() override {
        AdService::current.reset();
        BackupClient::SetInstance(nullptr);
    }

    // Presses random buttons until a video begins. Returns the way there, or nothing if no video began.
    std::vector<std::string> FindVideo(std::mt19937& random) {
        static const std::vector<std::string> screens = AllScreens();
        std::vector<std::string> steps{screens[random() % screens.size()]};
        ResetAndOpen(steps[0]);
        for (int i = 0; i < 6 && PendingVideos().empty(); ++i) {
            const auto buttons = TappableButtons();
            if (buttons.empty()) break;
            steps.push_back(buttons[random() % buttons.size()].first);
            Press(steps.back());
        }
        return PendingVideos().empty() ? std::vector<std::string>() : steps;
    }
    static bool PathContains(const std::vector<std::string>& steps, std::string_view button) {
        return std::ranges::any_of(steps, [button](const std::string& step) { return step.ends_with(button); });
    }
    // Whether the player pays here, which is no gift of a video. Some packs cost a video themselves.
    static bool IsPurchase(const std::vector<std::string>& steps, size_t step) {
        const std::string button = steps[step].substr(steps[step].rfind('/') + 1);
        return button == "Buy" || (button.starts_with("Buy_") && step + 1 < steps.size());
    }
    // Watches the video twice, if its button is still there, and returns the player's balances.
    Balances RewardsOfVideos(const std::vector<std::string>& steps, bool isSlow) {
        constexpr double kLongerThanTheGameWaits = 16;
        ResetAndOpen(steps[0]);
        for (int time = 0; time < 2; ++time) {
            size_t step = time == 0 ? 1 : steps.size() - 1;
            while (step > 1 && !HasButton(steps[step])) --step;  // begins as near to the video as possible
            for (; step < steps.size() && PendingVideos().size() <= size_t(isSlow ? time : 0); ++step)
                if (time == 0 || !IsPurchase(steps, step)) Press(steps[step]);
            if (isSlow) World::Get().clock.realNow += kLongerThanTheGameWaits;
            else FinishVideos();
            Run(3);
            for (int i = 0; i < 5 && ScreenStack::Instance().IsScreenActive(ReceivedGifts::scene); ++i)
                ScreenStack::Instance().Close(), Run(1);
        }
        FinishVideos();
        Run(3);
        return CurrentBalances();
    }

private:
    static std::vector<AdService::Callback>& PendingVideos() {
        return static_cast<ManualVideos&>(*AdService::current).pendingCallbacks;
    }
    static void FinishVideos() {
        for (const auto& answer : std::exchange(PendingVideos(), {})) answer(AdService::FINISHED);
    }
    void Run(float seconds) {
        for (float run = 0; run < seconds; run += 0.05f) program.RunFrame(0.05f);
    }

    void ResetAndOpen(const std::string& screen) {
        PendingVideos().clear();
        World::Get().clock.realNow += 20;
        Run(0.2f);
        ScreenStack::Instance().OpenMain("MainMenu");
        Run(1);
        m_initialGame.Restore();
        HubHooks::RefreshAll();
        Random::Seed(16);
        ScreenStack& screens = ScreenStack::Instance();
        if (screen == "WorldMap" || screen == "MainMenu") screens.OpenMain(screen);
        else screens.OpenMain("WorldMap"), screens.AddScreen(SampleTarget(screen));
        Run(2);
        for (int i = 0; i < 5 && screens.Front() && screens.Front()->GetNode().name != screen; ++i)
            screens.Close(true), Run(0.5f);
    }
    static std::vector<std::pair<std::string, Button*>> TappableButtons() {
        std::vector<std::pair<std::string, Button*>> found;
        for (Button* button : TouchableWidgets<Button>())
            if (button->interactable) found.push_back({WidgetPath(button->GetNode()), button});
        return found;
    }
    static bool HasButton(const std::string& name) {
        return std::ranges::any_of(TappableButtons(), [&name](const auto& button) { return button.first == name; });
    }
    void Press(const std::string& name) {
        for (const auto& [path, button] : TappableButtons())
            if (path == name) {
                button->Click();
                break;
            }
        Run(1);
    }

    GameSnapshot m_initialGame;
};

}  // namespace

TEST_F(RandomVideos, BringAsMuchWhenTheyAreSlow) {
    RunRandomSeeds(5, [this](unsigned seed) {
        std::mt19937 random(seed);
        std::vector<std::string> steps;
        for (int i = 0; i < 10 && steps.empty(); ++i) steps = FindVideo(random);
        if (steps.empty() ||
            std::ranges::any_of(kExtraRewards, [&](const auto& more) { return PathContains(steps, more.first); }))
            return;
        std::string name;
        for (const std::string& step : steps) name += "\n" + step;
        SCOPED_TRACE(name);
        const Balances quick = RewardsOfVideos(steps, false), slow = RewardsOfVideos(steps, true);
        for (const auto& [thing, count] : quick)
            EXPECT_EQ(slow.at(thing), count) << NameOf(thing.first) << " " << thing.second;
    });
}
