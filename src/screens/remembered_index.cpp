#include "remembered_index.h"

#include "player/profile.h"

static struct ForgetOnRestore : Engine::Tracked {
    ForgetOnRestore() { PlayerProfile::Restored.Add<&ForgetOnRestore::ForgetAll>(this); }
    void ForgetAll() { RememberedIndex::forgetAll.Raise(); }
} forgetOnRestore;
