#include "app_version.h"

#include <cstdlib>

std::string AppVersion() { return APP_VERSION; }

bool IsNewerVersion(const std::string& version, const std::string& oldVersion) {
    const char *left = version.c_str(), *right = oldVersion.c_str();
    while (*left || *right) {
        char *leftEnd, *rightEnd;
        const long a = std::strtol(left, &leftEnd, 10), b = std::strtol(right, &rightEnd, 10);
        if (a != b) return a > b;
        const auto next = [](const char* text) {
            while (*text && *text != '.') ++text;
            return *text ? text + 1 : text;
        };
        left = next(leftEnd), right = next(rightEnd);
    }
    return false;
}
