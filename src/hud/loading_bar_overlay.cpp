#include "battle/rules/loading_overlay.h"
#include "screens/loading_bar.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

// Shows the loading of a battle: on the loading bar if it is open, otherwise with a plain overlay.
static struct LoadingBarOverlay : LoadingOverlay {
    LoadingBarOverlay() { current = this; }

    void Show(const std::shared_ptr<void>& work) override {
        constexpr float kLongestLoading = 30;
        LoadingBar& bar = LoadingBar::Instance();
        if (bar.IsShown()) bar.WaitFor(work);
        else ScreenStack::Instance().ShowLoading(1, kLongestLoading);
    }
    void Hide() override {
        ScreenStack::Instance().HideLoading();
        LoadingBar& bar = LoadingBar::Instance();
        if (!bar.IsShown()) return;
        bar.targetPercent = 100;
        bar.SetRemainingTime(1);
    }
    bool IsShown() const override { return LoadingBar::Instance().IsShown(); }
    void Abort(const std::string& reason) override {
        ScreenStack& screens = ScreenStack::Instance();
        screens.HideLoading();
        LoadingBar::Instance().SetRemainingTime(0);
        screens.GoHome();
        Popups::ShowMessage(reason);  // after GoHome, which closes all popups
    }
} overlay;
