#pragma once
#include <functional>
#include <string>
#include <vector>

// A part of getting ready to play: tables, profile, quests. Each subsystem registers its own, in its own folder:
//
//     static const StartStep reading(60, "quests", [] { QuestSet::ReloadAll(); });
//
// The main menu runs them one a frame, in the order of their numbers, behind the loading bar; a change of the language
// runs them again. One that throws ends the start: the player reads why, and nothing that follows touches his save.
struct StartStep {
    StartStep(int order, std::string name, std::function<void()> run);
    static const std::vector<StartStep>& All();
    static void RunAll();

    int order;
    std::string name;
    std::function<void()> run;
};
