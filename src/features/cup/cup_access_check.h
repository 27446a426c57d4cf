#pragma once
#include "engine/event.h"

#include <functional>
#include <string>

// The way into the arena: a version that may play, somebody who is signed in and has a name, and the season's rules.
class CupAccessCheck : public Engine::Tracked {
public:
    ~CupAccessCheck() {  // whoever has left waits for no answer
        if (m_hideOverlay) m_hideOverlay();
    }
    // One of the two is called, `refused` with the key of the reason. Without one he knows it.
    void Begin(Engine::Delegate<> onGranted, Engine::Delegate<const std::string&> onRefused);

private:
    void CheckName();
    void AskForName(bool mayKeep = false);
    void FetchRules();
    void Refuse(const std::string& reasonKey);
    Engine::Delegate<> m_onGranted;
    Engine::Delegate<const std::string&> m_onRefused;
    std::function<bool()> m_hideOverlay;  // the veil, while the server is asked
};
