#include "../all_screens.h"
#include "../battle/random_player.h"
#include "../random_seeds.h"
#include "app/program.h"
#include "base/local_storage.h"
#include "base/log.h"
#include "base/random.h"
#include "base/start_step.h"
#include "picture/background_jobs.h"
#include "picture/headless.h"
#include "player/profile.h"
#include "screens/loading_bar.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"
#include "ui/button.h"
#include "ui/canvas.h"

#include <SDL.h>
#include <gtest/gtest.h>

namespace {

std::string callLog;

struct Number {
    std::string scene;
    int value;
};

struct TestScreen : ScreenWithData<Number> {
    bool fails = false, leaves = false;
    FIELDS(Screen, fails, leaves)
    void LogCall(const char* what) { callLog += GetNode().name + what; }
    void OnEnable() override { LogCall("+ "); }
    void OnDisable() override { LogCall("- "); }
    void OnOpenWith(const Number& number) override { callLog += std::to_string(number.value) + " "; }
    void OnOpen() override {
        if (fails) throw std::runtime_error("nothing to show");
    }
    void OnShow() override {
        LogCall(" shown ");
        if (leaves) GetNode().Destroy();
    }
    void OnHide() override { LogCall(" hides "); }
};
REGISTER_COMPONENT(TestScreen)

struct Screens : testing::Test {
    Program program{MakeHeadlessRenderer(320, 180), CONTENT};
    ScreenStack& screens = ScreenStack::Instance();
    Screens() {
        program.world.templates.AddFolder(TESTS "/game/frame/screens");
        callLog.clear();
    }
    void Run(float seconds = 0.5f) {
        for (float time = 0; time < seconds; time += 0.05f) program.RunFrame(0.05f);
    }
    std::string TakeLog() {
        Run();
        return std::exchange(callLog, "");
    }
    void PressBack() {
        SDL_Event event{};
        event.type = SDL_KEYDOWN;
        event.key.keysym.sym = SDLK_ESCAPE;
        program.ui.input.Handle(event);
    }
};

}  // namespace

TEST_F(Screens, OpenAndCloseInOrder) {
    screens.OpenMain(Number{"Main", 1});
    EXPECT_EQ(TakeLog(), "Main+ 1 Main shown ");
    screens.AddScreen(Number{"Sub", 2});
    EXPECT_EQ(TakeLog(), "Sub+ 2 Main- Sub shown ");
    screens.PopUp(Number{"Note", 3}, [] { callLog += "over "; });
    EXPECT_EQ(TakeLog(), "Note+ 3 Note shown ");
    screens.Close(false, [] { callLog += "closed "; });
    EXPECT_EQ(TakeLog(), "Note hides over Note- closed ");
    screens.Close();
    EXPECT_EQ(TakeLog(), "Main+ Sub hides Sub- ");
    screens.Close(false, [] { callLog += "nothing to close "; });
    EXPECT_EQ(TakeLog(), "nothing to close ");
}

// The daily gift opens as soon as the world map does.
TEST_F(Screens, AScreenCoveredAtOnceIsNeverVisible) {
    screens.OpenMain(Number{"Main", 1});
    screens.AddScreen(Number{"Sub", 2});
    while (!screens.IsScreenOpen("Main")) program.RunFrame(0.05f);
    EXPECT_FALSE(screens.IsScreenActive("Main"));
}

TEST_F(Screens, MainScreenLeavesNothingBehind) {
    screens.OpenMain("Main");
    screens.AddScreen("Sub");
    screens.PopUp("Note");
    TakeLog();
    screens.OpenMain("Second");
    EXPECT_EQ(TakeLog(), "Note hides Note- Sub hides Sub- Main+ Main hides Main- Second+ Second shown ");
    screens.AddScreen("Sub");
    screens.AddScreen("Deep");
    TakeLog();
    screens.OpenMain("Second");  // already open: only closes the screens above it
    Run();
    EXPECT_EQ(screens.Front()->GetNode().name, "Second");
    callLog.clear();
    screens.ReopenMain(Number{"Second", 5});
    EXPECT_EQ(TakeLog(), "Second hides Second- Second+ 5 Second shown ");
}

TEST_F(Screens, PopupsOfOneSceneOpenOneAfterTheOther) {
    screens.OpenMain("Main");
    screens.PopUp(Number{"Note", 1});
    screens.PopUp(Number{"Note", 2});
    screens.PopUp(Number{"Sub", 3});
    Run(1);
    callLog.clear();
    EXPECT_TRUE(program.ui.input.isEnabled);
    screens.Close();
    Run();
    screens.Close();
    Run(1);
    EXPECT_EQ(callLog, "Sub hides Sub- Note hides Note- Note+ 2 Note shown ");
}

// A gift may open at the very moment when the player leaves for the shop.
TEST_F(Screens, CloseKeepsAPopupThatIsJustOpening) {
    screens.OpenMain("Main");
    screens.AddScreen("Sub");
    TakeLog();
    screens.PopUp("Note");
    screens.Close(true, [] { callLog += "on his way "; });
    EXPECT_EQ(TakeLog() + TakeLog(), "Note+ Note shown ");
    PressBack();
    EXPECT_EQ(TakeLog(), "Note hides Note- Main+ Sub hides Sub- on his way ");
}

TEST_F(Screens, NoticesDoNotBlockOtherScreens) {
    screens.OpenMain("Main");
    screens.PopUp("Note");
    screens.PopUp(Notice{"Too few gems"});
    TakeLog();
    screens.Close();
    EXPECT_EQ(TakeLog(), "Note hides Note- ") << "what lies below is closed";
    EXPECT_TRUE(screens.IsScreenOpen("NotifyPopupScene"));
    screens.PopUp("Note");
    screens.PopUp(Notice{"Too few gems"});
    TakeLog();
    PressBack();
    EXPECT_EQ(TakeLog(), "Note hides Note- ") << "by the back key, too";
    screens.PopUp("Sub");
    Run(2.5f);
    EXPECT_FALSE(screens.IsScreenOpen("NotifyPopupScene")) << "the notice closes even below another popup";
    EXPECT_TRUE(screens.IsScreenOpen("Sub"));
    Run();
    const auto listens = [&] {
        program.RunFrame(0.05f);
        return program.ui.input.isEnabled && program.ui.input.IsReadyForTap();
    };
    ASSERT_TRUE(listens());
    screens.PopUp(Notice{"Too few gems"});
    EXPECT_TRUE(listens()) << "a notice must not block input";
    screens.Close();
    EXPECT_FALSE(listens());
}

TEST_F(Screens, NewPopupsLieAboveAllOthers) {
    const auto highest = [&](const char* popup) {
        std::vector<Canvas*> canvases;
        screens.FindScreen(popup)->GetNode().GetAll(canvases);
        return (*std::ranges::max_element(canvases, {}, &Canvas::order))->order;
    };
    screens.OpenMain("Main");
    Run();
    screens.PopUp("Note");
    Run();
    screens.PopUp("PausePopupScene");
    Run();
    screens.Front()->GetNode().Add<Canvas>().order = highest("PausePopupScene") + 1;  // screens may have several
    screens.FindScreen("Note")->GetNode().Destroy();
    Run();
    screens.PopUp("Note");
    Run();
    ASSERT_TRUE(screens.FindScreen("Note"));
    EXPECT_GT(highest("Note"), highest("PausePopupScene"));
}

TEST_F(Screens, NewNoticesReplaceOldOnesAndEqualPopupsOpenOnce) {
    screens.OpenMain("Main");
    for (const char* words : {"one", "two", "three"}) screens.PopUp(Notice{words});
    Run(1.5f);
    EXPECT_FALSE(screens.IsBusy());
    screens.Close(true);
    Run(2.5f);
    EXPECT_FALSE(screens.IsScreenOpen("NotifyPopupScene")) << "only the last one was left";
    for (int i = 0; i < 3; ++i) screens.PopUp("Note");
    Run(1);
    screens.Close();
    Run(1);
    EXPECT_FALSE(screens.IsScreenOpen("Note"));
}

TEST_F(Screens, FailedScreensStillRunTheirCallbacks) {
    screens.OpenMain("Main");
    screens.OpenMain("Nowhere");
    screens.PopUp("Nothing", [] { callLog += "left out "; });
    screens.PopUp("Broken");
    screens.PopUp("Fleeting", [] { callLog += "gone "; });
    screens.AddScreen("Main");
    Run(1);
    EXPECT_EQ(callLog, "Main+ Main shown left out Broken+ Broken shown Fleeting+ Fleeting shown Fleeting- gone ");
    EXPECT_FALSE(screens.IsBusy());
    EXPECT_TRUE(program.ui.input.isEnabled);
}

TEST_F(Screens, ReportDataThatTheyCannotShow) {
    static std::vector<std::string> errors;
    Engine::onError = [](const std::string& text) { errors.push_back(text); };
    struct Letter {
        const char* scene;
    };
    screens.OpenMain(Letter{"Main"});
    screens.PopUp(Letter{"PausePopupScene"});
    screens.PopUp("NewEnemyScene");
    screens.PopUp("Nowhere");
    Run(1);
    Engine::onError = nullptr;
    EXPECT_EQ(errors, (std::vector<std::string>{"[Screens] Main shows Number and was opened with Letter",
                                                "[Screens] PausePopupScene shows nothing and was opened with Letter",
                                                "[Screens] NewEnemyScene shows NewEnemy and was opened with nothing",
                                                "[Screens] There is no Nowhere"}));
}

TEST_F(Screens, LoadingScreenStaysUntilTheLastHolderIsDone) {
    screens.OpenMain("Main");
    screens.PopUp("Note");
    Run();
    program.world.clock.scale = 0;  // a paused battle
    screens.ShowLoading(0.5f, 1, true, [] { callLog += "late "; });
    screens.ShowLoading();
    screens.HideLoading();
    PressBack();
    Run();
    EXPECT_TRUE(screens.IsLoadingShown() && screens.IsScreenActive("Note"));
    callLog.clear();
    Run(1);
    EXPECT_EQ(callLog, "late ");
    EXPECT_FALSE(screens.IsLoadingShown());
    PressBack();
    Run();
    EXPECT_FALSE(screens.IsScreenActive("Note"));
}

// On a slow phone, the picture of the loading bar takes longer to load than the bar to fade in.
TEST_F(Screens, TheScreenStaysUntilTheLoadingBarCoversIt) {
    BackgroundJobs::isSynchronous = false;
    LoadingBar::Instance().ShowForBattle();
    program.RunFrame(0.2f);
    EXPECT_TRUE(LoadingBar::IsFadingIn());
    for (int i = 0; i < 20; ++i) BackgroundJobs::Get().WaitForAll(), program.RunFrame(0.01f);
    EXPECT_FALSE(LoadingBar::IsFadingIn());
    BackgroundJobs::isSynchronous = true;
}

TEST_F(Screens, SurviveARandomWalk) {
    onError = [](const std::string&) {};  // many errors are expected
    Log::isInfoEnabled = false;
    const LocalStorage settings;
    PlayerProfile::Unload();
    StartStep::RunAll();
    SetDrawingEnabled(program.renderer, false);
    std::vector<std::string> names = AllScreens();
    names.insert(names.end(), {"Main", "Second", "Sub", "Deep", "Note", "Broken", "Fleeting", "Nowhere"});
    const std::vector<std::string> languages{"en", "ja", "ru", "de"};
    RunRandomSeeds(1, [&](unsigned seed) {
        Random::Seed(seed);
        RandomPlayer player(seed, [&](float seconds) { program.RunFrame(seconds); });
        for (int i = 0; i < (IsLongRun() ? 5000 : 500); ++i) {
            const std::string name = Random::Pick(names);
            switch (Random::Range(0, 13)) {
                case 0:
                    screens.OpenMain(name);
                    break;
                case 1:
                case 2:
                    screens.AddScreen(name);
                    break;
                case 3:
                case 4:
                    if (!screens.IsScreenOpen(name) || Random::Roll(0.1f)) screens.PopUp(name);
                    break;
                case 5:
                    screens.Close(Random::Roll(0.5f));
                    break;
                case 6:
                    screens.GoHome();
                    break;
                case 7:
                    screens.ReopenMain();
                    break;
                case 8:
                    PressBack();
                    break;
                case 9:
                    program.ui.texts.SetLanguage(Random::Pick(languages));
                    break;
                case 10:
                case 11:
                    player.Act();
                    break;
                default:
                    Random::Roll(0.5f) ? screens.ShowLoading(0.5f, 0.3f) : screens.HideLoading();
            }
            if (Random::Roll(0.6f)) program.RunFrame(Random::Range(0.001f, 0.3f));
        }
        // Waiting popups open as others are closed.
        for (Ref<Screen> front; screens.IsBusy() || screens.IsLoadingShown() || front != screens.Front();) {
            front = screens.Front();
            screens.Close(true);
            Run(0.4f);
        }
        screens.OpenMain("Main");  // opens the menu anew: the random walk may have covered it while it was loading
        screens.OpenMain("MainMenu");
        screens.BackToMain();
        Run(10);  // if a battle has just begun, its loading bar stays for a while
        EXPECT_FALSE(screens.IsBusy() || screens.IsLoadingShown());
        ASSERT_TRUE(screens.Front());
        const Node* play = screens.Front()->GetNode().Find("Play");
        ASSERT_TRUE(play && play->IsActive());
        const Node* touched = program.ui.FindNodeAt(Layout::FrameOf(*play).Middle());
        EXPECT_TRUE(program.ui.input.isEnabled && touched && touched->GetInParents<Button>() == play->Get<Button>());
    });
    onError = nullptr;
    Log::isInfoEnabled = true;
    PlayerProfile::Unload();
}
