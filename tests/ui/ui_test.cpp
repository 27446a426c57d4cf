#include "../busy_threads.h"
#include "headless_game.h"
#include "picture/raster.h"
#include "scenes.h"
#include "ui/image.h"
#include "ui/input_field.h"
#include "ui/picture_loading.h"
#include "ui/screen_checker.h"
#include "ui/slider.h"
#include "ui/text.h"
#include "ui/thai_words.h"
#include "ui/toggle.h"

#include <SDL_keycode.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <random>
#include <sstream>

static std::vector<std::string> errors;
static SDL_Renderer* SharedRenderer() {  // shared by all tests and never destroyed
    static SDL_Renderer* renderer = MakeHeadlessRenderer(1280, 720);
    return renderer;
}

struct UiTest : testing::Test {
    UiTest() {
        errors.clear();
        onError = [](const std::string& message) { errors.push_back(message); };
    }
    HeadlessGame game{1280, 720, "en", SharedRenderer()};
    Node& OpenScreenWith(const std::string& inside) {  // opens a new screen with this content
        static int count = 0;
        const std::string name = "Test" + std::to_string(count++);
        game.world.templates.Add(name,
                                 "<templates><object name='" + name + "'><Canvas/>" + inside + "</object></templates>");
        Node& node = game.OpenScreen(name);
        game.RunFrame(0.01f);
        return node;
    }
    std::string Play(const std::string& script) {
        std::istringstream lines(script);
        std::ostringstream out;
        game.MakeScriptRunner().Run(lines, out);
        return out.str();
    }
    void SendTouch(uint32_t type, int64_t id, float x, float y) {
        SDL_Event event{};
        event.type = type;
        event.tfinger.fingerId = id;
        event.tfinger.x = x / 1280, event.tfinger.y = y / 720;
        game.ui.input.Handle(event);
    }
};

// A tab may change the backdrop of a screen that is already visible.
TEST_F(UiTest, APictureStaysUntilTheNextOneIsReady) {
    const auto colourInTheMiddle = [&] {
        uint32_t pixel = 0;
        const SDL_Rect middle{640, 360, 1, 1};
        SDL_RenderReadPixels(game.renderer, &middle, SDL_PIXELFORMAT_ARGB8888, &pixel, 4);
        return pixel & 0xffffff;
    };
    Image& image = *OpenScreenWith("<object name='Large'><Rect size='302 302'/><Image sprite='Icons/gem'/></object>")
                        .Find("Large")
                        ->Get<Image>();
    const uint32_t gem = colourInTheMiddle();
    BackgroundJobs::isSynchronous = false;
    image.sprite = "Icons/heart";
    game.RunFrame(0.01f);
    EXPECT_EQ(colourInTheMiddle(), gem);
    BackgroundJobs::Get().WaitForAll();
    game.RunFrame(0.01f);
    const uint32_t heart = colourInTheMiddle();
    EXPECT_NE(heart, gem);

    image.GetNode().SetActive(false);
    image.sprite = "Icons/gold";
    image.GetNode().SetActive(true);  // as a list does with a cell for another item
    game.RunFrame(0.01f);
    EXPECT_NE(colourInTheMiddle(), heart);
    BackgroundJobs::isSynchronous = true;
}

// A card in a new player's first battle must not show its text before its paper.
TEST_F(UiTest, SmallPicturesAppearAtOnceEvenIfTheyAreNew) {
    const std::string size = std::to_string(90 + float(std::random_device{}() % 90000) / 1000);  // in no disk cache yet
    Node& card = *OpenScreenWith("<object name='Card' active='false'><Rect size='" + size + " " + size +
                                 "'/><Image sprite='Icons/gem'/></object>")
                      .Find("Card");
    BackgroundJobs::isSynchronous = PictureLoading::isPictureMissing = false;
    card.SetActive(true);
    game.RunFrame(0.01f);
    EXPECT_FALSE(PictureLoading::isPictureMissing);
    BackgroundJobs::isSynchronous = true;
}

TEST_F(UiTest, APageOpenedByATapAppearsWithItsPictures) {
    Node& page = *OpenScreenWith(
                      "<object name='Tab'><Rect size='400 400'/><Button/></object><object name='Page' "
                      "active='false'><Rect size='303 303'/><Image sprite='Icons/gem'/></object>")
                      .Find("Page");
    BackgroundJobs::isSynchronous = false;
    SendTouch(SDL_FINGERDOWN, 1, 640, 360), SendTouch(SDL_FINGERUP, 1, 640, 360);
    page.SetActive(true);
    game.RunFrame(0.01f);
    EXPECT_TRUE(PictureLoading::isScreenLoading);
    BackgroundJobs::Get().WaitForAll();
    game.RunFrame(0.01f);
    EXPECT_FALSE(PictureLoading::isScreenLoading);
    BackgroundJobs::isSynchronous = true;
}

static std::string PixelBox(const Node& node) {  // left, top, right, bottom in pixels
    const LayoutFrame f = Layout::FrameOf(node);
    const Vec2 a = f.ToScreen({f.low.x, f.high.y}), b = f.ToScreen({f.high.x, f.low.y});
    std::ostringstream text;
    text << std::lround(a.x) << " " << std::lround(a.y) << " " << std::lround(b.x) << " " << std::lround(b.y);
    return text.str();
}

// In a new game no picture has been painted yet. Frames go on, but a screen stays hidden until its pictures are ready.
TEST_F(UiTest, ScreensAppearOnceTheirPicturesAreReady) {
    const auto isSeen = [&] {
        uint32_t pixel = 0;
        const SDL_Rect corner{5, 5, 1, 1};
        SDL_RenderReadPixels(game.renderer, &corner, SDL_PIXELFORMAT_ARGB8888, &pixel, 4);
        return (pixel & 0xffffff) != 0;
    };
    BackgroundJobs::isSynchronous = false;
    OpenScreenWith("<Image/><object name='Large'><Rect size='300 300'/><Image sprite='Icons/gem'/></object>");
    EXPECT_TRUE(!isSeen() && PictureLoading::isScreenLoading);
    BackgroundJobs::Get().WaitForAll();
    game.RunFrame(0.01f);
    EXPECT_TRUE(isSeen() && !PictureLoading::isScreenLoading);
    OpenScreenWith("<object name='Never'><Rect size='301 301'/><Image sprite='Icons/gem'/></object>");
    BackgroundJobs::isSynchronous = true;  // the test ends while the picture is still being painted
}

// On a busy computer, popups appear after a second, without pictures. The cover of a loading battle would be empty.
TEST_F(UiTest, CoversWaitLongerForTheirPictures) {
    const std::string large = "<object name='Large'><Rect size='306 306'/><Image sprite='Icons/gem'/></object>";
    OpenScreenWith("<Image/>");
    BusyThreads threads;
    BackgroundJobs::isSynchronous = false;
    const Canvas& popup = *OpenScreenWith(large).Get<Canvas>();
    Canvas& cover = *OpenScreenWith(large).Get<Canvas>();
    cover.isCover = true;
    for (int i = 0; i < 20; ++i) game.RunFrame(0.1f);
    EXPECT_FALSE(PictureLoading::IsHidden(popup));
    EXPECT_TRUE(PictureLoading::IsHidden(cover));
    threads.Release();
    game.RunFrame(0.01f);
    EXPECT_FALSE(PictureLoading::IsHidden(cover));
    BackgroundJobs::isSynchronous = true;
}

// A player who taps again while a screen is loading must not press a button of it that is still hidden.
TEST_F(UiTest, HiddenScreensCannotBeTouched) {
    const auto tap = [&] { SendTouch(SDL_FINGERDOWN, 1, 640, 360), SendTouch(SDL_FINGERUP, 1, 640, 360); };
    BackgroundJobs::isSynchronous = false;
    Toggle& toggle =
        *OpenScreenWith("<object name='Large'><Rect size='304 304'/><Image sprite='Icons/gem'/><Toggle/></object>")
             .Find("Large")
             ->Get<Toggle>();
    game.ui.input.Update();
    tap();
    EXPECT_FALSE(toggle.isOn);
    BackgroundJobs::Get().WaitForAll();
    game.RunFrame(0.5f);
    tap();
    EXPECT_TRUE(toggle.isOn);
    BackgroundJobs::isSynchronous = true;
}

// Otherwise the last frame would be replaced by an empty one, which then stays until the screen's pictures are ready.
TEST_F(UiTest, ScreensThatFadeInLoadFromTheirFirstFrameOn) {
    BackgroundJobs::isSynchronous = false;
    OpenScreenWith(
        "<TweenClips playOnEnable='show'><clip name='show'><step change='ALPHA' from='0' to='1' delay='0.1' "
        "duration='0.2'/></clip></TweenClips><object name='Large'><Rect size='305 305'/><Image "
        "sprite='Icons/gem'/></object>");
    EXPECT_TRUE(PictureLoading::isScreenLoading);
    BackgroundJobs::Get().WaitForAll();
    BackgroundJobs::isSynchronous = true;
}

// A screen may close while its pictures are still being painted.
TEST_F(UiTest, PicturesOfAClosedScreenAreFreed) {
    BackgroundJobs::isSynchronous = false;
    OpenScreenWith("<object name='Large'><Rect size='302 302'/><Image sprite='Icons/gem'/></object>").Destroy();
    BackgroundJobs::Get().WaitForAll();
    BackgroundJobs::isSynchronous = true;
    game.RunFrame(12);
    game.ui.pictures.Get("Icons/gem", 0.1f);  // each request may free unused pictures
    EXPECT_EQ(game.ui.pictures.CountInMemory(), 1u);
}

TEST_F(UiTest, PicturesStayVisibleWhileTheyAreRepainted) {
    BackgroundJobs::isSynchronous = false;
    OpenScreenWith("<object name='Large'><Rect size='300 300'/><Image sprite='Icons/gem'/></object>");
    BackgroundJobs::Get().WaitForAll();
    game.RunFrame(0.01f);
    game.ui.Resize(1920, 1080);
    for (int frame = 0; frame < 3; ++frame) {
        game.RunFrame(0.01f);
        uint32_t pixel = 0;
        const SDL_Rect middle{960, 540, 1, 1};
        SDL_RenderReadPixels(game.renderer, &middle, SDL_PIXELFORMAT_ARGB8888, &pixel, 4);
        EXPECT_NE(pixel & 0xffffff, 0u) << frame;
    }
    BackgroundJobs::isSynchronous = true;
}

TEST_F(UiTest, RectanglesHaveTheRightPositions) {
    const struct {
        const char *object, *box;
        int width = 1280, height = 720;
    } cases[] = {
        {"<object name='A' position='10 20'><Rect size='100 50'/></object>", "600 315 700 365"},
        {"<object name='A' position='-20 -20'><Rect size='100 50' anchor='1 1' pivot='1 1'/></object>",
         "1160 20 1260 70"},
        {"<object name='A'><Rect stretch='true' margin='10 20 30 40'/></object>", "10 20 1250 680"},
        {"<object name='A'><Rect stretch='x' size='0 60' anchor='0.5 0' pivot='0.5 0'/></object>", "0 660 1280 720"},
        {"<object name='A'><Rect stretch='true' share='0.25 1' anchor='0 0.5'/></object>", "0 0 320 720"},
        {"<object name='A'><Rect stretch='true' inSafeArea='true'/></object>", "44 0 1556 720", 1600, 720},
        {"<object name='A'><Rect size='100 100' anchor='0 1' pivot='0 1'/></object>", "0 0 200 200", 2560, 1920},
        {"<object name='A'><Rect size='1600 960'/><ScreenFiller/></object>", "0 -144 1680 864", 1680, 720},
        {"<object name='B' scale='2 2'><Rect size='100 100'/><object name='A'><Rect size='10 10' anchor='1 "
         "0.5'/></object></object>",
         "730 350 750 370"},
        {"<object name='B' angle='90'><Rect size='100 100'/><object name='A' position='30 0'><Rect/></object></object>",
         "640 330 640 330"},
        {"<object name='B'><Rect size='300 100'/><Grid spacing='10 0'/><object name='C'><Rect size='50 20'/></object>"
         "<object name='A'><Rect size='90 20'/></object></object>",
         "625 350 715 370"},
        {"<object name='B'><Rect size='300 100'/><Grid spacing='10 0'/><object name='C' scale='0.5 0.5'><Rect "
         "size='100 20'/></object><object name='A'><Rect size='90 20'/></object></object>",
         "625 350 715 370"},
        {"<object name='B'><Rect size='300 100'/><Grid spacing='10 0'/><object name='C'><Rect size='50 20'/></object>"
         "<object name='A'><Rect stretch='x' size='0 20'/></object></object>",
         "550 350 790 370"},
        {"<object name='B'><Rect size='300 200'/><Grid columns='2' cell='100 50' align='0 1'/><object name='C'/>"
         "<object name='D' active='false'/><object name='E'/><object name='A'><Rect size='10 10'/></object></object>",
         "535 330 545 340"},
        {"<object name='A'><Rect anchor='0 1' pivot='0 1'/><Grid columns='1' spacing='0 8' padding='5' fit='true'/>"
         "<object name='C'><Rect size='70 20'/></object><object name='D'><Rect size='50 30'/></object></object>",
         "0 0 80 68"},
    };
    for (const auto& test : cases) {
        game.ui.Resize(test.width, test.height);
        Node& root = OpenScreenWith(test.object);
        EXPECT_EQ(PixelBox(*root.Find("A")), test.box) << test.object;
        root.Destroy();
    }
    EXPECT_EQ(errors, std::vector<std::string>());
}

struct EventLogger : Component {
    std::string eventLog;
    OPERATIONS(Component, Hit, Level)
    void Hit(const std::string& what) { eventLog += what + " "; }
    void Level(int value) { eventLog += std::to_string(value) + " "; }
    void OnScene(const Touch& touch) { eventLog += touch.phase == Touch::BEGAN ? "scene " : ""; }
    void Done() { eventLog += "done "; }
};
REGISTER_COMPONENT(EventLogger)

TEST_F(UiTest, TouchesReachTheTopmostWidgetOnly) {
    Node& root = OpenScreenWith(R"(<EventLogger/>
        <object name='Low'><Rect size='200 200'/><Button click='Hit(low)'/></object>
        <object name='Cover' position='60 0'><Rect size='60 60'/><Image blocksTouches='true'/></object>
        <object name='Small' position='-300 0'><Rect size='20 20'/><Button click='Hit(small)'/></object>
        <object name='Off' position='300 0'><Rect size='80 80'/><Button interactable='false' click='Hit(off)'/></object>
        <object name='List' position='-300 -200'><Rect size='200 100'/><ScrollView/><object name='Content'>
            <Rect size='200 100' anchor='0 1' pivot='0 1'/>
            <object name='Tiny'><Rect size='20 20'/><Button click='Hit(tiny)'/></object></object></object>
        <object name='Above'><Canvas order='3'/>
            <object name='High' position='-300 200'><Rect size='80 80'/><Button click='Hit(high)'/></object></object>
        <object name='Hidden' position='300 200' active='false'><Rect size='80 80'/></object>)");
    EventLogger& counter = *root.Get<EventLogger>();
    game.ui.input.sceneTouched.Add<&EventLogger::OnScene>(&counter);
    EXPECT_EQ(Play("tap 640 360\ntap 620 320"), "");
    EXPECT_EQ(Play("tap 365 380\ntap Small\ntap 365 560"), "");  // taps just beside small buttons count
    EXPECT_EQ(Play("tap 700 360\ntap 940 360"), "");             // a covered and a disabled button
    EXPECT_EQ(Play("tap 100 100"), "");                          // reaches the battle behind the screen
    EXPECT_EQ(counter.eventLog, "low low small small tiny scene ");
    EXPECT_EQ(Play("tap Cover/Nothing"), "line 1: tap Cover/Nothing: there is no Cover/Nothing\n");
    EXPECT_EQ(Play("tap Hidden"), "line 1: tap Hidden: Hidden is not active: it is switched off\n");

    // A second finger can tap while the first is down. A finger that has left its button does not tap.
    counter.eventLog.clear();
    SendTouch(SDL_FINGERDOWN, 1, 640, 360);
    SendTouch(SDL_FINGERDOWN, 2, 340, 360);
    SendTouch(SDL_FINGERUP, 2, 340, 360);
    SendTouch(SDL_FINGERMOTION, 1, 900, 600);
    SendTouch(SDL_FINGERUP, 1, 900, 600);
    SendTouch(SDL_FINGERDOWN, 1, 640, 360), SendTouch(SDL_FINGERUP, 1, 900, 600);  // without a motion event between
    EXPECT_EQ(counter.eventLog, "small ");

    OpenScreenWith("<object name='Shield'><Rect stretch='true'/><Image color='none'/></object>");  // covers the first
    EXPECT_EQ(Play("tap Small").find("line 1: tap Small: Small is covered by Test"), 0u);
    EXPECT_EQ(Play("run 0.1\ntap High"), "");
    EXPECT_EQ(counter.eventLog, "small high ");
}

TEST_F(UiTest, RapidTapsBelongToTheFirstButton) {
    Node& root = OpenScreenWith(R"(<EventLogger/>
        <object name='Step'><Rect size='80 80'/><Button allowsRapidTaps='true' click='Hit(step)'/></object>
        <object name='Yes' active='false'><Rect size='80 80'/><Button allowsRapidTaps='true' click='Hit(yes)'/></object>
        <object name='Buy' position='100 0'><Rect size='80 80'/><Button click='Hit(buy)'/></object>)");
    EventLogger& counter = *root.Get<EventLogger>();
    game.ui.input.sceneTouched.Add<&EventLogger::OnScene>(&counter);
    const auto tapRapidly = [&](float x) {
        for (int i = 0; i < 3; ++i)
            game.RunFrame(0.2f), SendTouch(SDL_FINGERDOWN, 1, x, 360), SendTouch(SDL_FINGERUP, 1, x, 360);
        return std::exchange(counter.eventLog, "");
    };
    EXPECT_EQ(tapRapidly(740), "buy ");
    EXPECT_EQ(tapRapidly(640), "step step step ") << "taps elsewhere begin a new series";
    root.Find("Step")->SetActive(false), root.Find("Yes")->SetActive(true);
    EXPECT_EQ(tapRapidly(640), "");
    root.Find("Yes")->SetActive(false);
    EXPECT_EQ(tapRapidly(640), "") << "the series does not reach the battle below either";
    SendTouch(SDL_FINGERDOWN, 1, 640, 360), SendTouch(SDL_FINGERMOTION, 1, 700, 360),
        SendTouch(SDL_FINGERUP, 1, 700, 360);
    EXPECT_EQ(std::exchange(counter.eventLog, ""), "scene ") << "a drag reaches the battle at once";
    root.Find("Yes")->SetActive(true), game.RunFrame(0.2f);
    EXPECT_EQ(tapRapidly(640), "yes yes yes ") << "after a pause a new series begins";
}

TEST_F(UiTest, TwoContactsOfOneThumbAreOneTap) {
    Node& root = OpenScreenWith(R"(<EventLogger/>
        <object name='Step'><Rect size='80 80'/><Button allowsRapidTaps='true' click='Hit(step)'/></object>
        <object name='Next' position='84 0'><Rect size='80 80'/><Button allowsRapidTaps='true' click='Hit(next)'/></object>
        <object name='Buy' position='0 200'><Rect size='300 80'/><Button click='Hit(buy)'/></object>)");
    const struct {
        float y, first, other;
        const char* eventLog;
    } cases[] = {{360, 678, 688, "step "}, {360, 640, 650, "step "}, {160, 560, 720, "buy "}};
    for (const auto& [y, first, other, eventLog] : cases) {
        game.RunFrame(1);
        SendTouch(SDL_FINGERDOWN, 1, first, y), SendTouch(SDL_FINGERDOWN, 2, other, y);
        SendTouch(SDL_FINGERUP, 1, first, y), SendTouch(SDL_FINGERMOTION, 2, other + 1, y);
        SendTouch(SDL_FINGERUP, 2, other + 1, y);
        EXPECT_EQ(std::exchange(root.Get<EventLogger>()->eventLog, ""), eventLog) << first << " and " << other;
    }
}

TEST_F(UiTest, ButtonsThatHaveJustAppearedIgnoreTaps) {
    Node& root = OpenScreenWith(
        R"(<EventLogger/><object name='Chest'><Rect size='80 80'/><Button click='Hit(chest)'/></object>)");
    const std::string& eventLog = root.Get<EventLogger>()->eventLog;
    const auto tapAfter = [&](float seconds) {
        game.RunFrame(seconds), SendTouch(SDL_FINGERDOWN, 1, 640, 360), SendTouch(SDL_FINGERUP, 1, 640, 360);
    };
    game.ui.input.IgnoreBriefly(*root.Find("Chest")->Get<Button>());
    tapAfter(0.2f);
    EXPECT_EQ(eventLog, "");
    tapAfter(0.1f);
    EXPECT_EQ(eventLog, "chest ");

    game.RunFrame(1), SendTouch(SDL_FINGERDOWN, 1, 640, 360), game.ui.input.HandleScreenChange(),
        SendTouch(SDL_FINGERUP, 1, 640, 360);
    tapAfter(0.28f);
    EXPECT_EQ(eventLog, "chest ") << "the series was meant for the old screen";
    tapAfter(0.4f);
    EXPECT_EQ(eventLog, "chest chest ");
    game.ui.input.HandleScreenChange();
    tapAfter(0.2f), tapAfter(0.2f);
    EXPECT_EQ(eventLog, "chest chest ");
    tapAfter(0.2f);
    EXPECT_EQ(eventLog, "chest chest chest ") << "a player who goes on tapping has seen the new screen";
}

TEST_F(UiTest, ADragInAListScrollsAndDoesNotTap) {
    Node& scene = game.OpenScreen("EnemyListScene");
    EXPECT_EQ(Play("run 0.5\ntap List/Take"), "");
    auto& list = *scene.Find("List")->Get<ListView>();
    EXPECT_EQ(scene.Get<EnemyListScene>()->takeCount, 1);
    EXPECT_EQ(Play("drag List/Take 0 -250\nrun 2"), "");
    EXPECT_EQ(scene.Get<EnemyListScene>()->takeCount, 1);
    EXPECT_GT(list.Offset().y, 238);                            // the list moves on after the drag
    EXPECT_EQ(Play("drag List/Take 0 -250\ntap 900 400"), "");  // the tap only stops the list
    EXPECT_EQ(scene.Get<EnemyListScene>()->takeCount, 1);

    list.SetRelativePosition({0, 1});
    EXPECT_EQ(Play("run 0.1\ndrag List 0 -200\nrun 1"), "");
    EXPECT_FLOAT_EQ(list.Offset().y, 500 * 104 - list.ViewSize().y);  // the list has moved back from beyond its end
    EXPECT_LT(list.CellsInUse(), 8u);
    EXPECT_EQ(list.FindCell(499)->Find("Name")->Get<Text>()->ShownText(), game.ui.texts.Get("enemy/enemy_name23"));
    list.ScrollToCell(100);
    game.RunFrame(0.01f);
    EXPECT_EQ(list.FindCell(100)->Find("Name")->Get<Text>()->ShownText(), game.ui.texts.Get("enemy/enemy_name32"));
    EXPECT_EQ(list.FindCell(499), nullptr);

    const float start = list.Offset().y;
    list.ScrollToCell(110, 0.2f);
    EXPECT_EQ(Play("run 0.3"), "");
    EXPECT_FLOAT_EQ(list.Offset().y, start + 10 * 104);
}

TEST_F(UiTest, WidgetsKeepAndReportTheirValues) {
    Node& root = OpenScreenWith(R"(<EventLogger/>
        <object name='Volume' base='UI/Slider' position='0 300'><Slider step='0.5' maxValue='2' changed='Level(0)'/></object>
        <object name='Tabs'><Rect size='400 60'/><Grid/><ToggleGroup changed='Level(0)'/>
            <object name='T0' base='UI/Toggle'><Toggle isOn='true'/></object><object name='T1' base='UI/Toggle'/></object>
        <object name='Field' position='0 100'><Rect size='300 60'/><InputField maxLetters='4' submitted='Hit(done)'/>
            <object name='Text'><Rect stretch='true'/><Text font='text'/></object></object>)");
    EXPECT_EQ(Play("drag Volume/Knob 110 0\nprint Volume\n"
                   "tap T1\ntap T1\nprint T0\nprint T1\n"
                   "tap Field\ntype Đỗ Anh\nprint Field"),
              "1\noff\non\nĐỗ A\n");
    EXPECT_EQ(root.Get<EventLogger>()->eventLog, "0 1 1 ");
}

TEST_F(UiTest, TabsKeepTheSelectionsOnTheirPages) {
    Node& root = OpenScreenWith(R"(<object name='Tabs'><ToggleGroup/>
        <object name='Page'><ToggleGroup/><object name='P0' base='UI/Toggle'/>
            <object name='P1' base='UI/Toggle'><Toggle isOn='true'/></object></object>
        <object name='T0' base='UI/Toggle'><Toggle isOn='true'/></object><object name='T1' base='UI/Toggle'/></object>)");
    ToggleGroup& tabs = *root.Find("Tabs")->Get<ToggleGroup>();
    tabs.Select(1);
    EXPECT_EQ(tabs.SelectedIndex(), 1);
    EXPECT_EQ(root.Find("Page")->Get<ToggleGroup>()->SelectedIndex(), 1);
}

TEST_F(UiTest, TheCaretMovesByLetters) {
    Node& root = OpenScreenWith(R"(<object name='Field'><Rect size='300 60'/><InputField maxLetters='6'/></object>)");
    InputField& field = *root.Find("Field")->Get<InputField>();
    field.Type("Đỗn");
    for (int key : {SDLK_LEFT, SDLK_LEFT}) field.HandleKey(key);
    field.Type("ậ");
    EXPECT_EQ(field.Value(), "Đậỗn");
    field.HandleKey(SDLK_DELETE);
    field.HandleKey(SDLK_BACKSPACE);
    EXPECT_EQ(field.Value(), "Đn");
    field.HandleKey(SDLK_HOME);
    field.HandleKey(SDLK_BACKSPACE);
    field.Type("A");
    field.HandleKey(SDLK_END);
    field.Type("h");
    EXPECT_EQ(field.Value(), "AĐnh");
}

TEST_F(UiTest, AFullFieldKeepsItsLetters) {
    Node& root = OpenScreenWith(R"(<object name='Field'><Rect size='300 60'/><InputField maxLetters='5'/></object>)");
    InputField& field = *root.Find("Field")->Get<InputField>();
    field.Type("Đậu");
    field.HandleKey(SDLK_HOME);
    for (const char* letter : {"1", "2", "3"}) field.Type(letter);
    EXPECT_EQ(field.Value(), "12Đậu");
}

TEST_F(UiTest, FieldsLeaveOutEmoji) {
    Node& root = OpenScreenWith(R"(<object name='Field'><Rect size='300 60'/><InputField maxLetters='8'/></object>)");
    InputField& field = *root.Find("Field")->Get<InputField>();
    field.Type("Đỗ❤️👨‍👩‍👧 さくら🔥 ทาม");
    EXPECT_EQ(field.Value(), "Đỗ さくら ท");
}

TEST_F(UiTest, CtrlVPastesWhatFitsIntoOneLine) {
    Node& root = OpenScreenWith(R"(<object name='Field'><Rect size='300 60'/><InputField/></object>)");
    SDL_setenv("SDL_VIDEODRIVER", "dummy", 1);
    ASSERT_EQ(SDL_InitSubSystem(SDL_INIT_VIDEO), 0);
    SDL_SetClipboardText("PUMPKIN-\n7\n");
    EXPECT_EQ(Play("tap Field"), "");
    SDL_Event press{.type = SDL_KEYDOWN};
    press.key.keysym.sym = SDLK_v;
    press.key.keysym.mod = KMOD_LCTRL;
    game.ui.input.Handle(press);
    EXPECT_EQ(root.Find("Field")->Get<InputField>()->Value(), "PUMPKIN-7");
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

TEST_F(UiTest, AHintDoesNotBlinkWithTheCaret) {
    const Node& root = OpenScreenWith(R"(<object name='Field'><Rect size='300 60'/><InputField/>
        <object name='Hint'><Rect size='300 60'/></object></object>)");
    const Node& hint = *root.Find("Hint");
    EXPECT_TRUE(hint.IsActive());
    EXPECT_EQ(Play("tap Field\nrun 0.6"), "");
    int seen = 0;
    for (int i = 0; i < 10; ++i) game.RunFrame(0.1f), seen += hint.IsActive();
    EXPECT_EQ(seen, 0);
    game.ui.input.SetFocus(nullptr);
    EXPECT_TRUE(hint.IsActive());
}

TEST_F(UiTest, ATouchedFieldShowsItsCaretAtOnce) {
    Node& root = OpenScreenWith(R"(<object name='Field'><Rect size='300 60'/><InputField/>
        <object name='Text'><Rect stretch='true'/><Text font='text'/></object></object>)");
    for (int i = 0; i < 5; ++i) {
        EXPECT_EQ(Play("run 0.5\ntap Field"), "");
        EXPECT_EQ(root.Find("Text")->Get<Text>()->ShownText(), "|") << i;
        game.ui.input.SetFocus(nullptr);
    }
}

TEST(ThaiWords, AreFoundWithoutSpaces) {
    EXPECT_EQ(ThaiWordStarts(L"สวัสดีชาวโลก"), (std::vector{6, 9}));  // hello, people, world
}

TEST_F(UiTest, TweensEndWithTheirObject) {
    Tweens& tweens = game.ui.tweens;
    Node& root = OpenScreenWith("<EventLogger/>");
    EventLogger& counter = *root.Get<EventLogger>();
    Node &a = Node::Make("a", &root), &b = Node::Make("b", &root), &c = Node::Make("c", &root);
    for (Node* node : {&a, &b, &c}) {
        Tween& there = tweens.Move(*node, {100, 0}, 1).WithEasing(Easing::LINEAR);
        tweens.Move(*node, {100, 50}, 1).After(there).WithEasing(Easing::LINEAR).Then<&EventLogger::Done>(&counter);
    }
    tweens.Rotate(root, 90, 0.5f).InRealTime().WithEasing(Easing::LINEAR);
    for (int i = 0; i < 15; ++i) game.RunFrame(0.1f);
    EXPECT_NEAR(a.LocalPosition().x, 100, 0.01f);
    EXPECT_NEAR(a.LocalPosition().y, 25, 0.01f);
    b.Destroy();
    c.Recycle();
    c.SetActive(true);  // reused for something else
    game.world.clock.pauseCount = 1;
    tweens.Rotate(root, 0, 0.5f).InRealTime();
    for (int i = 0; i < 10; ++i) game.RunFrame(0.1f);
    EXPECT_EQ(root.LocalAngle(), 0);
    EXPECT_EQ(counter.eventLog, "");
    game.world.clock.pauseCount = 0;
    for (int i = 0; i < 10; ++i) game.RunFrame(0.1f);
    EXPECT_EQ(a.LocalPosition(), Vec3(100, 50));
    EXPECT_NEAR(c.LocalPosition().y, 25, 0.01f);
    EXPECT_EQ(counter.eventLog, "done ");
}

TEST_F(UiTest, AScaleFromOneNumberKeepsTheShape) {
    Node& node = Node::Make("node", &OpenScreenWith("<EventLogger/>"));
    game.ui.tweens.Scale(node, 1, 1).From(2).WithEasing(Easing::LINEAR);
    for (int i = 0; i < 5; ++i) game.RunFrame(0.1f);
    EXPECT_NEAR(node.LocalScale().x, 1.5f, 0.11f);
    EXPECT_EQ(node.LocalScale().x, node.LocalScale().y);
}

// Screens start most tweens after the frame's update, for example when they count up what the player has won.
TEST_F(UiTest, ANewTweenIsDrawnFromItsStart) {
    Node& node = Node::Make("node", &OpenScreenWith("<EventLogger/>"));
    game.ui.tweens.Scale(node, 1, 1).From(0.2f);
    game.ui.tweens.Move(node, {100, 0}, 1);
    game.world.Draw();
    EXPECT_NEAR(node.LocalScale().x, 0.2f, 0.001f);
    EXPECT_EQ(node.LocalPosition().x, 0);
}

TEST_F(UiTest, ValuesAreWrittenIntoTexts) {
    const struct {
        const char* pattern;
        std::vector<TextValue> values;
        const char* result;  // null if the pattern is refused
    } cases[] = {{"{0} of {1}", {3, "ten"}, "3 of ten"},
                 {"{0} {1:00}:{2:00}", {"2d", 3, 20}, "2d 03:20"},
                 {"{0}", {0.07f * 100}, "7"},
                 {"{0:0.00}s", {1.5}, "1.50s"},
                 {"{0:0.#}", {2.0}, "2"},
                 {"{0:F}", {-0.5}, "-0.50"},
                 {"{0:D4}", {42}, "0042"},
                 {"{0}", {12345678}, "12345678"},
                 {"{0:0.0}", {2.25}, "2.2"},
                 {"{1}", {1}, nullptr},
                 {"{0", {1}, nullptr},
                 {"a } b", {}, nullptr}};
    for (const auto& test : cases) {
        std::string result;
        EXPECT_EQ(Texts::Format(result, test.pattern, test.values), test.result != nullptr) << test.pattern;
        EXPECT_EQ(test.result ? result : "", test.result ? test.result : "") << test.pattern;
    }
}

TEST_F(UiTest, TextsFollowTheLanguageAndReportMissingOnes) {
    Node& root =
        OpenScreenWith("<object name='A'><Rect size='400 60'/><Text key='event/time_left' font='text'/></object>");
    root.Find("A")->Get<Text>()->ShowKey("event/next_reward_in_green", {"<b>"});
    EXPECT_EQ(Play("print A\nlanguage de\nprint A"), "Next gift in <b>\nNächstes Geschenk in <b>\n");
    EXPECT_EQ(errors, std::vector<std::string>());

    OpenScreenWith("\n<object name='B'><Text key='popup/pausse'/></object>");
    ASSERT_FALSE(errors.empty());
    EXPECT_NE(errors[0].find(":2: Text.key: cannot use \"popup/pausse\""), std::string::npos) << errors[0];
}

TEST_F(UiTest, FaultyTranslationsAreReported) {
    const std::filesystem::path folder = testing::TempDir() + "texts_" + std::to_string(getpid());
    for (const char* language : {"en", "de"}) std::filesystem::create_directories(folder / language);
    std::ofstream(folder / "en/menu.txt") << "play = Play {0}\nwon = {0} of {1}\nquit = Quit\n";
    std::ofstream(folder / "de/menu.txt") << "play = Spielen\nwon = Von {1}: {0}\nexit = Ende\nquit: Ende\n";
    Texts texts;
    ASSERT_TRUE(texts.Load(folder, "de"));
    std::string faults;
    for (const std::string& fault : texts.Check()) faults += fault.substr(folder.string().size()) + "\n";
    EXPECT_EQ(faults,
              "/de/menu.txt:1: menu/play holds other values than in English\n"
              "/de/menu.txt:3: no English menu/exit\n"
              "/de/menu.txt:4: no \" = \"\n"
              "/en/menu.txt:3: de lacks menu/quit\n");
    std::filesystem::remove_all(folder);
}

// The width of these words if their lines may be this wide; 0 for any width.
static float TextWidth(const char* words, float room = 0) {
    TextStyle style;
    style.face = FontFace::TEXT;
    TextLayout writing;
    writing.Arrange(words, {.style = &style, .room = {room, 0}, .wrap = true});
    return writing.Size().x;
}

TEST_F(UiTest, NonBreakingSpacesHaveNormalWidthAndEndNoLine) {
    const float line = TextWidth("for 3 s"), shortest = TextWidth("for 3");
    EXPECT_EQ(TextWidth("for 3\u00a0s"), line);
    EXPECT_EQ(TextWidth("for 3 s", line - 1), shortest);
    EXPECT_LT(TextWidth("for 3\u00a0s", line - 1), shortest);  // "for" stands alone
}

TEST_F(UiTest, JapaneseLinesEndNeitherInAWordNorBeforeAUnit) {
    EXPECT_EQ(TextWidth("大きな足がたくさん", TextWidth("大きな足がたく")), TextWidth("足がたくさん"));
    EXPECT_EQ(TextWidth("雪と交換", TextWidth("雪と交")), TextWidth("雪と"));
    EXPECT_EQ(TextWidth("ありがとうございました", TextWidth("ありがとう")),
              TextWidth("ありがとう"));  // a word longer than the line is broken
    EXPECT_EQ(TextWidth("次のランタン", TextWidth("次のランタ")), TextWidth("ランタン"));
    EXPECT_EQ(TextWidth("あと3秒", TextWidth("あと3")), TextWidth("あと"));
}

// Every character of every text must have a glyph in the game's fonts, and no line may be wider than its place.
TEST_F(UiTest, AllLanguagesCanBeWritten) {
    Node& root =
        OpenScreenWith("<object name='A'><Rect size='600 400'/><Text font='title' size='24' wrap='true'/></object>");
    Text& text = *root.Find("A")->Get<Text>();
    Fonts& fonts = game.ui.fonts;
    for (const auto& folder : std::filesystem::directory_iterator(CONTENT "/texts")) {
        if (!folder.is_directory()) continue;
        const std::string language = folder.path().filename().string();
        ASSERT_TRUE(game.ui.texts.Load(CONTENT "/texts", language));
        for (const std::string& fault : game.ui.texts.Check())  // missing translations are shown in English
            EXPECT_NE(fault.find(" lacks "), fault.npos) << fault;
        std::string all;
        for (const auto& file : std::filesystem::directory_iterator(folder))
            if (file.path().stem() != "glossary") all += ReadFile(file.path().string());
        for (size_t at = 0, length; at < all.size(); at += length) {
            for (length = 1; at + length < all.size() && (uint8_t(all[at + length]) & 0xc0) == 0x80;) ++length;
            const std::string letter = all.substr(at, length);
            if (length == 1 || letter == "\u00a0" || letter == "\u202f" || letter == "\u200b") continue;
            GlyphCache& glyphs = fonts.Get({FontFace::DISPLAY, 20});
            Glyph& found = glyphs.GetGlyph(letter);
            if (!found.isPainted) {
                glyphs.Paint(found, letter);
                EXPECT_TRUE(found.ink) << language << " " << letter;
                // The system's fonts come after the game's own eight.
                EXPECT_LT(found.fontIndex, 8) << letter << " is not in content/fonts: run sources/fonts/subset.py";
            }
        }
        text.ShowKey("event/daily_fortune_info");
        game.RunFrame(0.01f);
        EXPECT_LE(text.TextSize().x, 601) << language;
        EXPECT_GT(text.TextSize().y, 90) << language;
    }
    EXPECT_EQ(errors, std::vector<std::string>());
}

TEST_F(UiTest, ExampleScreensHaveNoErrors) {
    EXPECT_EQ(game.world.templates.Check(), std::vector<std::string>());
    EXPECT_EQ(Play("# from the battle into the pause and back\n"), "");
    game.OpenScreen("BattleHudScene");
    EXPECT_EQ(Play("tap Pause\nwait PausePopupScene\nrun 0.4\n"
                   "expect PausePopupScene/Title Tea break\ntap Sound\nexpect PausePopupScene/Sound off\n"
                   "tap Speed"),
              "line 7: tap Speed: Speed is covered by PausePopupScene/Dim\n");
    EXPECT_EQ(game.world.clock.pauseCount, 1);
    EXPECT_EQ(Play("tap PausePopupScene/Resume\ngone PausePopupScene 1\ntap Speed"), "");
    EXPECT_EQ(game.world.clock.pauseCount, 0);
    for (const char* language :
         {"vi", "pt", "th", "zh", "ko", "ja", "de", "it", "es", "fr", "id", "ru", "nl", "tr", "pl"}) {
        ASSERT_TRUE(game.ui.texts.SetLanguage(language));
        for (const char* screen : {"PausePopupScene", "SettingPopupScene", "EnemyListScene", "BagScene"}) {
            Node& node = game.OpenScreen(screen);
            EXPECT_EQ(Play("run 0.05"), "");
            node.Destroy();
            EXPECT_EQ(errors, std::vector<std::string>()) << language << " " << screen;  // all words fit
            errors.clear();
        }
    }
}

TEST_F(UiTest, TheInspectorReportsLayoutFlaws) {
    const auto inspect = [this](const std::string& inside) {
        Node& root = OpenScreenWith("<object name='Ground'><Rect stretch='true'/><Image/></object>" + inside);
        std::string names;
        for (const ScreenChecker::Flaw& flaw : ScreenChecker::Check())
            names += flaw.path.substr(root.name.size() + 1) + ": " + flaw.what.substr(0, flaw.what.find(' ')) + "\n";
        root.Destroy();
        return names;
    };
    const auto words = [](const char* name, const char* place, const char* size, const char* letters) {
        return std::string("<object name='") + name + "' position='" + place + "'><Rect size='" + size +
               "'/><Text text='Read me, please' size='" + letters + "'/></object>";
    };
    const auto button = [](const char* name, const char* place, const char* size) {
        return std::string("<object name='") + name + "' position='" + place + "'><Rect size='" + size +
               "'/><Image sprite='UI/btn_green' slice='30'/><Button/></object>";
    };
    EXPECT_EQ(inspect(words("A", "0 0", "300 40", "24") + button("B", "0 100", "200 80")), "");
    EXPECT_EQ(inspect(words("A", "0 0", "300 40", "12")), "A: letters\n");
    EXPECT_EQ(inspect(words("A", "0 0", "60 40", "24")), "A: too\n");
    EXPECT_EQ(inspect(words("A", "600 0", "300 40", "24")), "A: cut\n");
    EXPECT_EQ(inspect(words("A", "0 0", "300 40", "24") + words("B", "20 10", "300 40", "24")), "A: \"Read\n");
    EXPECT_EQ(inspect(words("A", "0 0", "300 40", "24") + button("B", "90 0", "100 80")), "A: \"Read\n");
    EXPECT_EQ(inspect(button("A", "0 0", "30 80")), "A: smaller\n");
    EXPECT_EQ(inspect(button("A", "620 0", "100 80")), "A: sticks\n");
    EXPECT_EQ(inspect(button("A", "0 0", "100 80") + button("B", "80 0", "100 80")), "A: lies\n");
    EXPECT_EQ(inspect(button("A", "0 0", "100 80") + button("B", "10 0", "180 80")), "A: cannot\n");
}
