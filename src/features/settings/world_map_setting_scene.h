#pragma once
#include "hud/popup_answer.h"
#include "screens/screen.h"

// Opens the settings with a callback for their result.
struct SettingsParams {
    std::function<void(PopupAnswer)> callback = {};  // called after the popup has closed
    static constexpr const char* scene = "WorldMapSettingScene";
};

// The settings. A popup opened from here may set a result for the screen below, such as ReloadWorldMap after a gift.
// The last result counts.
class WorldMapSettingScene : public ScreenWithData<SettingsParams> {
public:
    static void SetResult(PopupAnswer type) { s_result = type; }

    Ref<Node> home;      // hidden without a callback
    Ref<Node> giftCode;  // shown in editions with gift codes
    FIELDS(Screen, home, giftCode)
    OPERATIONS(Screen, OnClickHome)
    void OnOpen() override { OnOpenWith({}); }
    void OnOpenWith(const SettingsParams& params) override;
    void OnClickHome();

protected:
    void OnDisable() override;

private:
    std::function<void(PopupAnswer)> m_callback;
    static inline PopupAnswer s_result = PopupAnswer::None;
};
