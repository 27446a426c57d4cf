#pragma once
#include "base/online/external_links.h"
#include "item_choice.h"

#include <functional>
#include <string>

// The interface through which game rules show dialogs. The screens provide the implementation; without one, dialogs do
// nothing and callbacks are never called.
class PlayerDialogs {
public:
    using AnswerCallback = std::function<void(bool)>;
    static inline PlayerDialogs* current = nullptr;
    static PlayerDialogs& Get() {
        static PlayerDialogs silent;
        return current ? *current : silent;
    }

    virtual void ShowMessage(const std::string& /*text*/) {}
    virtual void OpenPage(ExternalLink) {}
    virtual void AskYesNo(const std::string& /*question*/, AnswerCallback) {}
    virtual void ChooseItems(const ItemChoice&) {}
    // Shows a waiting overlay. Call the returned function to hide it.
    virtual std::function<void()> ShowWaiting() {
        return [] {};
    }
    virtual bool HasShop() { return false; }
    virtual bool IsShopUnlocked() { return false; }  // never during a battle
    // With -1, a closed shop opens at the tab last used, and an open shop goes to its first tab.
    virtual void OpenShop(int /*tab*/) {}

protected:
    PlayerDialogs() = default;
    ~PlayerDialogs() = default;
};
