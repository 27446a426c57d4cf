#pragma once
#include "engine/engine.h"

#include <functional>
#include <iosfwd>

// Plays the game from a script, for tests. Touches take the same path as real ones, and fail with a reason if the
// widget cannot be touched.
//
// PATH names objects of the scene, such as RewardPopupScene/Stars. Each name stands for the first object with that name
// below the previous one, at any depth; if it cannot be touched, the next match is tried. Objects in the battle are
// touched where the camera shows them. Objects in a closed Dropdown count as existing; the runner opens it before it
// touches them.
//
//   tap PATH | tap X Y       X Y in canvas units from the upper left
//   hold PATH                a long press
//   drag PATH PATH | drag PATH X Y       X Y: distance to the right and down
//   type WORDS               into the field that has the focus
//   back                     the back key
//   wait PATH [seconds]      until the object exists and is active; at most 5 seconds by default
//   gone PATH [seconds]      until no such object is active
//   run seconds
//   language CODE
//   shot FILE.png
//   print PATH               prints its text, number or state on a line of its own
//   expect PATH WORDS        fails if the object shows something else
//   tree [PATH]
//   inspect                  prints the flaws that ScreenChecker finds
class ScriptRunner {
public:
    // `frame` runs and draws one frame of this length in seconds; `shot` saves a screenshot to a file.
    ScriptRunner(std::function<void(float)> frame, std::function<bool(const std::string&)> shot)
        : m_runFrame(std::move(frame)), m_saveScreenshot(std::move(shot)) {}
    // Stops at the first line that fails and returns false. The reason goes to `errors`, or to `out` if that is null.
    bool Run(std::istream& script, std::ostream& out, std::ostream* errors = nullptr);

private:
    struct Command {
        const std::string &name, &path, &rest;  // the first word, the second, and all others
        std::ostream& out;
    };
    // All commands return an error message, or an empty string.
    std::string RunLine(const std::string& line, std::ostream& out);
    std::string Tap(const Command&);
    std::string Drag(const Command&);
    std::string Type(const Command&);
    std::string Back(const Command&);
    std::string Wait(const Command&);
    std::string RunSeconds(const Command&);
    std::string SetLanguage(const Command&);
    std::string SaveScreenshot(const Command&);
    std::string Print(const Command&);
    std::string Expect(const Command&);
    std::string Tree(const Command&);
    std::string Inspect(const Command&);
    std::string FindTouchPoint(const std::string& path, Vec2& pixel);
    std::string FindTouchPoint(const std::string& path, const Node& object, Vec2& pixel);
    std::string OpenDropdown(const Node& object);
    void Click(Vec2 pixel, float seconds);
    void RunFrames(float seconds);
    void SendMouse(uint32_t type, Vec2 pixel);
    std::function<void(float)> m_runFrame;
    std::function<bool(const std::string&)> m_saveScreenshot;
};
