#pragma once
#include "engine/event.h"

#include <functional>
#include <string>

// Checks whether the player may enter the cup: a supported version, a signed-in player with a name, and the season's
// rules.
class CupAccessCheck : public Engine::Tracked {
public:
    ~CupAccessCheck() {  // the overlay must not outlive the check
        if (m_hideOverlay) m_hideOverlay();
    }
    // Calls `onGranted` or `onRefused`. The latter gets the text key of the reason, or an empty string if the player
    // already knows the reason.
    void Begin(Engine::Delegate<> onGranted, Engine::Delegate<const std::string&> onRefused);

private:
    void CheckName();
    void AskForName(bool isOptional = false);
    void FetchRules();
    void Refuse(const std::string& reasonKey);
    Engine::Delegate<> m_onGranted;
    Engine::Delegate<const std::string&> m_onRefused;
    std::function<bool()> m_hideOverlay;  // set by Begin; may be called repeatedly
};
