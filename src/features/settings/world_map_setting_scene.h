#pragma once
#include "hud/popup_callback_type.h"
#include "screens/screen.h"

// Who wants to hear what the settings led to; the world map, for one.
struct WorldMapSettingData {
    std::function<void(PopupCallbackType)> callback;  // when the popup has gone
};

// The settings. What is opened from here may leave a wish for the screen below, such as ReloadWorldMap after a gift;
// the first one counts.
class WorldMapSettingScene : public Screen {
public:
    static void SetCallbackType(PopupCallbackType type);

    Ref<Node> home;      // there only when somebody hears of it
    Ref<Node> giftCode;  // in editions that know such codes
    FIELDS(Screen, home, giftCode)
    OPERATIONS(Screen, OnClickHome)
    void OnSet(const std::any& data) override;
    void OnClickHome();

protected:
    void OnDisable() override;

private:
    std::function<void(PopupCallbackType)> m_callback;
    static inline PopupCallbackType s_callbackType = PopupCallbackType::None;
};
