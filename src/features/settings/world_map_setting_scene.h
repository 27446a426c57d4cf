#pragma once
#include "hud/popup_callback_type.h"
#include "screens/screen.h"

// Who wants to hear what the settings led to; the world map, for one.
struct SettingsVisit {
    std::function<void(PopupCallbackType)> callback = {};  // when the popup has gone
    static constexpr const char* scene = "WorldMapSettingScene";
};

// The settings. What is opened from here may leave a wish for the screen below, such as ReloadWorldMap after a gift;
// the last one counts.
class WorldMapSettingScene : public ScreenOf<SettingsVisit> {
public:
    static void SetCallbackType(PopupCallbackType type) { s_callbackType = type; }

    Ref<Node> home;      // there only when somebody hears of it
    Ref<Node> giftCode;  // in editions that know such codes
    FIELDS(Screen, home, giftCode)
    OPERATIONS(Screen, OnClickHome)
    void OnOpen() override { OnSet({}); }
    void OnSet(const SettingsVisit& visit) override;
    void OnClickHome();

protected:
    void OnDisable() override;

private:
    std::function<void(PopupCallbackType)> m_callback;
    static inline PopupCallbackType s_callbackType = PopupCallbackType::None;
};
