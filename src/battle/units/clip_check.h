#pragma once
#include "base/content_check.h"

class BaseUnit;

// A class acts when its clips call it: a shot whose event is missing never leaves. For checks of what units are made
// of.
bool IsCalledByClip(const Node& unit, const Component& component, const Engine::Operation& operation);
void CheckClip(ContentCheck::Faults& faults, const BaseUnit& unit, std::string_view clip, std::string_view operation);
