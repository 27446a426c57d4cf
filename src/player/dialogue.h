#pragma once
#include "select_item_data.h"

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
    virtual void AskYesNo(const std::string& /*question*/, Answer) {}  // with a button for no
    virtual void ChooseRunes(const SelectRuneItemData&) {}
    virtual void ChooseItems(const SelectItemData&) {}
    virtual void ShowWaiting(bool /*isWaiting*/) {}  // each beginning needs its end
    virtual bool HasShop() { return false; }
    virtual void GoToShop(int /*tab*/) {}

protected:
    Dialogue() = default;
    ~Dialogue() = default;
};
