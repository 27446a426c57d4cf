#pragma once
#include "base/singleton.h"

#include <functional>
#include <optional>

enum class VerifyResponseCode { Normal, ShouldUpdate, ForceUpdate, None };  // None: no verdict from the server

// Asks the server whether this version of the game is still supported.
class VersionCheck : public Singleton<VersionCheck> {
public:
    VerifyResponseCode responseCode = VerifyResponseCode::Normal;
    int profileLoads = 0;  // number of times that the profile was loaded in this run

    // Asks the server and stores its verdict for the next start. The callback gets nullopt if there is no valid reply.
    void Verify(std::function<void(std::optional<VerifyResponseCode>)> callback, bool isShowLoading);
    // Tells the callback whether online features can be used. Shows the reason if not.
    void RequireSupported(std::function<void(bool)> callback);

    // Required for cup battles. For other online features use RequireSupported, which also accepts ShouldUpdate.
    bool IsUpToDate() const { return responseCode == VerifyResponseCode::Normal; }
    // The last verdict on this version, perhaps from an earlier run.
    static VerifyResponseCode StoredCode();
};
