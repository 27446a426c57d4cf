#pragma once
#include "engine/engine.h"

// Something that a lesson points at: a widget, or a place in the battle.
class TutorialTarget {
public:
    // "Hero_0/Skill": names at any depth, each below the one before. None while it is not there.
    static Node* Find(std::string_view path);
    static bool IsWidget(const Node& node);
    static Vec2 ScreenPosition(const Node& node);  // its middle
    static bool Press(const Node& node);           // as a finger would; false where that does nothing
    static bool TapBattle(Vec2 place);
};
