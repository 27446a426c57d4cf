#pragma once
#include <string>

class Device {
public:
    static std::string Name();     // the host name, given by the owner
    static std::string Model();    // given by the manufacturer
    static std::string Country();  // code from the device's language settings, such as "us"; empty if unknown
    static bool IsLowEnd();
    static void SetQualityLevel(int quality);  // resolution of the picture, 0 (lowest) to 2
    static void Vibrate();                     // briefly; does nothing without a vibration motor
    static void SetBatterySaving(bool isOn) { maxFrameRate = isOn ? 30 : 0; }

    static inline int maxFrameRate = 0;  // frames per second; 0: the screen's refresh rate
    // For capturing video. If not 0, each frame advances the game by 1/captureFrameRate second, however long it takes
    // to draw and save.
    static inline int captureFrameRate = 0;
};
