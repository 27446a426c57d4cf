#include "battle/battle_setup.h"
#include "player/dialogue.h"
#include "player/profile.h"
#include "player/progress.h"
#include "popups.h"
#include "screen_stack.h"
#include "server_veil.h"
#include "shop_visit.h"

static struct ScreenDialogue : Dialogue {
    ScreenDialogue() { current = this; }

    void Tell(const std::string& text) override { Popups::Tell(text); }
    void Ask(const std::string& question, Answer answer) override { Popups::Ask(question, std::move(answer)); }
    void Choose(const ItemChoice& choice) override { ScreenStack::Instance().PopUp(choice); }
    std::function<void()> ShowWaiting() override {
        constexpr float kVeil = 0.5f;
        return ServerVeil::Draw(kVeil);
    }
    bool HasShop() override { return World::Get().templates.Has(ShopVisit::scene); }
    bool IsShopOpen() override {  // nobody leaves a battle for it
        return HasShop() && Profile<Progress>().HasWonMap(ShopVisit::kRequiredMap - 1) &&
               ScreenStack::Instance().StackScreenBottom() != BattleSetup::scene;
    }
    void GoToShop(int tab) override {
        ScreenStack& screens = ScreenStack::Instance();
        // It would open behind a popup. The screen below stays: he comes back to it.
        if (screens.HasPopup()) return screens.Close(true, [this, tab] { GoToShop(tab); });
        const bool isAnyTab = tab < 0 && !screens.IsSceneInAnyStack(ShopVisit::scene);
        if (HasShop()) screens.AddScreen(isAnyTab ? Opening(ShopVisit::scene) : ShopVisit{std::max(tab, 0)});
    }
} dialogue;
