#pragma once
#include "screens/screen.h"
#include "ui/text.h"
#include "ui/tween_clips.h"

// A conversation between two characters. A tap shows the next line, and the silent character is dimmed. A line of the
// texts has the form "character_side_words": an index into `characters`, then 0 for left or 1 for right.
class ConversationScene : public Screen {
public:
    std::vector<Ref<TweenClips>> speakers;  // left and right
    std::vector<std::string> characters;
    Ref<Text> dialogText;
    FIELDS(Screen, speakers, characters, dialogText)
    OPERATIONS(Screen, OnTap, OnSkip, OnIPlayedBeforeButtonClick)

    void OnTap();
    void OnSkip();  // ends the conversation; only the last story has a button for it
    void OnIPlayedBeforeButtonClick();

protected:
    void StartConversation(const std::vector<std::string>& lines);
    virtual void Finish() = 0;  // called after the last line

private:
    struct Line {
        int character = 0, side = 0;
        std::string text;
    };
    struct Side {
        int character = -1;  // -1: no character on this side yet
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
