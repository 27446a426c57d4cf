#include "option.h"

#include <algorithm>
#include <iomanip>
#include <iostream>
#include <map>
#include <vector>

namespace {
std::map<std::string, const Option*>& All() {
    static std::map<std::string, const Option*> all;
    return all;
}
struct Asked {
    const Option* option;
    std::string value;
};
std::vector<Asked> s_openings;
}  // namespace

Option::Option(std::string name, std::string value, std::string help, Take take, Time time)
    : m_name(std::move(name)),
      m_value(std::move(value)),
      m_help(std::move(help)),
      m_take(std::move(take)),
      m_time(time) {
    All()[m_name] = this;
}

static bool Refuse(const std::string& word, const std::string& why) {
    std::cerr << "valdric: " << word << ": " << why << "\n";
    return false;
}

bool Option::Read(int count, char** words) {
    for (int i = 1; i < count; ++i) {
        const std::string word = words[i];
        const auto found = All().find(word);
        if (found == All().end()) return Refuse(word, "there is no such option, see --help");
        const Option& option = *found->second;
        if (!option.m_value.empty() && ++i >= count) return Refuse(word, option.m_value + " is missing");
        const std::string value = option.m_value.empty() ? "" : words[i];
        if (option.m_time == OPENS) s_openings.push_back({&option, value});
        else if (!option.m_take(value)) return Refuse(word, "cannot use \"" + value + "\"");
    }
    return true;
}

bool Option::IsOpeningAsked() { return !s_openings.empty(); }

bool Option::Open() {
    return std::ranges::all_of(s_openings, [](const Asked& asked) {
        return asked.option->m_take(asked.value) || Refuse(asked.option->m_name, "cannot use \"" + asked.value + "\"");
    });
}

void Option::Explain(std::ostream& out) {
    for (const auto& [name, option] : All())
        out << "  " << std::left << std::setw(28) << name + " " + option->m_value << option->m_help << "\n";
}

static const Option help("--help", "", "these lines", [](const std::string&) {
    Option::Explain(std::cout);
    std::exit(0);
    return true;
});
