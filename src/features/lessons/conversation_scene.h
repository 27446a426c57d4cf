#pragma once
#include "screens/screen.h"
#include "ui/text.h"
#include "ui/tween_clips.h"

// Two who talk with each other, line by line, while the battle waits. A tap goes on. Who is silent steps back into the
// shade. In the texts a line is "who_side_words": who is a place in the list of characters, side is 0 or 1.
class ConversationScene : public Screen {
public:
    std::vector<Ref<TweenClips>> speakers;  // left and right
    std::vector<std::string> characters;
    Ref<Text> dialogText;
    FIELDS(Screen, speakers, characters, dialogText)
    OPERATIONS(Screen, OnTap, OnSkip, OnIPlayedBeforeButtonClick)

    void OnTap();
    void OnSkip();  // to its end; only the last story has a button for it
    void OnIPlayedBeforeButtonClick();

protected:
    void StartConversation(const std::vector<std::string>& lines);
    virtual void Finish() = 0;  // nobody is left on the screen

private:
    struct Line {
        int character = 0, side = 0;
        std::string text;
    };
    struct Side {
        int character = -1;  // none
        bool isSpeaking = false;
    };
    static Line ParseLine(std::string_view line);
    Routine Appearing();
    void ShowLine(const Line& line);
    void ShowSpeaker(const Line& line);
    std::vector<Line> m_lines;
    size_t m_nextLine = 0;
    std::array<Side, 2> m_sides;
    bool m_isOpen = false, m_isClosing = false;
};
