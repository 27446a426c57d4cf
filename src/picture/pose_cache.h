#pragma once
#include "camera.h"
#include "drawable.h"
#include "painter.h"

#include <cmath>
#include <unordered_map>

// Caches figures in certain poses as whole pictures. Without a graphics chip, drawing one picture is many times
// faster than drawing twenty parts, and in a crowd many figures look the same.
class PoseCache {
public:
    struct Pose {
        Picture picture;
        Vec2 offset;      // from the foot point to the picture's centre, in scene units
        float scale = 0;  // pixels per scene unit
        uint64_t lastUsedFrame = 0;
    };
    explicit PoseCache(Painter& painter) : m_painter(painter) {}
    ~PoseCache() { Clear(); }

    // Draws the picture cached under this key with its foot at `at`; `box` is its area in the scene. If no picture is
    // cached, creates it by calling `draw`, which must draw with the foot at zero. Returns false, without drawing, for
    // figures larger than the screen while the view moves.
    template<class F>
    bool Draw(uint64_t key, Vec2 at, const Drawable::Box& box, const F& draw) {
        const Camera* camera = Camera::Main();
        const Drawable::Box visibleArea = camera->VisibleArea();
        const Vec2 size = box.to - box.from, visibleSize = visibleArea.to - visibleArea.from;
        Drawable::Box area = box;
        if (size.x > visibleSize.x || size.y > visibleSize.y) {  // cache only the visible part, for this view
            if (!m_isViewStill) return false;
            const float edge = 2 / camera->GetView().scale.x;
            area.from = {std::max(box.from.x, visibleArea.from.x - edge),
                         std::max(box.from.y, visibleArea.from.y - edge)};
            area.to = {std::min(box.to.x, visibleArea.to.x + edge), std::min(box.to.y, visibleArea.to.y + edge)};
            key = HashCombine(HashCombine(HashCombine(key, visibleArea.from), visibleArea.to), at);
        }
        const Pose& pose = GetPose(key, *camera, area.from - at, area.to - at, draw);
        if (pose.scale == camera->GetView().scale.x) {  // on whole pixels, so that the picture can be copied unscaled
            const Vec2 pixel = camera->ToScreen(at);
            at = camera->ToScene({std::round(pixel.x), std::round(pixel.y)});
        }
        m_painter.Draw(pose.picture, at + pose.offset, pose.picture.size);
        return true;
    }
    // Figures that blend between two clips or recoil cannot be cached. Returns false if this frame already has too many
    // of them: the figure should then skip the blend or recoil.
    bool TakeBlendSlot() { return ++m_blends <= kMaxBlendsPerFrame; }
    void BeginFrame();
    void Clear();

private:
    // Returns the pose at the view's scale. While the player zooms, it may have another scale; afterwards a few poses
    // per frame are redrawn sharp.
    template<class F>
    const Pose& GetPose(uint64_t key, const Camera& camera, Vec2 from, Vec2 to, const F& draw) {
        const View view = camera.GetView();
        const bool isZooming = camera.IsZooming();
        // While zooming, new poses need no more detail than the figures' own pictures have.
        const float scale = isZooming ? std::min(view.scale.x, MaxPixelsPerUnit()) : view.scale.x;
        Pose& pose = m_poses[key];
        const bool isNew = !pose.lastUsedFrame;
        pose.lastUsedFrame = World::Get().clock.frame;
        if (pose.scale == scale || (!isNew && (isZooming || m_redraws >= kMaxRedrawsPerFrame))) return pose;
        if (!isNew) {
            m_painter.Free(pose.picture);
            ++m_redraws;
        }
        pose.scale = scale;
        // The group starts in the screen's corner, so that the screen's edges cut nothing off.
        m_painter.SetView({{scale, -scale}, {std::ceil(-from.x * scale), std::ceil(to.y * scale)}});
        m_painter.BeginGroup(from, to);
        draw();
        pose.picture = m_painter.EndGroupAsPicture(pose.offset);
        m_painter.SetView(view);
        return pose;
    }
    static float MaxPixelsPerUnit();

    static constexpr int kMaxRedrawsPerFrame = 20, kMaxBlendsPerFrame = 60;
    Painter& m_painter;
    std::unordered_map<uint64_t, Pose> m_poses;
    int m_redraws = 0, m_blends = 0;
    Drawable::Box m_visibleArea{};
    bool m_isViewStill = false;  // compared with the last frame
};
