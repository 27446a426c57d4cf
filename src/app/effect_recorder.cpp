#include "effect_recorder.h"

#include "base/device.h"
#include "base/files.h"
#include "base/log.h"
#include "picture/headless.h"
#include "ui/ui.h"

#include <filesystem>

REGISTER_COMPONENT(EffectRecorder)

void EffectRecorder::StartCapture() {
    if (!isCaptureEnabled) return;
    UpdateFrameRate();
    CreateFolder(usesEffectName);
    isRunning = true;
}

void EffectRecorder::ReplayAndCapture() {
    isRunning = true;
    PlayBattleEffect();
}

void EffectRecorder::PlayBattleEffect() {
    battleEffect->SetActive(false);
    battleEffect->SetActive(true);
}

// Makes each simulation step as long as one recorded frame.
void EffectRecorder::UpdateFrameRate() {
    Device::captureFrameRate = frameRate;
    if (m_originalStep == 0) m_originalStep = World::Get().clock.fixedStep;
    World::Get().clock.fixedStep = 1 / float(frameRate);
}

void EffectRecorder::StopCapture() {
    isRunning = false;
    Device::captureFrameRate = 0;
    if (m_originalStep > 0) World::Get().clock.fixedStep = std::exchange(m_originalStep, 0);
}

void EffectRecorder::CreateFolder(bool useEffectName) {
    const std::string name = outputRoot + (useEffectName && battleEffect ? battleEffect->name : folder);
    Log::Info("[Path] Path: " + name);
    outputFolder = name;
    for (int i = 1; std::filesystem::exists(outputFolder); ++i) outputFolder = name + " (" + std::to_string(i) + ")";
    Files::CreateFolder(outputFolder);
}

void EffectRecorder::OnUpdate() {
    if (isRunning) Start(Capturing());
}

// Recovers the effect's own colour and transparency from its pixels on black and on white. The more the two differ, the
// more transparent the effect is.
static uint32_t RecoverPixel(uint32_t onBlack, uint32_t onWhite) {
    const auto channel = [](uint32_t pixel, int shift) { return float(pixel >> shift & 255) / 255; };
    const float alpha = std::clamp(channel(onBlack, 0) - channel(onWhite, 0) + 1, 0.f, 1.f);
    if (alpha <= 0) return 0;
    uint32_t pixel = uint32_t(alpha * 255 + 0.5f) << 24;
    for (const int shift : {0, 8, 16})
        pixel |= uint32_t(std::min(channel(onBlack, shift) / alpha, 1.f) * 255 + 0.5f) << shift;
    return pixel;
}

Routine EffectRecorder::Capturing() {
    if (capturedFrames >= framesToCapture) {
        StopCapture();
        co_return;
    }
    std::string number = std::to_string(World::Get().clock.frame);
    number.insert(0, number.size() < 4 ? 4 - number.size() : 0, '0');
    co_await EndOfFrame();

    int width = 0, height = 0;
    const std::vector<uint32_t> screen = Ui::Get().painter.ReadScreen(width, height);
    const int half = width / 2;
    std::vector<uint32_t> picture(size_t(half) * size_t(height));
    for (int y = 0; y < height; ++y) {
        const uint32_t* row = &screen[size_t(y) * size_t(width)];
        for (int x = 0; x < half; ++x)
            picture[size_t(y) * size_t(half) + size_t(x)] = RecoverPixel(row[x], row[x + half]);
    }
    if (SavePng(picture.data(), half, height, outputFolder + "/" + number + " shot.png"))
        Log::Info("Frame " + std::to_string(capturedFrames++));
    else StopCapture();
}
