#pragma once
#include "camera.h"
#include "drawable.h"
#include "painter.h"

#include <cmath>
#include <unordered_map>

// Whole figures as they looked at some moment, for machines without a graphics chip: one picture is drawn many times
// faster than twenty parts, and in a crowd many look the same.
class PoseCache {
public:
    struct Pose {
        Picture picture;
        Vec2 offset;                 // of its middle from the foot point, in the scene
        float scale = 0;             // pixels for a scene unit
        uint64_t lastUsedFrame = 0;  // frame
    };
    explicit PoseCache(Painter& painter) : m_painter(painter) {}
    ~PoseCache() { Clear(); }

    // Draws what was kept under this key with its foot at `at`; the first time, `draw` draws it with its foot at zero,
    // within the box. False: it is larger than the screen, which moves, and must be drawn in the ordinary way.
    template<class F>
    bool Draw(uint64_t key, Vec2 at, const Drawable::Box& box, const F& draw) {
        const Camera* camera = Camera::Main();
        const Drawable::Box visibleArea = camera->VisibleArea();
        const Vec2 size = box.to - box.from, visibleSize = visibleArea.to - visibleArea.from;
        Drawable::Box area = box;
        if (size.x > visibleSize.x ||
            size.y > visibleSize.y) {  // as much as is seen of it, while the view stands still
            if (!m_isViewStill) return false;
            const float edge = 2 / camera->GetView().scale.x;
            area.from = {std::max(box.from.x, visibleArea.from.x - edge),
                         std::max(box.from.y, visibleArea.from.y - edge)};
            area.to = {std::min(box.to.x, visibleArea.to.x + edge), std::min(box.to.y, visibleArea.to.y + edge)};
            key = HashCombine(HashCombine(HashCombine(key, visibleArea.from), visibleArea.to), at);
        }
        const Pose& pose = GetPose(key, *camera, area.from - at, area.to - at, draw);
        if (pose.scale == camera->GetView().scale.x) {  // on whole pixels, where a picture is copied as it is
            const Vec2 pixel = camera->ToScreen(at);
            at = camera->ToScene({std::round(pixel.x), std::round(pixel.y)});
        }
        m_painter.Draw(pose.picture, at + pose.offset, pose.picture.size);
        return true;
    }
    // Figures that pass from one clip into another are no kept poses. When a whole crowd does so at once, only some do
    // it softly.
    bool TakeBlendSlot() { return ++m_blends <= kMaxBlendsPerFrame; }
    void BeginFrame();
    void Clear();

private:
    // While the player zooms, a pose of another size serves; afterwards a few in each frame become sharp again.
    template<class F>
    const Pose& GetPose(uint64_t key, const Camera& camera, Vec2 from, Vec2 to, const F& draw) {
        const View view = camera.GetView();
        const bool isZooming = camera.IsZooming();
        // While the size changes, what is missing is made as large as the pictures themselves at most.
        const float scale = isZooming ? std::min(view.scale.x, MaxPixelsPerUnit()) : view.scale.x;
        Pose& pose = m_poses[key];
        const bool isNew = !pose.lastUsedFrame;
        pose.lastUsedFrame = World::Get().clock.frame;
        if (pose.scale == scale || (!isNew && (isZooming || m_redraws >= kMaxRedrawsPerFrame))) return pose;
        if (!isNew) m_painter.Free(pose.picture), ++m_redraws;
        pose.scale = scale;
        // In the corner of a group, where nothing is cut off.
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
    bool m_isViewStill = false;  // since the last frame
};
