#pragma once
#include <string>

// What the game knows of the device it runs on.
class Device {
public:
    static std::string Name();     // given by its owner
    static std::string Model();    // given by its maker
    static std::string Country();  // for which it is set up: two small letters, or none
    static bool IsLowEnd();
    static void SetQualityLevel(int quality);  // 0 to 2: how fine the picture is
    static void Vibrate();                     // once, a little, where it can
    static void SetBatterySaving(bool isSaveBattery) { maxFrameRate = isSaveBattery ? 30 : 0; }

    static inline int maxFrameRate = 0;  // the most frames a second; 0: as many as the screen shows
    // Not 0: each frame lasts this part of a second in the game, however long it takes to draw and to save it.
    static inline int captureFrameRate = 0;
};
