#include "../shop/paying_store.h"
#include "base/online/event_list.h"
#include "battle/start_game_data.h"
#include "features/worldmap/hub_button_ui.h"
#include "features/worldmap/hub_hooks.h"
#include "hud/battle_end.h"
#include "player/base_user.h"
#include "player/day_rollover.h"
#include "player/info.h"
#include "player/money.h"
#include "screens/require_popup_scene.h"
#include "screens/ss_scene_manager.h"
#include "ui/toggle.h"

#include <nlohmann/json.hpp>

#include <fstream>

using namespace std::chrono;

// A player who comes once a week, wins, and takes, swaps and buys in every event whatever he can.
class YearOfEvents : public PayingPlayer {
protected:
    YearOfEvents() : calendar(nlohmann::json::parse(std::ifstream(CONTENT "/server.json")).at("calendar")) {
        Engine::onError = [](const std::string& text) { errors.push_back(text); };
        errors.clear();
        StartGameData::Reset();
        for (int map = 0; map < 40; ++map) Profile<Info>().GetMap(map)->Star = 3;
        SSSceneManager::Instance().Screen("MainMenu");
        program.Frame(1);
    }
    ~YearOfEvents() override { EventList::Read("[]"), Engine::onError = nullptr, TimeManager::Reset(); }

    void ComeOn(sys_days day) {
        TimeManager::Reset();
        TimeManager::Instance().Setup(day + 12h, true);
        auto list = nlohmann::json::array();
        for (const auto& event : calendar)
            for (const std::string start : event["starts"]) {
                const month_day date = month(unsigned(std::stoi(start))) / std::stoi(start.substr(3));
                for (const year y : {year_month_day(day).year() - years(1), year_month_day(day).year()}) {
                    const sys_days begin = y / date, end = begin + days(event["days"]);
                    if (begin > day || end <= day) continue;
                    for (const int type : event["types"])
                        list.push_back({{"0", start + std::to_string(int(y))},
                                        {"1", type},
                                        {"2", ""},
                                        {"3", event.contains("data") ? event["data"].dump() : ""},
                                        {"4", begin.time_since_epoch() / 1s},
                                        {"5", end.time_since_epoch() / 1s}});
                }
            }
        ASSERT_TRUE(EventList::Read(list.dump()));
        DayRollover::Run();
        HubHooks::RefreshDay();
    }
    static std::vector<std::string> Scenes() {
        std::vector<std::string> scenes;
        for (const std::string& button : HubHooks::Buttons(HubHooks::LEFT))
            if (button.starts_with("WorldMap/Event_"))
                scenes.push_back(World::Get().templates.Get(button)->Get<HubButtonUI>()->scene);
        return scenes;
    }
    // Answers what is asked, until the event is in front again.
    void Return(const std::string& scene) {
        for (int i = 0; i < 60; ++i) {
            program.Frame(0.25f);
            SSController* front = SSSceneManager::Instance().Front();
            if (SSSceneManager::Instance().IsBusy() || !front || front->IsNotice) continue;
            if (front->GetNode().name == scene) return;
            if (auto* question = dynamic_cast<RequirePopupScene*>(front)) question->OnClickBtn(1);
            else SSSceneManager::Instance().Close();
        }
        const SSController* front = SSSceneManager::Instance().Front();
        throw std::runtime_error(scene + " is behind " + (front ? front->GetNode().name : "nothing"));
    }
    void PressAll(const std::string& scene, std::initializer_list<const char*> names) {
        SSSceneManager::Instance().AddScreen(scene);
        Return(scene);
        Node& root = SSSceneManager::Instance().Front()->GetNode();
        std::vector<Toggle*> tabs;
        root.GetAll(tabs);
        for (Toggle* tab : tabs) {
            if (!tab->GetNode().IsActive()) continue;
            tab->Click();
            std::vector<Button*> buttons;
            root.GetAll(buttons);
            const std::vector<Ref<Button>> all(buttons.begin(), buttons.end());
            for (const Ref<Button>& button : all) {
                const auto isMeant = [&](const char* name) { return button->GetNode().name.starts_with(name); };
                if (!button || !button->GetNode().IsActive() || !button->interactable ||
                    std::ranges::none_of(names, isMeant))
                    continue;
                button->Click();
                if (button && button->interactable) button->Click();  // an eager finger
                Return(scene);
                ++pressed;
            }
        }
        SSSceneManager::Instance().Close(true);
        program.Frame(0.3f);
    }
    static float Wealth() { return Profile<Money>().Gem() + Profile<Money>().Crystal(); }

    const nlohmann::json calendar;
    int pressed = 0;
    static inline std::vector<std::string> errors;
};

TEST_F(YearOfEvents, GivesNothingTwiceAndHasNoFaults) {
    std::set<std::string> seen;
    for (sys_days day = 2027y / 1 / 2; day < sys_days(2028y / 1 / 1); day += days(7)) {
        ComeOn(day);
        for (const std::string& scene : Scenes()) {
            SCOPED_TRACE(scene + " on day " + std::to_string((day - sys_days(2027y / 1 / 1)).count()));
            seen.insert(scene);
            RewardGamePlayData battle;
            battle.isVictory = true, battle.numberStar = 3, battle.mapId = 25;
            BattleEnd::Rewarding.Raise(battle);
            PressAll(scene, {"Claim", "Day_", "Take", "Exchange_", "Buy_", "Light"});
            PressAll(scene, {"Claim", "Day_", "Take"});
            const float before = Wealth();
            PressAll(scene, {"Claim", "Day_", "Take"});
            EXPECT_EQ(Wealth(), before) << "something was given twice";
            EXPECT_EQ(errors, std::vector<std::string>());
            errors.clear();
        }
    }
    EXPECT_GE(seen.size(), 13u);
    EXPECT_GT(pressed, 150);
}
