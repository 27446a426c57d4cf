#pragma once
#include "item_choice.h"

#include <functional>
#include <string>

// How the rules speak to the player. Whoever shows screens provides it; without one nobody hears and nobody answers.
class Dialogue {
public:
    using Answer = std::function<void(bool)>;
    static inline Dialogue* current = nullptr;
    static Dialogue& Now() {
        static Dialogue silent;
        return current ? *current : silent;
    }

    virtual void Tell(const std::string& /*text*/) {}
    virtual void Ask(const std::string& /*question*/, Answer) {}
    virtual void Choose(const ItemChoice&) {}
    // Until what it returns is called.
    virtual std::function<void()> ShowWaiting() {
        return [] {};
    }
    virtual bool HasShop() { return false; }
    virtual bool IsShopOpen() { return false; }  // to this player, already
    virtual void GoToShop(int /*tab*/) {}        // below 0: that of the last visit; the first if it is open

protected:
    Dialogue() = default;
    ~Dialogue() = default;
};
