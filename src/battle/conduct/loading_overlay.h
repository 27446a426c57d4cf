#pragma once
#include <memory>
#include <string>

// Hides a battle while it is being loaded. Whoever shows battles provides it; without one, a battle just begins.
class LoadingOverlay {
public:
    static inline LoadingOverlay* current = nullptr;
    static inline bool isStartBlocked = false;                 // somebody has yet to say whether this battle may begin
    virtual void Show(const std::shared_ptr<void>& work) = 0;  // until Open, or until the work has been given up
    virtual void Hide() = 0;                                   // takes its time
    virtual bool IsShown() const = 0;
    virtual void Abort(const std::string& why) = 0;  // there is nothing to play behind it: the player reads this

protected:
    ~LoadingOverlay() = default;
};
