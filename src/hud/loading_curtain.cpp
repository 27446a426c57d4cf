#include "battle/conduct/curtain.h"
#include "screens/loading_bar.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

// The loading bar, or a plain cover where nobody has shown one.
static struct LoadingCurtain : Curtain {
    LoadingCurtain() { current = this; }

    void Close(const std::shared_ptr<void>& work) override {
        constexpr float kLongestLoading = 30;
        LoadingBar& bar = LoadingBar::Instance();
        if (bar.IsShowLoading()) bar.WaitFor(work);
        else ScreenStack::Instance().ShowLoading(1, kLongestLoading);
    }
    void Open() override {
        ScreenStack::Instance().HideLoading();
        LoadingBar& bar = LoadingBar::Instance();
        if (!bar.IsShowLoading()) return;
        bar.progress = 100;
        bar.UpdateTimeRemain(1);
    }
    bool IsClosed() const override { return LoadingBar::Instance().IsShowLoading(); }
    void Leave(const std::string& why) override {
        ScreenStack& scenes = ScreenStack::Instance();
        scenes.HideLoading();
        LoadingBar::Instance().UpdateTimeRemain(0);
        scenes.GoHome();
        Popups::Explain(why);  // a new screen closes all popups
    }
} curtain;
