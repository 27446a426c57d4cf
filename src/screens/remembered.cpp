#include "remembered.h"

#include "player/base_user.h"

static struct OtherGame : Engine::Tracked {
    OtherGame() { BaseUser::Restored.Add<&OtherGame::Begin>(this); }
    void Begin() { Remembered::forget.Raise(); }
} otherGame;
