#pragma once

// The player's answer to a popup of the battle, or to the settings. Buttons in content/screens give it as a number.
enum class PopupAnswer {
    Resume,    // continue the paused battle
    Quit,      // leave the battle
    Replay,    // start the same battle again
    Continue,  // from the result to the world map
    GoToMainMenu,
    ReloadWorldMap,
    None,
};
