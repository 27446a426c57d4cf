#pragma once
#include "base/online/backup_client.h"

// Sends copies of the profile to the server, from which the player's other devices continue. A copy is due as long as
// this game has something that the server's copy lacks: after a failure, a restart or a while without this server it is
// still due. The server replaces only KnownCopies. If it has another one, the player chooses which game to keep, and
// nothing is sent before.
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

    // Call this when the player has gained something. Sends a copy soon, at most every ten seconds, and tries again
    // until the server has one. Other changes of heroes, upgrades and money are sent when the player leaves, at the
    // latest. The description says what has changed.
    static void AutoSave(const std::string& description);
    static void SendDue();            // called several times a second
    static void SaveBeforeLeaving();  // the system may end the game without another frame
    static bool IsDue();              // never before the player has won the first maps
    // Sends a copy even if none is due. There is a NewerCopy when the reply comes if the server has refused this one.
    static void Send(const std::string& description, const BackupClient::ReplyCallback& reply);

    static int64_t LastPlayedTime();  // when the player has last gained something on this device; 0 if never

    static void Reset();  // for tests: returns to the state at the start of the program
};
