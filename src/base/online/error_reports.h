#pragma once
#include <string>

// Tells the makers of the game what went wrong, if this build does so at all. Any thread may fail; a burst of errors
// sends the first one only.
class ErrorReports {
public:
    static void Begin();
    static void Add(const std::string& text);
    static void Send();  // on the main thread, once a frame
};
