#pragma once
#include "conversation_scene.h"

// A conversation. Its lines are in the text "tutorial/dialog_<mapID>_<dialogID>", separated by @.
struct Conversation {
    int mapID = 0, dialogID = 0;
    std::vector<std::string> characters;  // pictures of all characters
    RECORD_FIELDS(mapID, dialogID, characters)
    static constexpr const char* scene = "DialogPopupScene";
};

// Shows a conversation and closes after the last line.
class DialogPopupScene : public ScreenWithData<Conversation, ConversationScene> {
public:
    Ref<Node> skipTutorialGo;  // has a SkipTutorialButton; shown only in the first tutorial
    Ref<Node> restoreGo;       // restores a game from another device; hidden without a server
    FIELDS(ConversationScene, skipTutorialGo, restoreGo)
    void OnOpenWith(const Conversation& conversation) override;

protected:
    void Finish() override { Start(Leaving()); }

private:
    Routine Leaving();
};
