#include "battle/curtain.h"
#include "design/texts/localize_utils.h"
#include "screens/loading_bar.h"
#include "screens/pop_up_utils.h"
#include "screens/ss_scene_manager.h"

// The loading bar, or a plain cover where nobody has shown one.
static struct LoadingCurtain : Curtain {
    LoadingCurtain() { current = this; }

    void Close() override {
        constexpr float kLongestLoading = 30;
        if (!LoadingBar::Instance().IsShowLoading()) SSSceneManager::Instance().ShowLoading(1, kLongestLoading);
    }
    void Open() override {
        SSSceneManager::Instance().HideLoading();
        LoadingBar& bar = LoadingBar::Instance();
        if (!bar.IsShowLoading()) return;
        bar.progress = 100;
        bar.UpdateTimeRemain(1);
    }
    bool IsClosed() const override { return LoadingBar::Instance().IsShowLoading(); }
    void Leave() override {
        SSSceneManager& scenes = SSSceneManager::Instance();
        scenes.HideLoading();
        LoadingBar::Instance().UpdateTimeRemain(0);
        scenes.GoHome();
        PopUpUtils::ShowNotifyPopup(LocalizeUtils::GetText("social/error"));  // a new screen closes all popups
    }
} curtain;
