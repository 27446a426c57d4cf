#pragma once
#include <fstream>
#include <regex>
#include <string>
#include <vector>

// Findings that a test accepts. Each line of the file is a regular expression, or a comment with the reason.
class AcceptedFindings {
public:
    explicit AcceptedFindings(const std::string& path) {
        std::ifstream file(path);
        for (std::string line; std::getline(file, line);)
            if (!line.empty() && line[0] != '#') m_all.emplace_back(line);
    }
    bool Contains(const std::string& finding) const {
        return std::ranges::any_of(m_all, [&](const std::regex& one) { return std::regex_search(finding, one); });
    }

private:
    std::vector<std::regex> m_all;
};
