#include "battle/battle_setup.h"
#include "player/player_dialogs.h"
#include "player/profile.h"
#include "player/progress.h"
#include "popups.h"
#include "screen_stack.h"
#include "server_wait_overlay.h"
#include "shop_scene_params.h"

static struct ScreenDialogs : PlayerDialogs {
    ScreenDialogs() { current = this; }

    void ShowMessage(const std::string& text) override { Popups::Notify(text); }
    void OpenPage(ExternalLink link) override { Popups::OpenPage(link); }
    void AskYesNo(const std::string& question, AnswerCallback answer) override {
        Popups::Ask(question, std::move(answer));
    }
    void ChooseItems(const ItemChoice& choice) override { ScreenStack::Instance().PopUp(choice); }
    std::function<void()> ShowWaiting() override {
        constexpr float kOverlayAlpha = 0.5f;
        return ServerWaitOverlay::Show(kOverlayAlpha);
    }
    bool HasShop() override { return World::Get().templates.Has(ShopSceneParams::scene); }
    bool IsShopUnlocked() override {  // not during a battle
        return HasShop() && Profile<Progress>().HasWonMap(ShopSceneParams::kRequiredMap - 1) &&
               ScreenStack::Instance().MainScreenName() != BattleSetup::scene;
    }
    void OpenShop(int tab) override {
        ScreenStack& screens = ScreenStack::Instance();
        // The shop would open behind the popup, so close that first. The screen below stays open, and the player
        // returns to it.
        if (screens.HasPopup()) return screens.Close(true, [this, tab] { OpenShop(tab); });
        const bool isAnyTab = tab < 0 && !screens.IsScreenOpen(ShopSceneParams::scene);
        if (HasShop())
            screens.AddScreen(isAnyTab ? ScreenTarget(ShopSceneParams::scene) : ShopSceneParams{std::max(tab, 0)});
    }
} dialogs;
