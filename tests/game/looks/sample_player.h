#pragma once
#include "screens/screen.h"

// A player as screens have most to show: he owns much of everything and has been nearly everywhere.
void EnrichPlayer();

// That the server ever announces, all at once.
void AnnounceAllEvents();

// With something to show, as long as such things get.
ScreenTarget SampleTarget(const std::string& screen);
