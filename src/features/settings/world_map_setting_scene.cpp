#include "world_map_setting_scene.h"

#include "base/build_settings.h"

REGISTER_COMPONENT(WorldMapSettingScene)

void WorldMapSettingScene::OnSet(const SettingsVisit& visit) {
    s_callbackType = PopupCallbackType::None;
    m_callback = visit.callback;
    if (home) home->SetActive(m_callback != nullptr);
    if (giftCode) giftCode->SetActive(BuildSettings::Instance().openGiftCode);
}

void WorldMapSettingScene::OnClickHome() {
    SetCallbackType(PopupCallbackType::GoToMainMenu);
    Close();
}

void WorldMapSettingScene::OnDisable() {
    if (const auto callback = std::exchange(m_callback, nullptr)) callback(s_callbackType);
}
