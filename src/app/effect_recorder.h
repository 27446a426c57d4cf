#pragma once
#include "engine/engine.h"

// Records an effect in single pictures with transparency, for sprite sheets and films outside the game. Its scene shows
// the effect twice, side by side, on black and on white: the difference tells how much shines through.
class EffectRecorder : public Component {
public:
    std::string folder = "ScreenshotFolder";
    int frameRate = 25;
    int framesToCapture = 50;
    bool usesEffectName = true;     // the folder is called like the effect
    bool isCaptureEnabled = false;  // else StartCapture does nothing
    Ref<Node> battleEffect;
    FIELDS(Component, folder, frameRate, framesToCapture, usesEffectName, isCaptureEnabled, battleEffect)
    OPERATIONS(Component, StartCapture, ReplayAndCapture, PlayMainAnimation, PlayBattleEffect, UpdateFrameRate)

    void StartCapture();
    void ReplayAndCapture();
    void PlayMainAnimation() { PlayBattleEffect(); }
    void PlayBattleEffect();  // from its beginning
    void UpdateFrameRate();
    void CreateFolder(bool useEffectName);

    static inline std::string outputRoot;  // the pictures' folders are made here; ends with /
    int capturedFrames = 0;                // pictures made
    std::string outputFolder;
    bool isRunning = false;

protected:
    void OnUpdate() override;
    void OnDisable() override { StopCapture(); }

private:
    void StopCapture();
    Routine Capturing();
    float m_originalStep = 0;
};
