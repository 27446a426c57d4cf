#pragma once
struct BattleSetup;

// Opens a battle from a menu. If another device has played a newer game, asks instead which game to keep, and returns
// false: the battle might be won in vain.
bool OpenBattle(const BattleSetup& battle);
