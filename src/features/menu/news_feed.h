#pragma once

// A text about what is new in the game. It opens by itself once after each change, which is detected by the text's
// length.
class NewsFeed {
public:
    static int Length();     // 0: there is no text
    static bool MarkRead();  // true: the text has changed, so show it
};
