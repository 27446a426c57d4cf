#pragma once
#include "engine/engine.h"

#include <functional>
#include <iosfwd>

// Plays the game by a script, for tests. A touch goes the way of a real one, and fails with a reason when the
// widget cannot be touched. PATH names objects of the scene, such as RewardPopupScene/Stars: each the first of its
// name below the one before, at any depth; a touch goes to the first that can be touched. What stands in the battle is
// touched where the camera shows it, and what is folded away behind a button (see Fold) is there, and unfolded first.
//
//   tap PATH | tap X Y       X Y in canvas units from the upper left
//   hold PATH                a long press
//   drag PATH PATH | drag PATH X Y       X Y: how far, right and down
//   type WORDS               into the field that has the keyboard
//   back                     the back key
//   wait PATH [seconds]      until it is there and active; no number: 5 seconds at most
//   gone PATH [seconds]      until it is not
//   run seconds
//   language CODE
//   shot FILE.png
//   print PATH               its words, number or state, alone on a line
//   expect PATH WORDS        fails when it says something else
//   tree [PATH]
//   inspect                  what a player would dislike about the open screen
class ScriptRunner {
public:
    // `frame` runs and draws one frame of this many seconds; `shot` writes the screen to a file.
    ScriptRunner(std::function<void(float)> frame, std::function<bool(const std::string&)> shot)
        : m_runFrame(std::move(frame)), m_saveScreenshot(std::move(shot)) {}
    // To the end or the first line that fails, which is told with its reason: to `errors`, or else to `out`.
    bool Run(std::istream& script, std::ostream& out, std::ostream* errors = nullptr);

private:
    struct Command {
        const std::string &name, &path, &rest;  // its words; `more`: all after the second
        std::ostream& out;
    };
    // What is wrong, or nothing.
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
