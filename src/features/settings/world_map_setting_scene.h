#pragma once
#include "hud/popup_answer.h"
#include "screens/screen.h"

// Who wants to hear what the settings led to; the world map, for one.
struct SettingsParams {
    std::function<void(PopupAnswer)> callback = {};  // when the popup has gone
    static constexpr const char* scene = "WorldMapSettingScene";
};

// The settings. What is opened from here may leave a wish for the screen below, such as ReloadWorldMap after a gift;
// the last one counts.
class WorldMapSettingScene : public ScreenWithData<SettingsParams> {
public:
    static void SetResult(PopupAnswer type) { s_result = type; }

    Ref<Node> home;      // there only when somebody hears of it
    Ref<Node> giftCode;  // in editions that know such codes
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
