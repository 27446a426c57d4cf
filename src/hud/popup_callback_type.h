#pragma once

// What the player wants after a popup of the battle.
enum class PopupCallbackType {
    Exit,  // goes on where he was
    Quit,
    Replay,
    Continue,
    GoToMainMenu,
    ReloadWorldMap,
    None,
};
