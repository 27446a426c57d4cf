#pragma once
#include <functional>
#include <iosfwd>
#include <string>

// A command line option. Features register their options in their own source files:
//
//     static const Option battle("--battle", "MAP", "starts a battle on this map",
//                                [](const std::string& map) { return Start(map); }, Option::DEFERRED);
//
// If the handler returns false, the program reports an invalid value and ends.
class Option {
public:
    enum Phase {
        EARLY,     // runs before the world is created
        DEFERRED,  // runs when the world and its templates are loaded, in place of the game's first screen
    };
    using ValueHandler = std::function<bool(const std::string& value)>;
    Option(std::string name, std::string value, std::string help, ValueHandler handler,
           Phase phase = EARLY);  // an empty `value` makes a switch

    static bool ParseCommandLine(int count, char** words);  // reports an invalid option and returns false
    static bool HasDeferred();
    static bool RunDeferred();  // in the order of the command line
    static void PrintHelp(std::ostream& out);

private:
    std::string m_name, m_value, m_help;
    ValueHandler m_handler;
    Phase m_phase;
};
