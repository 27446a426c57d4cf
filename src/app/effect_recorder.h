#pragma once
#include "engine/engine.h"

// Records an effect as a series of transparent PNG files, for sprite sheets and videos outside the game. The scene must
// show the effect twice, side by side, on black and on white. The transparency is calculated from the difference.
//
// The option --record sets up such a scene.
class EffectRecorder : public Component {
public:
    std::string folder = "ScreenshotFolder";
    int frameRate = 25;
    int framesToCapture = 50;
    bool usesEffectName = true;     // name the folder after the effect, not `folder`
    bool isCaptureEnabled = false;  // false: StartCapture does nothing
    bool endsProgram = false;       // after the last picture
    Ref<Node> battleEffect;
    FIELDS(Component, folder, frameRate, framesToCapture, usesEffectName, isCaptureEnabled, endsProgram, battleEffect)
    OPERATIONS(Component, StartCapture, ReplayAndCapture, PlayMainAnimation, PlayBattleEffect, UpdateFrameRate)

    void StartCapture();
    void ReplayAndCapture();
    void PlayMainAnimation() { PlayBattleEffect(); }
    void PlayBattleEffect();  // restarts the effect
    void UpdateFrameRate();
    void CreateFolder(bool useEffectName);
    // Records an effect of effects.xml, such as BUILD_TOWER, or a figure's clip, such as Figures/orc/attack. Returns
    // false if there is none of this name.
    static bool Record(const std::string& name);

    static inline std::string outputRoot;  // parent of all recordings' folders; ends with /
    int capturedFrames = 0;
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
