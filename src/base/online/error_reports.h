#pragma once
#include <string>

// Sends logged errors to the developers, if the build settings allow it. Of errors that follow each other within a few
// seconds, only the first is sent, even if they never end. Errors may come from any thread.
class ErrorReports {
public:
    static void Begin();
    static void Add(const std::string& text);
    static void Send();  // on the main thread, once a frame
};
