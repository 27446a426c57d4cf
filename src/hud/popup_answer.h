#pragma once

// What the player wants after a popup of the battle, or after the settings.
enum class PopupAnswer {
    Resume,  // the paused battle goes on
    Quit,
    Replay,
    Continue,  // from the result to the world map
    GoToMainMenu,
    ReloadWorldMap,
    None,
};
