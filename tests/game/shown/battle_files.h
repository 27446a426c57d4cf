#pragma once
#include <map>
#include <set>
#include <string>

// All effects, missiles, sounds and clips that content/ holds for battles, each with the names under which a
// ShownRecorder may have seen it: a clip belongs to several figures, and a sound has variants.
std::map<std::string, std::set<std::string, std::less<>>> ListBattleFiles();
