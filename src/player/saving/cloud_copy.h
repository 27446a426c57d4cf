#pragma once
#include <functional>
#include <string>

// The profile's copy on the server, and when it may be replaced. Another device may have played on since: until the
// server has said in this run that it has nothing newer, or the player has chosen between the two, nothing is sent by
// itself.
class CloudCopy {
public:
    // Whether there is a newer game, asked as long as nobody has answered. The callback comes once the answer is in
    // place, or has failed; at once when nobody can be asked, or somebody else is waiting for it.
    static void CheckForNewer(std::function<void()> callback = {});
    static bool IsResolved() { return s_isResolved; }
    static const std::string& NewerCopy() { return s_newer; }  // the other device's game; empty: none
    static int64_t LastPlayedTime();                           // this start of the program; 0: he has played since
    static void Resolve();                                     // the player has chosen, or replaced one by the other

    // After something that nobody wants to lose; the words say what. At most every ten seconds, and not before the
    // player has got to know the game. What comes too soon after the last copy is in one more, when its time has come.
    static void AutoSave(const std::string& description);
    static void SendDelayed();
    static void SaveNow(const std::string& description);  // out of turn
    static void SaveBeforeLeaving();                      // there may be no next frame: what is late goes now

    static void Reset();  // as if the program had started again

private:
    static inline bool s_isResolved = false, s_isChecking = false, s_isSaving = false;
    static inline std::string s_newer, s_delayedSave;
    static inline double s_nextSave = 0;
};
