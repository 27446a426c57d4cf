#include "option.h"

#include <algorithm>
#include <iomanip>
#include <iostream>
#include <map>
#include <vector>

namespace {
std::map<std::string, const Option*>& Options() {
    static std::map<std::string, const Option*> all;
    return all;
}
struct DeferredOption {
    const Option* option;
    std::string value;
};
std::vector<DeferredOption> s_deferred;
}  // namespace

Option::Option(std::string name, std::string value, std::string help, ValueHandler handler, Phase phase)
    : m_name(std::move(name)),
      m_value(std::move(value)),
      m_help(std::move(help)),
      m_handler(std::move(handler)),
      m_phase(phase) {
    Options()[m_name] = this;
}

static bool ReportError(const std::string& word, const std::string& reason) {
    std::cerr << "valdric: " << word << ": " << reason << "\n";
    return false;
}

bool Option::ParseCommandLine(int count, char** words) {
    for (int i = 1; i < count; ++i) {
        const std::string word = words[i];
        const auto found = Options().find(word);
        if (found == Options().end()) return ReportError(word, "there is no such option, see --help");
        const Option& option = *found->second;
        if (!option.m_value.empty() && ++i >= count) return ReportError(word, option.m_value + " is missing");
        const std::string value = option.m_value.empty() ? "" : words[i];
        if (option.m_phase == DEFERRED) s_deferred.push_back({&option, value});
        else if (!option.m_handler(value)) return ReportError(word, "cannot use \"" + value + "\"");
    }
    return true;
}

bool Option::HasDeferred() { return !s_deferred.empty(); }

bool Option::RunDeferred() {
    return std::ranges::all_of(s_deferred, [](const DeferredOption& deferred) {
        return deferred.option->m_handler(deferred.value) ||
               ReportError(deferred.option->m_name, "cannot use \"" + deferred.value + "\"");
    });
}

void Option::PrintHelp(std::ostream& out) {
    for (const auto& [name, option] : Options())
        out << "  " << std::left << std::setw(28) << name + " " + option->m_value << option->m_help << "\n";
}

static const Option help("--help", "", "these lines", [](const std::string&) {
    Option::PrintHelp(std::cout);
    std::exit(0);
    return true;
});
