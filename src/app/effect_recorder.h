#pragma once
#include "engine/engine.h"

// Records an effect in single pictures with transparency, for sprite sheets and films outside the game. Its scene shows
// the effect twice, side by side, on black and on white: the difference tells how much shines through.
class EffectRecorder : public Component {
public:
    std::string folder = "ScreenshotFolder";
    int frameRate = 25;
    int framesToCapture = 50;
    bool isAutoFitFolderName = true;  // the folder is called like the effect
    bool isCaptureAnimation = false;  // else StartCapture does nothing
    Ref<Node> battleEffect;
    FIELDS(Component, folder, frameRate, framesToCapture, isAutoFitFolderName, isCaptureAnimation, battleEffect)
    OPERATIONS(Component, StartCapture, CaptureEveryThing, PlayMainAnimation, PlayBattleEffect, UpdateFrameRate)

    void StartCapture();
    void CaptureEveryThing();
    void PlayMainAnimation() { PlayBattleEffect(); }
    void PlayBattleEffect();  // from its beginning
    void UpdateFrameRate();
    void CreateFolder(bool isAutoFitFolderName);

    static inline std::string root;  // the pictures' folders are made here; ends with /
    int frame = 0;                   // pictures made
    std::string realFolder;
    bool isRunning = false;

protected:
    void OnUpdate() override;
    void OnDisable() override { End(); }

private:
    void End();
    Routine Capturing();
    float m_usualStep = 0;
};
