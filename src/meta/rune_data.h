#pragma once
#include "profile/i_children_data.h"

namespace Data {

// The player's runes. There are none yet.
class RuneData : public IChildrenData {};

}  // namespace Data
