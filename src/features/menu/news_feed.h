#pragma once

// One long text about what is new in the game. It opens by itself once when it has changed: its length tells.
class NewsFeed {
public:
    static int Length();  // 0: there is none
    static bool MarkRead();
};
