#pragma once
#include "engine/engine.h"

// Finds and presses what a tutorial points at: a widget, or an object in the battle.
class TutorialTarget {
public:
    // Finds a node by a path such as "Hero_0/Skill", where each name may be at any depth below the previous one.
    // Returns null if the node is missing or inactive.
    static Node* Find(std::string_view path);
    static bool IsWidget(const Node& node);
    static Vec2 ScreenPosition(const Node& node);  // pixel in the middle of the node
    static bool Press(const Node& node);           // like a tap; returns false if that does nothing
    static bool TapBattle(Vec2 place);
};
