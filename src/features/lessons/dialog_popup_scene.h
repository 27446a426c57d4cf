#pragma once
#include "story_scene.h"

// A conversation: the text "tutorial/dialog_<map>_<number>" has all its lines, with @ between them.
struct Conversation {
    int mapID = 0, dialogID = 0;
    std::vector<std::string> characters;  // portraits
    RECORD_FIELDS(mapID, dialogID, characters)
    static constexpr const char* scene = "DialogPopupScene";
};

// Shows a conversation, and goes by itself after it.
class DialogPopupScene : public ScreenOf<Conversation, StoryScene> {
public:
    Ref<Node> gamePlayGo;  // only in the first lesson: its "Skip" is a SkipLesson
    Ref<Node> signIn;      // for who has a copy of his game elsewhere
    FIELDS(StoryScene, gamePlayGo, signIn)
    void OnSet(const Conversation& conversation) override;

protected:
    void Finish() override { Start(Leaving()); }

private:
    Routine Leaving();
};
