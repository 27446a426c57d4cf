#pragma once
#include "conversation_scene.h"
#include "hud/after_battle.h"

// How the campaign ends: a last conversation, then the King gets his curtains. After the last battle it is given what
// to run, hands over to that and stays on the screen, so that nobody sees the battle again; seen once more it just
// closes.
class DialogEndGamePopupScene : public ScreenWithData<LastStory, ConversationScene> {
public:
    int lineCount = 0;      // the texts have one key for each
    Ref<TweenClips> clips;  // "closing" draws the curtains, "fade" takes the button away
    Ref<Node> dialogBoard, skipGo, continueGo;
    std::string backgroundSound, cutSceneSound;  // music: while they talk, and after it
    FIELDS(ConversationScene, lineCount, clips, dialogBoard, skipGo, continueGo, backgroundSound, cutSceneSound)
    OPERATIONS(ConversationScene, OnClickSkipButton, OnClickContinue)

    void OnOpen() override { OnOpenWith({}); }
    void OnOpenWith(const LastStory& story) override;
    void OnBackKeyPressed() override { OnClickSkipButton(); }
    void OnClickSkipButton();  // first the words, then the curtains
    void OnClickContinue();

protected:
    void Finish() override;

private:
    Routine DrawingCurtains();
    std::function<void()> m_onContinue;
    bool m_isDialogOver = false, m_hasEnded = false;
};
