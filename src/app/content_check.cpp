#include "content_check.h"

#include <algorithm>
#include <iostream>
#include <map>
#include <set>

static std::map<std::string, std::function<void(ContentCheck::Faults&)>>& All() {
    static std::map<std::string, std::function<void(ContentCheck::Faults&)>> all;
    return all;
}

ContentCheck::ContentCheck(std::string name, std::function<void(Faults&)> look) {
    All()[std::move(name)] = std::move(look);
}

int ContentCheck::RunAll() {
    Faults faults;
    for (const auto& [name, look] : All()) look(faults);
    const std::set<std::string> lines(faults.Lines().begin(), faults.Lines().end());
    for (const std::string& line : lines) std::cout << line << "\n";
    return int(lines.size());
}
