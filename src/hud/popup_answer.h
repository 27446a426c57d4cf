#pragma once

// The player's answer to a popup of the battle, or to the settings.
enum class PopupAnswer {
    Resume,  // continue the paused battle
    Quit,
    Replay,
    Continue,  // from the result to the world map
    GoToMainMenu,
    ReloadWorldMap,
    None,
};
