#pragma once
class Screen;

// For a popup whose goods have come, perhaps late: what the player has opened above it meanwhile is his to close.
void CloseWhenInFront(Screen& screen);
