#pragma once
#include <functional>
#include <string>
#include <vector>

// A step of loading the game: tables, profile, quests. Each subsystem registers its steps in its own folder:
//
//     static const StartStep reading(60, "quests", [] { QuestSet::ReloadAll(); });
//
// The main menu runs one step per frame, in the order of their numbers, and shows a loading bar. A change of language
// runs them all again. If a step throws, the start stops and shows the player the reason. Later steps then do not run,
// so they cannot damage the save.
struct StartStep {
    StartStep(int order, std::string name, std::function<void()> run);
    static const std::vector<StartStep>& All();
    static void RunAll();

    int order;
    std::string name;
    std::function<void()> run;
};
