#pragma once
#include <memory>
#include <string>

// Hides a battle while it loads. The UI sets `current`; without an overlay, a loaded battle starts at once.
class LoadingOverlay {
public:
    static inline LoadingOverlay* current = nullptr;
    static inline bool isStartBlocked = false;  // keeps a loaded battle waiting, for example for the cup's server
    // Shows the overlay until Hide. If loading is cancelled, Hide is never called, but `work` is released: an overlay
    // that keeps a weak pointer to it can then disappear by itself.
    virtual void Show(const std::shared_ptr<void>& work) = 0;
    virtual void Hide() = 0;  // starts an animation; IsShown is false when it has ended
    virtual bool IsShown() const = 0;
    virtual void Abort(const std::string& why) = 0;  // the battle cannot start; shows the player the reason

protected:
    ~LoadingOverlay() = default;
};
