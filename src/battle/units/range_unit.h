#pragma once
#include "detect_range.h"

// The range within which a hero attacks.
class RangeUnit : public DetectRange {};
