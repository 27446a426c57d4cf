#pragma once
#include "conversation_scene.h"
#include "hud/after_battle.h"

// The end of the campaign: a last conversation, then the curtains close. After the last battle it is a main screen, and
// LastMapStory::then opens the next one. Otherwise it is a popup without `then`, which just closes.
class DialogEndGamePopupScene : public ScreenWithData<LastMapStory, ConversationScene> {
public:
    int lineCount = 0;      // lines of the conversation; each has its own text key
    Ref<TweenClips> clips;  // "closing" closes the curtains, "fade" hides the button
    Ref<Node> dialogBoard, skipGo, continueGo;
    std::string backgroundSound, cutSceneSound;  // music during the conversation and after it
    FIELDS(ConversationScene, lineCount, clips, dialogBoard, skipGo, continueGo, backgroundSound, cutSceneSound)
    OPERATIONS(ConversationScene, OnClickSkipButton, OnClickContinue)

    void OnOpen() override { OnOpenWith({}); }
    void OnOpenWith(const LastMapStory& story) override;
    void OnBackKeyPressed() override { OnClickSkipButton(); }
    void OnClickSkipButton();  // skips first the conversation, then the curtains
    void OnClickContinue();

protected:
    void Finish() override;

private:
    Routine DrawingCurtains();
    std::function<void()> m_onContinue;
    bool m_isDialogOver = false, m_hasEnded = false;
};
