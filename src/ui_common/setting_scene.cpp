#include "setting_scene.h"

#include "profile/base_user.h"
#include "profile/setting.h"

REGISTER_COMPONENT(SettingScene)

void SettingScene::OnSet(const std::any&) {
    const Setting& setting = Profile<Setting>();
    const std::pair<Toggle*, int> states[]{{music, setting.OnMusic()},
                                           {sound, setting.OnSound()},
                                           {shake, setting.OnShake()},
                                           {battery, setting.BatterySave()}};
    for (const auto& [toggle, state] : states)
        if (toggle) toggle->Show(state > 0);
}

void SettingScene::OnChangeMusic(int on) { Profile<Setting>().SetOnMusic(on); }
void SettingScene::OnChangeSound(int on) { Profile<Setting>().SetOnSound(on); }
void SettingScene::OnChangeShake(int on) { Profile<Setting>().SetOnShake(on); }
void SettingScene::OnChangeBattery(int on) { Profile<Setting>().SetBatterySave(on); }
