#pragma once
#include "base/online/backup_client.h"

// Sends copies of the profile to the server, from which the player's other devices continue. The game remembers the
// copy that it contains, and the server replaces no other one: that would have progress of another device. The player
// then chooses which game to keep, and nothing is sent before.
class CloudCopy {
public:
    // Asks the server for a copy that this game does not contain, at most every half minute, until there is an answer.
    // Call this when the player may have come back from another device, or is about to begin a battle, which would be
    // won in vain.
    static void CheckForNewer();
    static bool IsChecking();             // until the server has answered
    static const SavedCopy& NewerCopy();  // from another device; its document is empty if there is none

    // Call one of these when the player has chosen. Resolve keeps this game, so that its next copy replaces this one.
    // Restore replaces the game; it returns false and changes nothing if the copy cannot be used.
    static void Resolve(const SavedCopy& copy);
    static bool Restore(const SavedCopy& copy);

    // Sends a copy. There is a NewerCopy when the reply comes if the server has refused this one for it.
    static void Send(const std::string& description, const BackupClient::ReplyCallback& reply);
    // Sends a copy after an important change, at most every ten seconds; a copy that comes too early is delayed. If the
    // server cannot be reached, tries again half a minute later. Sends nothing before the player has won the first
    // maps. The description says what has changed.
    static void AutoSave(const std::string& description);
    static void SendDelayed();
    static void SaveNow(const std::string& description);  // without the delay of AutoSave
    static void SaveBeforeLeaving();                      // sends all unsent changes, since the system may end the game
    static int64_t LastPlayedTime();  // of the last AutoSave in this run, or else of the last save before it; 0 if none

    static void Reset();  // for tests: returns to the state at the start of the program
};
