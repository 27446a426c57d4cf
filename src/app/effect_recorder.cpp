#include "effect_recorder.h"

#include "base/device.h"
#include "base/files.h"
#include "base/log.h"
#include "base/option.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"
#include "picture/animator.h"
#include "picture/camera.h"
#include "picture/effect.h"
#include "picture/headless.h"
#include "picture/headwear.h"
#include "picture/scene_assets.h"
#include "ui/ui.h"

#include <SDL.h>

#include <filesystem>
#include <iostream>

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
    const bool wasRunning = std::exchange(isRunning, false);
    if (m_originalStep > 0) {
        Device::captureFrameRate = 0;
        World::Get().clock.fixedStep = std::exchange(m_originalStep, 0);
    }
    SDL_Event quit{SDL_QUIT};
    if (wasRunning && endsProgram) SDL_PushEvent(&quit);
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
    const std::string file = outputFolder + "/" + number + " shot.png";
    if (SavePng(picture.data(), half, height, file)) {
        Log::Info("Frame " + std::to_string(capturedFrames++));
    } else {
        LogError("cannot save " + file);
        StopCapture();
    }
}

// ---- The option

template<class Id>
static int FindId(std::string_view name) {  // -1 if there is none
    for (const auto& [known, id] : NamesOf(Id()))
        if (name == known) return id;
    return -1;
}

bool EffectRecorder::Record(const std::string& name) {
    SceneAssets& assets = *SceneAssets::Get();
    const int effect = FindId<EffectId::Value>(name), missile = FindId<BulletId::Value>(name);
    const size_t slash = name.rfind('/');
    const bool isClip = effect < 0 && missile < 0 && slash != name.npos;
    const std::string figureName = name.substr(0, slash), clipName = isClip ? name.substr(slash + 1) : "";
    auto figure = isClip ? assets.FindFigure(figureName) : nullptr;
    const Figure::Clip* clip = figure ? figure->FindClip(clipName) : nullptr;
    // The hat may be misspelt, or the figure may have no place for one.
    const bool lacksHat = Headwear::NameWithout(figureName) != figureName && figure && figure->FindPart("hat") < 0;
    if (effect < 0 && missile < 0 && (!clip || lacksHat)) return false;

    // Fit the figure with all its clips into half of the screen, or else the largest effects.
    const float unit = SceneAssets::UnitScale(figureName);
    const Vec2 from = clip ? figure->BoundsFrom() * unit : Vec2{-2, -3};  // scene units, y downwards
    const Vec2 to = clip ? figure->BoundsTo() * unit : Vec2{2, 1.5f};
    const float seconds = clip ? clip->motion->length : 0;
    constexpr float kFilled = 0.95f;
    const Vec2 screen = Ui::Get().Pixels();
    assets.pixelsPerUnit = kFilled * std::min(screen.x / (4 * std::max(-from.x, to.x)), screen.y / (to.y - from.y));
    figure = nullptr;
    assets.FreeUnused();  // to load the figure again, in this size

    Node& scene = Instantiate(*World::Get().templates.Get("Developer/Recording"), nullptr);
    auto& recorder = *scene.Get<EffectRecorder>();
    auto& camera = *scene.GetInChildren<Camera>();
    camera.screenSize = screen;
    camera.minZoom = camera.maxZoom = assets.pixelsPerUnit / camera.pixelsPerUnit;
    camera.SetZoom(camera.maxZoom);
    recorder.battleEffect->name = name;
    std::ranges::replace(recorder.battleEffect->name, '/', '_');
    if (isClip) recorder.framesToCapture = int(std::ceil(seconds * float(recorder.frameRate)));
    const float middle = screen.x / (4 * assets.pixelsPerUnit);  // of each half of the screen
    for (const float x : {-middle, middle}) {
        Node& node = Node::Make(name, recorder.battleEffect);
        node.SetPosition({x, (from.y + to.y) / 2, 0});
        if (isClip) {
            auto& shown = node.Add<Animator>();
            shown.figure = figureName;
            shown.startClip = clipName;
        } else {
            auto& shown = node.Add<Effect>();
            shown.isMissile = effect < 0;
            shown.id = shown.isMissile ? missile : effect;
            shown.variant = 0;
            shown.ended.Add<&EffectRecorder::StopCapture>(&recorder);
        }
    }
    recorder.StartCapture();
    recorder.PlayBattleEffect();
    std::cout << recorder.outputFolder << std::endl;
    return true;
}

static const Option record("--record", "NAME",
                           "saves an effect, such as BUILD_TOWER, or a clip, such as Figures/orc/attack, as pictures",
                           &EffectRecorder::Record, Option::DEFERRED);
