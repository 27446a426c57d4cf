#pragma once
#include "item_choice.h"

#include <functional>
#include <string>

// How the rules speak to the player. Whoever shows screens provides it; without one nobody hears and nobody answers.
class PlayerDialogs {
public:
    using AnswerCallback = std::function<void(bool)>;
    static inline PlayerDialogs* current = nullptr;
    static PlayerDialogs& Get() {
        static PlayerDialogs silent;
        return current ? *current : silent;
    }

    virtual void ShowMessage(const std::string& /*text*/) {}
    virtual void AskYesNo(const std::string& /*question*/, AnswerCallback) {}
    virtual void ChooseItems(const ItemChoice&) {}
    // Until what it returns is called.
    virtual std::function<void()> ShowWaiting() {
        return [] {};
    }
    virtual bool HasShop() { return false; }
    virtual bool IsShopUnlocked() { return false; }  // to this player, already
    virtual void OpenShop(int /*tab*/) {}            // below 0: that of the last visit; the first if it is open

protected:
    PlayerDialogs() = default;
    ~PlayerDialogs() = default;
};
