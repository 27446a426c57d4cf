#pragma once
#include <string>

// Sends logged errors to the developers, if the build settings allow it, but at most one every few seconds. Errors may
// come from any thread.
class ErrorReports {
public:
    static void Begin();
    static void Add(const std::string& text);
    static void Send();  // on the main thread, once a frame
};
