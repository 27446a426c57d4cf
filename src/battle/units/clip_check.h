#pragma once
#include "base/content_check.h"

class BaseUnit;

// For content checks. Units attack from the events of animation clips: without its event an attack never happens.
bool IsCalledByClip(const Node& unit, const Component& component, const Engine::Operation& operation);
void CheckClip(ContentCheck::Faults& faults, const BaseUnit& unit, std::string_view clip, std::string_view operation);
