#include "remembered.h"

#include "player/profile.h"

static struct OtherGame : Engine::Tracked {
    OtherGame() { PlayerProfile::Restored.Add<&OtherGame::Begin>(this); }
    void Begin() { Remembered::forget.Raise(); }
} otherGame;
