#pragma once
#include <functional>
#include <string>

// Sends copies of the profile to the server. Another device may have sent a newer one. So nothing is sent before the
// server has confirmed in this run that it has no newer copy, or the player has chosen one of the two.
class CloudCopy {
public:
    // Asks the server for a newer copy, unless that is resolved. The callback runs once the reply is processed or the
    // request has failed. It runs at once if the server cannot be asked or a request is already under way.
    static void CheckForNewer(std::function<void()> callback = {});
    static bool IsResolved() { return s_isResolved; }
    static const std::string& NewerCopy() { return s_newer; }  // from another device; empty if there is none
    static int64_t LastPlayedTime();  // when the player last played before this start; 0 once they have played on
    static void Resolve();            // call after the player has chosen a copy, or a restore

    // Sends a copy after an important change, at most every ten seconds; a copy that comes too early is delayed. Sends
    // nothing before the player has won the first maps. The description says what has changed.
    static void AutoSave(const std::string& description);
    static void SendDelayed();
    static void SaveNow(const std::string& description);  // without the delay of AutoSave
    static void SaveBeforeLeaving();                      // sends delayed changes, since the system may end the game

    static void Reset();  // for tests: returns to the state at the start of the program

private:
    static inline bool s_isResolved = false, s_isChecking = false, s_isSaving = false;
    static inline std::string s_newer, s_delayedSave;
    static inline double s_nextSave = 0;
};
