#pragma once
#include <map>
#include <set>
#include <string>

struct EffectConfig;

// Whether an entry of effects.xml shows anything: some only deal damage or change stats.
bool HasPicture(const EffectConfig* config);

// All effects, missiles, sounds and clips that content/ holds for battles, each with the names under which a
// ShownRecorder may have seen it: several figures share a clip, and a sound has variants.
std::map<std::string, std::set<std::string, std::less<>>> ListBattleFiles();
