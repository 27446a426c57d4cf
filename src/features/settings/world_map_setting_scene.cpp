#include "world_map_setting_scene.h"

#include "base/build_settings.h"
#include "design/remote_values.h"

REGISTER_COMPONENT(WorldMapSettingScene)

void WorldMapSettingScene::OnOpenWith(const SettingsParams& params) {
    s_result = PopupAnswer::None;
    m_callback = params.callback;
    if (home) home->SetActive(m_callback != nullptr);
    if (giftCode)
        giftCode->SetActive(BuildSettings::Instance().openGiftCode &&
                            RemoteValues::Instance().GetBoolValue("enable_gift_code"));
}

void WorldMapSettingScene::OnClickHome() {
    SetResult(PopupAnswer::GoToMainMenu);
    Close();
}

void WorldMapSettingScene::OnDisable() {
    if (const auto callback = std::exchange(m_callback, nullptr)) callback(s_result);
}
