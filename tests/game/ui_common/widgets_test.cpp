#include "../touch_simulator.h"
#include "app/program.h"
#include "base/kest_analytics.h"
#include "picture/headless.h"
#include "screens/badge_ui.h"
#include "screens/cells.h"
#include "screens/dropdown_accordion.h"
#include "screens/screen_stack.h"
#include "screens/snap_scroll_view.h"
#include "screens/take_button_ui.h"
#include "screens/timed_button_ui.h"
#include "ui/toggle.h"

#include <SDL.h>
#include <gtest/gtest.h>

namespace {

struct TestCell : Component {};
REGISTER_COMPONENT(TestCell)

// Tests the widgets that all screens share.
struct Widgets : testing::Test, Engine::Tracked {
    Program program{MakeHeadlessRenderer(1280, 720), CONTENT};
    int clicks = 0;
    std::string reported;

    Widgets() {
        program.world.templates.AddFolder(TESTS "/game/ui_common/templates");
        ScreenStack::Instance().OpenMain("WidgetsScene");
        Run(0.2f);
    }
    void Run(float seconds) {
        for (float time = 0; time < seconds - 0.001f; time += 0.05f) program.RunFrame(0.05f);
    }
    Node& Find(const char* name) { return *ScreenStack::Instance().Front()->GetNode().Find(name); }
    template<class T>
    T& Get(const char* name) {
        return *Find(name).Get<T>();
    }
    std::string ShownText(const char* name) {
        const Text* text = Find(name).GetInChildren<Text>();
        return text && text->IsActive() ? const_cast<Text*>(text)->ShownText() : "";
    }
    void Tap(const char* name) {
        const Vec2 at = Layout::FrameOf(Find(name)).Middle();
        SDL_Event event{};
        event.button.button = SDL_BUTTON_LEFT;
        event.button.x = int(at.x), event.button.y = int(at.y);
        for (const uint32_t type : {SDL_MOUSEBUTTONDOWN, SDL_MOUSEBUTTONUP}) {
            event.type = type;
            program.ui.input.Handle(event);
        }
    }
    void CountClick() { ++clicks; }
    void OnReport(const std::string& name, const KestAnalytics::Details& details) {
        const auto detail = [&](const char* key) { return KestAnalytics::ToText(details.at(key)); };
        reported += name + " " + detail("category") + "/" + detail("name") + " ";
    }
};

}  // namespace

TEST_F(Widgets, BadgesShowTheirCounts) {
    Badges::Set(BadgeType::Quest, 3);
    EXPECT_EQ(ShownText("QuestNews"), "3");
    EXPECT_EQ(ShownText("ShopNews"), "");
    EXPECT_EQ(ShownText("AllNews"), "3");
    Badges::Set(BadgeType::Quest, 10);
    EXPECT_EQ(ShownText("QuestNews"), "9+") << "larger numbers are not shown";
    Badges::Set(BadgeType::Quest, 1);
    EXPECT_EQ(ShownText("QuestNews"), "!");
    Badges::Set(BadgeType::Vip, 2);
    EXPECT_EQ(ShownText("AllNews"), "!") << "VIP is not part of this badge";
    Badges::Set(BadgeType::Shop, 2);
    EXPECT_EQ(ShownText("AllNews"), "3");
    Badges::Set(BadgeType::Shop, 0);
    EXPECT_EQ(ShownText("AllNews"), "!");

    ScreenStack::Instance().ReopenMain();
    Run(0.3f);
    EXPECT_EQ(ShownText("QuestNews"), "!") << "set before the screen opened";
    Run(30);  // long enough for the badge's animation
    Badges::Set(BadgeType::Quest, 0);
    EXPECT_EQ(ShownText("QuestNews"), "");
}

TEST_F(Widgets, DoubleTapsCountOnce) {
    KestAnalytics::EventLogged.Add<&Widgets::OnReport>(this);
    auto& quests = Get<BaseButtonUI>("Quests");
    quests.SetData(Bind<&Widgets::CountClick>(this));
    quests.SetData(Bind<&Widgets::CountClick>(this));  // replaces the first handler
    Run(0.4f);
    Tap("Quests"), Tap("Quests");
    EXPECT_EQ(clicks, 1);
    Run(0.4f);
    Tap("Quests");
    EXPECT_EQ(clicks, 2);
    EXPECT_EQ(reported, "button_click menu/quests button_click menu/quests ");
    Run(0.4f);
    quests.interactable = false;
    Tap("Quests");
    EXPECT_EQ(clicks, 2);
}

TEST_F(Widgets, CountDown) {
    auto& left = Get<TimeRemainUI>("Left");
    const auto shown = [&](float after) {
        Run(after);
        return ShownText("Left");
    };
    left.StartCountdown(360000);
    EXPECT_EQ(shown(0), "100:00:00");
    left.StartCountdown(3);
    for (const char* time : {"00:00:02", "00:00:01", "00:00:00"}) EXPECT_EQ(shown(1.01f), time);
    left.StartCountdown(86401, TimeRemainFormatType::DDHHMMSS);
    EXPECT_EQ(shown(0), "1d 00:00:01");
    EXPECT_EQ(shown(2.02f), "23:59:59") << "less than a day is shown without days";
    left.StartCountdown(2, "label/version", "quest/time_limited");
    EXPECT_EQ(shown(0), "Version 00:00:02");
    left.Stop();
    EXPECT_EQ(shown(1), "Version 00:00:02");
    left.StartCountdown(0, "label/version", "quest/time_limited");
    EXPECT_EQ(shown(0), "No hurry");

    left.normalTint = {1, 2, 3, 255}, left.lastDayTint = {4, 5, 6, 255};
    left.StartCountdown(86401);
    EXPECT_EQ(Get<Text>("Left").color, left.normalTint);
    Run(1.01f);
    EXPECT_EQ(Get<Text>("Left").color, left.lastDayTint) << "exactly a day";

    auto& offer = Get<TimedButtonUI>("Offer");
    offer.SetData(true, 2, Bind<&Widgets::CountClick>(this));
    Tap("Offer");
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(ShownText("Offer"), "00:00:02");
    Run(2.1f);
    EXPECT_FALSE(offer.IsActive());
    offer.SetData(false, 5, {});
    EXPECT_FALSE(offer.IsActive());
}

TEST_F(Widgets, ClaimButtonsShowWhatHasBeenClaimed) {
    auto& claim = Get<TakeButtonUI>("Claim");
    const auto says = [&](bool isInteractable, bool isReceived, const char* name) {
        claim.SetData(isInteractable, isReceived, name);
        return ShownText("Claim") + (claim.interactable ? "" : ", disabled");
    };
    EXPECT_EQ(says(true, false, ""), "Take");
    EXPECT_EQ(says(true, false, "500"), "500");
    EXPECT_EQ(says(false, true, "500"), "Taken, disabled");
}

TEST_F(Widgets, ListsReuseTheirCells) {
    Node& list = Find("List");
    const Node& model = *program.world.templates.Get("TestCell");
    const auto shown = [&](size_t count) {
        EXPECT_EQ(GetCells<TestCell>(list, model, count).size(), count);
        return std::ranges::count_if(list.Children(), &Node::IsActiveSelf);
    };
    EXPECT_EQ(shown(5), 5);
    EXPECT_EQ(shown(3), 3);
    EXPECT_EQ(list.Children().size(), 5u);
    EXPECT_EQ(shown(8), 8);
}

TEST_F(Widgets, PagesAndMenusFold) {
    auto& pages = Get<SnapScrollView>("Pages");
    const auto turn = [&](int offset) {
        pages.ScrollPages(offset);
        Run(0.4f);
        return std::to_string(pages.CurrentPage()) + (Get<Button>("Previous").interactable ? " <" : "") +
               (Get<Button>("Next").interactable ? " >" : "");
    };
    EXPECT_EQ(turn(-1), "0 >");
    EXPECT_EQ(turn(1), "1 < >");
    EXPECT_EQ(turn(5), "3 <");

    auto& menu = Get<DropdownAccordion>("Menu");
    menu.OnClickExpandBottomMenu();
    Run(0.4f);
    EXPECT_FALSE(Find("Second").IsActive());
    EXPECT_FLOAT_EQ(menu.bottomMenu->spacing.x, -80);
    menu.OnClickExpandBottomMenu();
    EXPECT_TRUE(Find("Second").IsActive());
    Run(0.4f);
    EXPECT_FLOAT_EQ(menu.bottomMenu->spacing.x, 20);
}

TEST_F(Widgets, LightShowsEachTouch) {
    const Node& lights = Instantiate(*program.world.templates.Get("TouchEffect"), nullptr);
    TouchSimulator fingers([](float) {});
    for (const Vec2 at : {Vec2{200, 100}, {900, 600}, {640, 300}, {300, 500}}) {
        fingers.SendTouch(SDL_FINGERDOWN, 1, at);
        Run(0.05f);
        const auto isThere = [&](const Node* light) {
            return light->IsActive() && (Layout::FrameOf(*light).Middle() - at).Length() < 1;
        };
        EXPECT_TRUE(std::ranges::any_of(lights.Children(), isThere)) << at.x;
        fingers.SendTouch(SDL_FINGERUP, 1, at);
    }
}
