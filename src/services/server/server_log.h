#pragma once
#include <cstdint>
#include <string>

// What whoever runs the server should know. Strangers have a hand in it, so they could fill his disk, and his screen
// with lines of their own: each is short, holds nothing but letters that can be seen, and there are only so many an
// hour.
class ServerLog {
public:
    static void Write(const std::string& line, int64_t now);  // seconds
};
