#pragma once
#include <any>
#include <string>

// A player as screens have most to show: he owns much of everything and has been nearly everywhere.
void EnrichPlayer();

// That the server ever announces, all at once.
void AnnounceAllEvents();

// What the game hands to this screen when it opens it, as long as such things get. None for most.
std::any DataFor(const std::string& screen);
