#include "aim_indicator.h"

#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/camera_controller.h"
#include "battle/heroes/base_hero_skill.h"
#include "battle/map_controller.h"
#include "battle_hud.h"
#include "picture/camera.h"
#include "picture/map_layout.h"
#include "picture/scene_assets.h"

REGISTER_COMPONENT(AimIndicator)

namespace {

// Darkens the areas where no skill or item can be used.
class BlockedAreaOverlay : public Drawable {
public:
    BlockedAreaOverlay() { layer = Layer::LYING; }
    ~BlockedAreaOverlay() override {
        if (m_picture && SceneAssets::Get()) SceneAssets::Get()->painter.Free(m_picture);
    }
    Box Bounds() const override {
        const Vec2 half = Battle::Current().map->Layout().SizeWithBorder() * 0.5f;
        return {half * -1, half};
    }
    float Depth() const override { return -1000; }  // in front of everything else on the ground
    uint64_t VisualHash() const override { return HashCombine(1, m_picture.page); }
    void Draw(Painter& painter) override {
        if (!m_picture) Paint(painter);
        painter.Draw(m_picture, {}, m_size);
    }

private:
    void Paint(Painter& painter) {
        constexpr float kUnitsPerPixel = 0.1f;
        constexpr uint32_t kColor = 0x0a0f1a, kAlpha = 0x80;
        constexpr int kBlurRadius = 3;  // pixels; hides the jagged edges
        const MapController& map = *Battle::Current().map;
        m_size = map.Layout().SizeWithBorder();
        const int width = int(m_size.x / kUnitsPerPixel), height = int(m_size.y / kUnitsPerPixel);
        // A summed-area table: the number of blocked pixels above and to the left of each pixel.
        std::vector<int> blockedCounts(size_t(width + 1) * size_t(height + 1));
        const auto sum = [&](int x, int y) -> int& { return blockedCounts[size_t(y) * size_t(width + 1) + size_t(x)]; };
        for (int y = 0; y < height; ++y)
            for (int x = 0; x < width; ++x) {
                const Vec2 place{(float(x) + 0.5f) * kUnitsPerPixel - m_size.x / 2,
                                 m_size.y / 2 - (float(y) + 0.5f) * kUnitsPerPixel};
                const bool isBlocked = !map.IsLand(place) || map.IsDeepInTunnel(place);
                sum(x + 1, y + 1) = sum(x, y + 1) + sum(x + 1, y) - sum(x, y) + isBlocked;
            }
        std::vector<uint32_t> pixels(size_t(width) * size_t(height));
        for (int y = 0; y < height; ++y)
            for (int x = 0; x < width; ++x) {
                const int left = std::max(x - kBlurRadius, 0), right = std::min(x + kBlurRadius + 1, width);
                const int up = std::max(y - kBlurRadius, 0), down = std::min(y + kBlurRadius + 1, height);
                const int around = sum(right, down) - sum(left, down) - sum(right, up) + sum(left, up);
                const uint32_t alpha = kAlpha * uint32_t(around) / uint32_t((right - left) * (down - up));
                pixels[size_t(y) * size_t(width) + size_t(x)] = alpha << 24 | kColor;
            }
        m_picture = painter.Add(pixels.data(), width, height, m_size);
    }
    Picture m_picture;
    Vec2 m_size;
};
REGISTER_COMPONENT(BlockedAreaOverlay)

}  // namespace

void AimIndicator::OnCreate() {
    Instance = this;
    circle->SetEnabled(false);
}

void AimIndicator::Begin(const BaseHeroSkill& skill) {
    Begin(skill.EffectRadius());
    m_skill = &skill;
}

void AimIndicator::Begin(float radius) {
    m_radius = radius;
    m_skill = nullptr;
    CameraController* camera = CameraController::Instance;
    if (!camera || !Battle::Current().map) return;
    if (!m_blockedArea) m_blockedArea = &Node::Make("DimLand", &GetNode()).Add<BlockedAreaOverlay>();
    m_blockedArea->SetEnabled(true);
    camera->isAiming = true;
    camera->onAim.Set<&AimIndicator::MoveCircle>(this);
    BattleEvents::UIStateChanged.Add<&AimIndicator::End>(this);
}

void AimIndicator::MoveCircle(Vec2 pixel) {
    const Vec2 aim = Battle::Current().map->FeetPosition(CameraController::Instance->myCamera->ToScene(pixel));
    circle->GetNode().SetPosition(m_skill ? m_skill->EffectPosition(aim) : Vec3(aim));
    circle->GetNode().SetLocalScale({m_radius, m_radius, 1});
    circle->SetEnabled(m_radius > 0);
}

void AimIndicator::End() {
    BattleEvents::UIStateChanged.Remove<&AimIndicator::End>(this);
    CameraController::Instance->isAiming = false;
    circle->SetEnabled(false);
    if (m_blockedArea) m_blockedArea->SetEnabled(false);
}
