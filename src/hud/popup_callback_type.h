#pragma once

// What the player wants after a popup of the battle, or after the settings.
enum class PopupCallbackType {
    Exit,  // goes on where he was
    Quit,
    Replay,
    Continue,
    GoToMainMenu,
    ReloadWorldMap,
    None,
};
