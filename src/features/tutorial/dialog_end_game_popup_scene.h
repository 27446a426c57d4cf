#pragma once
#include "conversation_scene.h"
#include "hud/after_battle.h"

// The end of the campaign: a last conversation, then the heroes walk home and light the lanterns of all villages. After
// the last battle it is a main screen, and LastMapStory::then opens the next one. Otherwise it is a popup without
// `then`, which just closes.
class DialogEndGamePopupScene : public ScreenWithData<LastMapStory, ConversationScene> {
public:
    struct Sound {
        std::string name;
        float time = 0;  // seconds after the conversation
        RECORD_FIELDS(name, time)
    };
    int lineCount = 0;      // lines of the conversation; each has its own text key
    Ref<TweenClips> clips;  // "closing" is the way home, "fade" hides the button
    Ref<Node> dialogBoard, skipGo, continueGo;
    Ref<Node> road, hero;                        // hero: a template with a WalkingFigure; its copies walk on the road
    Ref<Node> villages;                          // from the farthest to the nearest
    std::string backgroundSound, cutSceneSound;  // music during the conversation and after it
    std::vector<Sound> sound;
    // The heroes leave the mountain one after another, and stop side by side. Seconds and canvas units.
    float walkStart = 0, walkPause = 0, walkSpeed = 1, firstPlace = 0, placeSpacing = 0;
    float lightStart = 0, lightPause = 0;  // seconds; the pause shrinks with each village
    FIELDS(ConversationScene, lineCount, clips, dialogBoard, skipGo, continueGo, road, hero, villages, backgroundSound,
           cutSceneSound, sound, walkStart, walkPause, walkSpeed, firstPlace, placeSpacing, lightStart, lightPause)
    OPERATIONS(ConversationScene, OnClickSkipButton, OnClickContinue)

    void OnOpen() override { OnOpenWith({}); }
    void OnOpenWith(const LastMapStory& story) override;
    void OnBackKeyPressed() override { OnClickSkipButton(); }
    void OnClickSkipButton();  // skips first the conversation, then the way home
    void OnClickContinue();

protected:
    void Finish() override;

private:
    void AddHeroes();
    Routine GoingHome();
    Routine PlayingSounds();
    Routine LeavingTheMountain();
    Routine LightingVillages();
    std::function<void()> m_onContinue;
    bool m_isDialogOver = false, m_hasEnded = false;
};
