#pragma once
#include <string>

// Sends logged errors to the developers, if the build settings allow it. Errors may come from any thread. Only the
// first error of a burst is sent.
class ErrorReports {
public:
    static void Begin();
    static void Add(const std::string& text);
    static void Send();  // on the main thread, once a frame
};
