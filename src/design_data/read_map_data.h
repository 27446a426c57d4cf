#pragma once
#include <string>

// Reads the waves and settings of the coming battle into its GameData and tells that they are there. A table that
// cannot be used throws a TableError and leaves the battle without them.
class ReadMapData {
public:
    static void StartReadMap(const std::string& table);       // campaign, trials of heroes, challenges
    static void ReadMapTournament(const std::string& table);  // rows may repeat an earlier wave, made stronger
};
