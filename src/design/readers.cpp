#include "readers.h"

std::vector<std::string> NumberedTables(const std::string& folder) {
    std::vector<std::string> names;
    for (std::string name = folder + "/0"; Table::Exists(name); name = folder + "/" + std::to_string(names.size()))
        names.push_back(name);
    if (names.empty()) Table::Open(folder + "/0");  // throws: the file is missing
    return names;
}
