#pragma once
#include "conversation_scene.h"

// A conversation: the text "tutorial/dialog_<map>_<number>" has all its lines, with @ between them.
struct Conversation {
    int mapID = 0, dialogID = 0;
    std::vector<std::string> characters;  // portraits
    RECORD_FIELDS(mapID, dialogID, characters)
    static constexpr const char* scene = "DialogPopupScene";
};

// Shows a conversation, and goes by itself after it.
class DialogPopupScene : public ScreenWithData<Conversation, ConversationScene> {
public:
    Ref<Node> skipTutorialGo;  // only in the first lesson: its "Skip" is a SkipTutorialButton
    Ref<Node> restoreGo;       // for who has a copy of his game elsewhere
    FIELDS(ConversationScene, skipTutorialGo, restoreGo)
    void OnOpenWith(const Conversation& conversation) override;

protected:
    void Finish() override { Start(Leaving()); }

private:
    Routine Leaving();
};
