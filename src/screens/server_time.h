#pragma once
#include <functional>

// Runs an action that the player could exploit by changing the device's clock. Runs it at once if the server's time is
// known, otherwise after asking the server. If the server does not answer, shows a message and does not run the action.
void RunWithServerTime(std::function<void()> action);
