#pragma once
#include "hud/after_battle.h"
#include "story_scene.h"

// How the campaign ends: a last conversation, then the King gets his curtains. After the last battle it is given what
// to run, hands over to that and stays on the screen, so that nobody sees the battle again; seen once more it just
// closes.
class DialogEndGamePopupScene : public ScreenOf<LastStory, StoryScene> {
public:
    int lines = 0;     // the texts have one key for each
    Ref<Clips> scene;  // "closing" draws the curtains, "fade" takes the button away
    Ref<Node> board, skipGo, continueGo;
    std::string backgroundSound, cutSceneSound;  // music: while they talk, and after it
    FIELDS(StoryScene, lines, scene, board, skipGo, continueGo, backgroundSound, cutSceneSound)
    OPERATIONS(StoryScene, OnClickSkipButton, OnClickContinue)

    void OnOpen() override { OnSet({}); }
    void OnSet(const LastStory& story) override;
    void OnBackKeyPressed() override { OnClickSkipButton(); }
    void OnClickSkipButton();  // first the words, then the curtains
    void OnClickContinue();

protected:
    void Finish() override;

private:
    Routine DrawingCurtains();
    std::function<void()> m_next;
    bool m_hasTalked = false, m_hasEnded = false;
};
