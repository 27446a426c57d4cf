#include "../played_screens.h"
#include "ui/button.h"
#include "ui/text.h"

// The developers' screen that plays the clips of all units.
class ClipPreviews : public PlayedScreens {
protected:
    ClipPreviews() {
        Engine::onError = [](const std::string& text) { ADD_FAILURE() << text; };
        SetDrawingEnabled(program.renderer, false);
        ScreenStack::Instance().OpenMain("ClipPreview");
        WaitUntilIdle();
    }
    ~ClipPreviews() override { Engine::onError = nullptr; }
    static const Node& Screen() { return ScreenStack::Instance().Front()->GetNode(); }
    static std::vector<Ref<Button>> ButtonsIn(const char* list) {
        std::vector<Button*> all;
        Screen().Find("Tools")->Find("Safe")->Find(list)->GetAll(all);
        std::erase_if(all, [](const Button* button) { return !button->IsActive(); });
        return {all.begin(), all.end()};
    }
    static void Click(const char* list, std::string_view name) {
        for (const Ref<Button>& button : ButtonsIn(list))
            if (button->GetNode().name == name) return button->Click();
        ADD_FAILURE() << "no button " << name;
    }
};

// Skills and events of clips expect a battle. Here they find a single opponent, no map and no waves.
TEST_F(ClipPreviews, PlayEachClipOfEachUnit) {
    for (const Ref<Button>& unit : ButtonsIn("Left")) {
        unit->Click();
        for (const Ref<Button>& clip : ButtonsIn("Right")) {
            SCOPED_TRACE(unit->click.text + " " + clip->click.text);
            clip->Click();
            for (int i = 0; i < 15; ++i) program.RunFrame(0.1f);
        }
    }
}

TEST_F(ClipPreviews, ShowWhatTheEventsStart) {
    struct Case {
        const char *unit, *clip;
        std::vector<std::string> lines;
    };
    for (const auto& [unit, clip, lines] : {Case{"bram", "attack", {"Attack", "sound battle/sword_swing", "hit "}},
                                            Case{"harpy", "skill0", {"DropRock", "sound battle/golem_throw", "hit "}},
                                            Case{"old_avalanche", "skill1", {"Smash", "sound ", "hit "}}}) {
        Click("Left", unit), Click("Right", clip);
        for (int i = 0; i < 15; ++i) program.RunFrame(0.1f);
        const std::string log = Screen().Find("Tools")->Find("Safe")->Find("Log")->Get<Text>()->ShownText();
        for (const std::string& line : lines) EXPECT_NE(log.find(line), log.npos) << "no " << line << " in " << log;
    }
}
