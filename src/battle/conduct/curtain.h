#pragma once
#include <memory>
#include <string>

// Hides a battle while it is being loaded. Whoever shows battles provides it; without one, a battle just begins.
class Curtain {
public:
    static inline Curtain* current = nullptr;
    static inline bool isHeld = false;                          // somebody has yet to say whether this battle may begin
    virtual void Close(const std::shared_ptr<void>& work) = 0;  // until Open, or until the work has been given up
    virtual void Open() = 0;                                    // takes its time
    virtual bool IsClosed() const = 0;
    virtual void Leave(const std::string& why) = 0;  // there is nothing to play behind it: the player reads this

protected:
    ~Curtain() = default;
};
