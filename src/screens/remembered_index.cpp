#include "remembered_index.h"

#include "player/profile.h"

static struct ForgetOnRestore : Engine::Tracked {
    ForgetOnRestore() { PlayerProfile::Restored.Add<&ForgetOnRestore::Begin>(this); }
    void Begin() { RememberedIndex::forgetAll.Raise(); }
} otherGame;
