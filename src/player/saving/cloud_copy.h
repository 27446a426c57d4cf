#pragma once
#include "base/online/backup_client.h"

// Sends copies of the profile to the server. Another device may have sent a newer copy. So the server is asked when the
// device wakes and before each copy, unless it has just been asked. If it has a newer copy, nothing is sent until the
// player has chosen which game to keep.
class CloudCopy {
public:
    // Asks the server for a newer copy, unless IsResolved. The callback runs once the reply is processed or the request
    // has failed, or at once if the server cannot be asked. Then the game goes on asking until there is an answer.
    static void CheckForNewer(std::function<void()> callback = {});
    // Sends a copy, unless there is a NewerCopy when the reply comes.
    static void Send(const std::string& description, const BackupClient::ReplyCallback& reply);
    static bool IsResolved();               // the server has just been asked, and the player need not choose
    static const std::string& NewerCopy();  // from another device; empty if there is none
    static int64_t LastPlayedTime();  // of the last AutoSave in this run, or else of the last save before it; 0 if none
    // Call after a restore of this copy, or if the player keeps this device's game instead. Asks the server again,
    // since the question may have stood for hours while the player continued on the other device.
    static void Resolve(const std::string& copy);

    // Sends a copy after an important change, at most every ten seconds; a copy that comes too early is delayed. If the
    // server cannot be reached, tries again half a minute later. Sends nothing before the player has won the first
    // maps. The description says what has changed.
    static void AutoSave(const std::string& description);
    static void SendDelayed();
    static void SaveNow(const std::string& description);  // without the delay of AutoSave
    static void SaveBeforeLeaving();                      // sends all unsent changes, since the system may end the game

    static void Reset();  // for tests: returns to the state at the start of the program
};
