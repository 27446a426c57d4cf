#pragma once
#include <functional>

// What the player could gain by setting his clock begins only once the server has told the time: at once, or after
// asking him. When he does not answer the player is told, and nothing begins.
void RunWithServerTime(std::function<void()> action);
