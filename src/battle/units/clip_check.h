#pragma once
#include "base/content_check.h"

class BaseUnit;

// For content checks. An event in the attack's animation clip calls the operation that hits; without the event the unit
// never hits.
bool IsCalledByClip(const Node& unit, const Component& component, const Engine::Operation& operation);
void CheckClip(ContentCheck::Faults& faults, const BaseUnit& unit, std::string_view clip, std::string_view operation);
