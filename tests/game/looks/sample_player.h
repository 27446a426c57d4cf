#pragma once
#include "screens/screen.h"

// Gives the player much of everything, and progress nearly everywhere, so that the screens have most to show.
void EnrichPlayer();

// Announces all events of the server's calendar at once.
void AnnounceAllEvents();

// Returns the screen with sample data, which is as long as real data can get.
ScreenTarget SampleTarget(const std::string& screen);
