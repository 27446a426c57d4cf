#include "aim.h"

#include "battle/battle.h"
#include "battle/battle_news.h"
#include "battle/camera_controller.h"
#include "battle/heroes/base_hero_skill.h"
#include "battle/map_controller.h"
#include "battle_hud.h"
#include "picture/camera.h"
#include "picture/gallery.h"
#include "picture/map_layout.h"

REGISTER_COMPONENT(Aim)

namespace {

// Dark wherever nothing can fall.
class DimLand : public Drawable {
public:
    DimLand() { layer = Layer::LYING; }
    ~DimLand() override {
        if (m_picture && Gallery::Get()) Gallery::Get()->painter.Free(m_picture);
    }
    Box Bounds() const override {
        const Vec2 half = Battle::Now().map->Layout().Whole() * 0.5f;
        return {half * -1, half};
    }
    float Depth() const override { return -1000; }  // over all that lies there
    uint64_t Look() const override { return Mix(1, m_picture.page); }
    void Draw(Painter& painter) override {
        if (!m_picture) Paint(painter);
        painter.Draw(m_picture, {}, m_size);
    }

private:
    void Paint(Painter& painter) {
        constexpr float kStep = 0.1f;  // scene units a pixel
        constexpr uint32_t kDark = 0x0a0f1a, kStrength = 0x80;
        constexpr int kSoft = 3;  // pixels over which it begins: edges of single pixels would be stairs
        m_size = Battle::Now().map->Layout().Whole();
        const int width = int(m_size.x / kStep), height = int(m_size.y / kStep);
        std::vector<int> closed(size_t(width + 1) * size_t(height + 1));  // how many from the corner to here
        const auto sum = [&](int x, int y) -> int& { return closed[size_t(y) * size_t(width + 1) + size_t(x)]; };
        for (int y = 0; y < height; ++y)
            for (int x = 0; x < width; ++x) {
                const Vec2 place{(float(x) + 0.5f) * kStep - m_size.x / 2, m_size.y / 2 - (float(y) + 0.5f) * kStep};
                sum(x + 1, y + 1) = sum(x, y + 1) + sum(x + 1, y) - sum(x, y) + !Battle::Now().map->IsLand(place);
            }
        std::vector<uint32_t> pixels(size_t(width) * size_t(height));
        for (int y = 0; y < height; ++y)
            for (int x = 0; x < width; ++x) {
                const int left = std::max(x - kSoft, 0), right = std::min(x + kSoft + 1, width);
                const int up = std::max(y - kSoft, 0), down = std::min(y + kSoft + 1, height);
                const int around = sum(right, down) - sum(left, down) - sum(right, up) + sum(left, up);
                const uint32_t alpha = kStrength * uint32_t(around) / uint32_t((right - left) * (down - up));
                pixels[size_t(y) * size_t(width) + size_t(x)] = alpha << 24 | kDark;
            }
        m_picture = painter.Add(pixels.data(), width, height, m_size);
    }
    Picture m_picture;
    Vec2 m_size;
};
REGISTER_COMPONENT(DimLand)

}  // namespace

void Aim::OnCreate() {
    Instance = this;
    circle->SetEnabled(false);
}

void Aim::Begin(const BaseHeroSkill& skill) {
    Begin(skill.Reach());
    m_skill = &skill;
}

void Aim::Begin(float reach) {
    m_reach = reach;
    m_skill = nullptr;
    CameraController* camera = CameraController::Instance;
    if (!camera || !Battle::Now().map) return;
    if (!m_dim) m_dim = &Node::Make("DimLand", &GetNode()).Add<DimLand>();
    m_dim->SetEnabled(true);
    camera->isAiming = true;
    camera->onAim.Set<&Aim::Follow>(this);
    BattleNews::UIStateChanged.Add<&Aim::End>(this);
}

void Aim::Follow(Vec2 pixel) {
    const Vec2 aim = Battle::Now().map->AtFeet(CameraController::Instance->myCamera->ToScene(pixel));
    circle->GetNode().SetPosition(m_skill ? m_skill->FallsAt(aim) : Vec3(aim));
    circle->GetNode().SetLocalScale({m_reach, m_reach, 1});
    circle->SetEnabled(m_reach > 0);
}

void Aim::End() {
    BattleNews::UIStateChanged.Remove<&Aim::End>(this);
    CameraController::Instance->isAiming = false;
    circle->SetEnabled(false);
    if (m_dim) m_dim->SetEnabled(false);
}
