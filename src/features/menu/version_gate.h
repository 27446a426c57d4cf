#pragma once
#include <functional>

// Tells the player that the server's features need a newer version, and offers the page that has it. Calls `answer`
// with true if the page has opened. Without such a page, only informs.
void AskForUpdate(const std::function<void(bool isUpdating)>& answer);
