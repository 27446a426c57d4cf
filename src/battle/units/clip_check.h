#pragma once
#include "base/content_check.h"

class BaseUnit;

// Content checks for animation clips. An attack deals damage only if an event in its clip calls the operation that
// hits.
bool IsCalledByClip(const Node& unit, const Component& component, const Engine::Operation& operation);
void CheckClip(ContentCheck::Faults& faults, const BaseUnit& unit, std::string_view clip, std::string_view operation);
