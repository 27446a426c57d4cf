#include "walking_figure.h"

#include "picture/prerender.h"
#include "picture/scene_assets.h"
#include "ui/picture_loading.h"
#include "ui/ui.h"

REGISTER_COMPONENT(WalkingFigure)

// Its pictures are painted while a new screen is still hidden or the object transparent.
void WalkingFigure::OnEnable() {
    m_figure = nullptr;
    if (SceneAssets::Get()) Prerender::PaintFigures({figure}, size);
}

const Figure::Clip* WalkingFigure::Advance() {
    constexpr float kMaxPause = 0.1f;  // a slow object does not move in every frame
    const float x = GetNode().LocalPosition().x, distance = std::abs(x - std::exchange(m_lastX, x));
    const float delta = World::Get().clock.realDelta;
    m_secondsStanding = distance > 0 ? 0 : m_secondsStanding + delta;
    const Figure::Clip* walk = m_figure->FindClip("move");
    if (m_secondsStanding < kMaxPause && walk && walk->motion->stride > 0) {
        // The clip follows the distance, so that the feet do not slide.
        const float stride = walk->motion->stride / 100 * m_figure->Height() * std::abs(GetNode().LocalScale().x);
        m_clipTime += distance / stride * walk->motion->length;
        return walk;
    }
    m_clipTime += delta;
    return m_figure->FindClip("idle");
}

void WalkingFigure::Draw(const LayoutFrame& frame) {
    if (!SceneAssets::Get() || PictureLoading::isDrawingHidden) return;
    if (!m_figure) {
        m_figure = SceneAssets::Get()->FindFigure(figure, size);
        m_lastX = GetNode().LocalPosition().x;
    }
    const Figure::Clip* clip = m_figure ? Advance() : nullptr;
    if (!clip) return;
    Figure::PartTransforms transforms;
    m_figure->ComputePose({{clip, std::fmod(m_clipTime, clip->motion->length)}, {}, 1, {}, {}},
                          m_figure->GroundParts() | m_figure->UprightParts(), transforms);
    Painter& painter = Ui::Get().painter;
    painter.SetView({{frame.right.x, frame.up.y}, frame.pivot});
    const Vec2 from = m_figure->BoundsFrom(), to = m_figure->BoundsTo();
    if (frame.alpha < 1) painter.BeginGroup({from.x, -to.y}, {to.x, -from.y});  // fades as one picture
    for (const Figure::PartMask parts : {m_figure->GroundParts(), m_figure->UprightParts()})
        for (const uint8_t part : clip->drawOrder)
            if (parts >> part & 1) m_figure->Draw(painter, transforms, part, {}, Material::PLAIN, color);
    if (frame.alpha < 1) painter.EndGroup(Faded({}, frame.alpha));
    painter.SetView({});
}
