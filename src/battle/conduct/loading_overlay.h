#pragma once
#include <memory>
#include <string>

// Hides a battle while it loads. The UI sets `current`; without an overlay, a loaded battle starts at once.
class LoadingOverlay {
public:
    static inline LoadingOverlay* current = nullptr;
    static inline bool isStartBlocked = false;  // the battle still needs permission to start, as from the cup's server
    // Until Hide, or until `work` is destroyed because loading was cancelled.
    virtual void Show(const std::shared_ptr<void>& work) = 0;
    virtual void Hide() = 0;  // animated: over when IsShown is false
    virtual bool IsShown() const = 0;
    virtual void Abort(const std::string& why) = 0;  // the battle cannot start; shows the player the reason

protected:
    ~LoadingOverlay() = default;
};
