#pragma once
#include "base/singleton.h"

#include <functional>
#include <optional>

enum class VerifyResponseCode { Normal, ShouldUpdate, ForceUpdate, None };  // None: the server gave no verdict

// What the server thinks of this version of the game.
class VersionCheck : public Singleton<VersionCheck> {
public:
    VerifyResponseCode responseCode = VerifyResponseCode::Normal;
    int profileLoads = 0;  // how often the start has read the profile in this run

    // Asks the server; the verdict is kept for the next start. Nothing: there was no answer that can be read.
    void Verify(std::function<void(std::optional<VerifyResponseCode>)> callback, bool isShowLoading);
    // May the player use what needs the server? He is told why not.
    void RequireSupported(std::function<void(bool)> callback);

    // It is the newest: battles of the cup ask for that. All else asks Require, which lets ShouldUpdate pass.
    bool IsUpToDate() const { return responseCode == VerifyResponseCode::Normal; }
    // The last verdict on exactly this version, also from earlier runs.
    static VerifyResponseCode StoredCode();

    void AddProfileLoads(int number) { profileLoads += number; }
    bool IsFirstLoad() const { return profileLoads == 0; }
};
