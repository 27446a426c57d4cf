#pragma once
#include "../accepted_findings.h"
#include "../all_screens.h"
#include "../shop/instant_store.h"
#include "base/log.h"
#include "base/online/event_schedule.h"
#include "base/random.h"
#include "base/start_step.h"
#include "battle/battle.h"
#include "battle/map_controller.h"
#include "sample_player.h"
#include "screens/screen_stack.h"
#include "ui/screen_checker.h"
#include "ui/scroll_view.h"
#include "ui/text.h"
#include "ui/toggle.h"

#include <SDL.h>

#include <cstdlib>
#include <regex>
#include <set>

struct ScreenShape {
    const char* name;
    int width, height;
};
inline constexpr ScreenShape kScreenShapes[]{{"16x9", 1280, 720}, {"4x3", 1280, 960}, {"20x9", 1600, 720}};

// Shows the screens in one language to a player who owns much of everything, while all events run at once.
class Looks : public PayingPlayer, public testing::WithParamInterface<const char*> {
protected:
    explicit Looks(bool isRich = true, const char* shownLanguage = GetParam()) : language(shownLanguage) {
        Log::isInfoEnabled = false;
        Engine::onError = [](const std::string& text) { errors.insert(text); };
        errors.clear();
        Random::Seed(16);
        SetDrawingEnabled(program.renderer, false);
        program.ui.texts.SetLanguage(language);
        BuildSettings::Instance().fanPageLink = BuildSettings::Instance().groupLink = "shown, but cannot be opened";
        StartStep::RunAll();  // tables hold names in this language
        if (isRich) EnrichPlayer();
        AnnounceAllEvents();
        if (Node* notice = program.world.Root().Find("AchievementNotice")) notice->Destroy();  // covers some maps
    }
    ~Looks() override {
        EventSchedule::ReplaceWith("[]");
        Engine::onError = nullptr;
        Log::isInfoEnabled = true;
    }

    // Some screens open popups by themselves.
    void ClosePopups(const std::string& screen) {
        ScreenStack& screens = ScreenStack::Instance();
        for (int i = 0; i < 5 && screens.Front() && screens.Front()->GetNode().name != screen; ++i) {
            screens.Close(true);
            WaitUntilIdle();
        }
    }
    virtual void CheckScreen(const std::string& name) {
        for (const ScreenShape& shape : kScreenShapes) {
            program.ui.Resize(shape.width, shape.height);
            program.RunFrame(0.01f);
            if (pictureFolder) SaveScreenshot(name + "_" + language + "_" + shape.name + ".png", shape);
            for (const ScreenChecker::Flaw& flaw : ScreenChecker::Check())
                AddFlaw(flaw.path + ": " + flaw.what, shape.name);
        }
        program.ui.Resize(kScreenShapes[0].width, kScreenShapes[0].height);
        CheckContent();
    }
    // Reports empty lists that no text explains, and texts with unfilled placeholders or words of another language.
    void CheckContent() {
        const Screen* front = ScreenStack::Instance().Front();
        if (!front) return;
        std::vector<ScrollView*> lists;
        std::vector<Text*> texts;
        front->GetNode().GetAll(lists), front->GetNode().GetAll(texts);
        std::erase_if(texts, [](const Text* text) { return !text->IsActive(); });
        for (const ScrollView* list : lists) {
            const Node* content = list->IsActive() ? list->content : nullptr;
            const auto isShown = [](const Node* child) { return child->IsActive(); };
            if (!content || std::ranges::any_of(content->Children(), isShown)) continue;
            const LayoutFrame frame = Layout::FrameOf(list->GetNode());
            const auto isOnIt = [&](Text* text) {
                return !text->ShownText().empty() && frame.Contains(Layout::FrameOf(text->GetNode()).Middle());
            };
            if (std::ranges::none_of(texts, isOnIt))
                AddFlaw(front->GetNode().name + "/" + list->GetNode().name + ": nothing in it", "");
        }
        static const std::set<std::string> kOtherScripts{"ru", "th", "ja"};
        static const std::regex kBroken("\\{\\d");
        for (Text* text : texts) {
            const std::string& words = text->ShownText();
            if (std::regex_search(words, kBroken) ||
                (kOtherScripts.contains(language) && std::regex_search(words, kLatinWord) && !IsUntranslated(words)))
                AddFlaw(front->GetNode().name + "/" + text->GetNode().name + ": wrong text: \"" + words + "\"", "");
            if (IsFaint(*text))
                AddFlaw(front->GetNode().name + "/" + text->GetNode().name + ": faint colour: \"" + words + "\"", "");
        }
    }
    // Whether letters without an outline have too little contrast both with paper and with dark plates. The limits are
    // those of the Web Content Accessibility Guidelines.
    static bool IsFaint(const Text& text) {
        const TextStyle* style = text.font;
        if (!style || style->outlineWidth > 0) return false;
        const auto luminance = [](Tint colour) {
            const auto linear = [](uint8_t value) { return std::pow(float(value) / 255, 2.2f); };
            constexpr float kStrayLight = 0.05f;
            return 0.2126f * linear(colour.r) + 0.7152f * linear(colour.g) + 0.0722f * linear(colour.b) + kStrayLight;
        };
        constexpr Tint kPaper{245, 229, 190}, kPlate{43, 26, 18};
        const float letters = luminance(text.color.a > 0 ? text.color : style->topColour);
        const bool isLarge = (text.size > 0 ? text.size : style->size) >= 24;
        return std::max(luminance(kPaper) / letters, letters / luminance(kPlate)) < (isLarge ? 3 : 4.5f);
    }
    // New texts are shown in English until they are translated. sources/texts/check.py lists them.
    bool IsUntranslated(const std::string& words) {
        if (!untranslated) {
            untranslated.emplace();
            static const std::regex kValue("\\{\\d[^}]*\\}");  // a placeholder, filled in when the text is shown
            for (const std::string& line : program.ui.texts.Check()) {
                const size_t key = line.rfind(" lacks ");
                const std::string text = key == line.npos ? "" : program.ui.texts.Get(line.substr(key + 7));
                for (std::sregex_token_iterator part(text.begin(), text.end(), kValue, -1), end; part != end; ++part)
                    if (std::regex_search(part->str(), kLatinWord)) untranslated->push_back(*part);
            }
        }
        return std::ranges::any_of(*untranslated, [&](const auto& text) { return words.find(text) != words.npos; });
    }
    void AddFlaw(const std::string& flaw, const std::string& shape) {
        if (!exceptions.Contains(flaw)) flaws[flaw].insert(shape);
    }
    void ReportFlaws() {
        for (const std::string& error : errors) AddFlaw(error, "");
        for (const auto& [flaw, shapes] : flaws) {
            std::string where;
            for (const std::string& shape : shapes) where += " " + shape;
            ADD_FAILURE() << flaw << where;
        }
    }
    // SCREEN=ShopScene checks that screen alone, PICTURES=FOLDER saves pictures of all screens that are checked.
    void CheckAllScreens(const std::vector<std::string>& names = AllScreens()) {
        ScreenStack& screens = ScreenStack::Instance();
        const char* only = std::getenv("SCREEN");
        for (const std::string& name : names) {
            if (only && name != only) continue;
            screens.OpenMain(SampleTarget(name));
            WaitUntilIdle(35);  // chests and stars have long animations
            ClosePopups(name);
            CheckWithTabs(name);
            screens.OpenMain("MainMenu");
            WaitUntilIdle();
        }
        ReportFlaws();
    }
    // Pages that are a few taps away from a screen, and the battle.
    void CheckDeeperPages() {
        struct Page {
            const char *screen, *taps;
        };
        constexpr Page kPages[]{
            {"WorldMap", "tap Worlds/Night\nrun 1\n"},
            {"WorldMap", "tap Left/More\nrun 0.5\n"},
            {"WorldMap", "tap Right/More\nrun 0.5\n"},
            {"EncyclopediaScene", "tap Menu/Tips\nrun 0.3\n"},
            {"EncyclopediaScene", "tap Menu/Enemies\nrun 0.3\n"},
            {"EncyclopediaScene", "tap Menu/Towers\nrun 0.3\n"},
            {"EncyclopediaScene", "tap Menu/Runes\nrun 0.3\n"},
            {"RuneScene", "tap Bag_0\nrun 0.3\n"},
            {"RuneScene", "tap Slot_0\nrun 0.3\n"},
            {"RuneScene", "tap Slot_0\nrun 0.2\ntap Bag_0\nrun 0.3\n"},
            {"RuneScene", "tap Bag_0\nrun 0.2\ntap RuneScene/Enhance\nrun 0.3\n"},
            {"RuneScene", "tap Bag_10\nrun 0.2\ntap RuneScene/Compose\nrun 0.3\n"},
            {"RuneScene", "tap Bag_0\nrun 0.2\ntap RuneScene/Sell\nrun 0.3\n"},
            {"GamePlay", "gone LoadingScene/Shield 600\nrun 1\n"},
            {"GamePlay", "gone LoadingScene/Shield 600\nrun 1\ntap TowerPoint_1\nrun 0.5\n"},
            {"GamePlay",
             "gone LoadingScene/Shield 600\nrun 1\ntap TowerPoint_1\nrun 0.5\ntap Ring/Option_0\nrun 0.5\n"},
            {"GamePlay",
             "gone LoadingScene/Shield 600\nrun 1\ntap TowerPoint_1\nrun 0.5\ntap Ring/Option_0\nrun 0.3\ntap "
             "Ring/Option_0\nrun 1\n"
             "tap TowerPoint_1\nrun 0.5\n"},
            {"GamePlay", "gone LoadingScene/Shield 600\nwait Hero_0 600\nrun 1\nhold Hero_0\nrun 0.5\n"},
        };
        ScreenStack& screens = ScreenStack::Instance();
        program.ui.Resize(kScreenShapes[0].width, kScreenShapes[0].height);
        for (size_t i = 0; i < std::size(kPages); ++i) {
            screens.OpenMain(SampleTarget(kPages[i].screen));
            WaitUntilIdle(35);
            if (MapController* map = Battle::Current().map)
                map->FinishLoading();  // the waiting time here is too short to paint the map
            WaitUntilIdle(35);
            ClosePopups(kPages[i].screen);
            EXPECT_EQ(Play(kPages[i].taps), "") << kPages[i].screen;
            CheckScreen(std::string(kPages[i].screen) + "_" + std::to_string(i));
            screens.OpenMain("MainMenu");
            WaitUntilIdle();
        }
        ReportFlaws();
    }
    void SaveScreenshot(const std::string& file, const ScreenShape& shape) {
        SDL_SetWindowSize(SDL_RenderGetWindow(program.renderer), shape.width, shape.height);
        SetDrawingEnabled(program.renderer, true);
        program.RunFrame(0.01f);
        SavePng(program.renderer, std::string(pictureFolder) + "/" + file);
        SetDrawingEnabled(program.renderer, false);
    }
    void CheckWithTabs(const std::string& name) {
        CheckScreen(name);
        Screen* front = ScreenStack::Instance().Front();
        if (!front) return;
        std::vector<Toggle*> all;
        front->GetNode().GetAll(all);
        const std::vector<Ref<Toggle>> tabs(all.begin(), all.end());
        for (const Ref<Toggle>& tab : tabs) {
            if (!tab || !tab->IsActive() || tab->isOn || !tab->GetNode().GetInParents<ToggleGroup>()) continue;
            const std::string at = name + "[" + tab->GetNode().name + "]";
            tab->Click();
            WaitUntilIdle();
            CheckScreen(at);
        }
    }

    const std::string language;
    static inline const std::regex kLatinWord{"[A-Za-z][a-z]{2,}"};
    const char* const pictureFolder = std::getenv("PICTURES");
    const AcceptedFindings exceptions{TESTS "/game/looks/exceptions.txt"};
    std::map<std::string, std::set<std::string>> flaws;  // each flaw with the screen shapes that show it
    std::optional<std::vector<std::string>> untranslated;
    static inline std::set<std::string> errors;
};
