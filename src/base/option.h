#pragma once
#include <functional>
#include <iosfwd>
#include <string>

// A word of the command line. A feature that offers one registers it in a source file of its own:
//
//     static const Option battle("--battle", "MAP", "starts a battle on this map",
//                                [](const std::string& map) { return Start(map); }, Option::OPENS);
//
// False: the value cannot be used; the program says so and ends.
class Option {
public:
    enum Phase {
        EARLY,     // runs before there is a world
        DEFERRED,  // runs when the world stands and its templates can be used; the game's first screen stays closed
                   // then
    };
    using ValueHandler = std::function<bool(const std::string& value)>;
    Option(std::string name, std::string value, std::string help, ValueHandler handler,
           Phase phase = EARLY);  // no value: a switch

    static bool ParseCommandLine(int count, char** words);  // false: a wrong word, which has been said
    static bool HasDeferred();
    static bool RunDeferred();  // in the order of the command line
    static void PrintHelp(std::ostream& out);

private:
    std::string m_name, m_value, m_help;
    ValueHandler m_handler;
    Phase m_phase;
};
