#pragma once
#include "frame/ss_controller.h"
#include "ui/toggle.h"

// The player's switches. Everything else on the screen only opens others.
class SettingScene : public SSController {
public:
    Ref<Toggle> music, sound, shake, battery;
    FIELDS(SSController, music, sound, shake, battery)
    OPERATIONS(SSController, OnChangeMusic, OnChangeSound, OnChangeShake, OnChangeBattery)

    void OnSet(const std::any&) override;
    void OnChangeMusic(int on);
    void OnChangeSound(int on);
    void OnChangeShake(int on);
    void OnChangeBattery(int on);
};
