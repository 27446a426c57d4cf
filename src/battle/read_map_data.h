#pragma once
#include <string>

// Reads the waves and settings of the coming battle into its GameData and tells that they are there. A table that
// cannot be used throws a TableError and leaves the battle as it was.
class ReadMapData {
public:
    static void StartReadMap(const std::string& table);  // a name from BaseData's lists of maps
    static void ReadMapTournament(const std::string& table) { StartReadMap(table); }
};
