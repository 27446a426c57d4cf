#pragma once
#include <string>

std::string AppVersion();  // "1.2.0"

// Compares the numbers part by part: 2.0.0 is newer than 1.10.2. Parts that are not numbers count as 0.
bool IsNewerVersion(const std::string& version, const std::string& oldVersion);
