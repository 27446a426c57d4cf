#pragma once
#include "painter.h"

#include <cmath>
#include <unordered_map>

// Whole figures as they looked at some moment, for machines without a graphics chip: one picture is drawn many times
// faster than twenty parts, and in a crowd many look the same.
class PoseCache {
public:
    struct Pose {
        Picture picture;
        Vec2 shift;         // of its middle from the foot point, in the scene
        float scale = 0;    // pixels for a scene unit
        uint64_t used = 0;  // frame
    };
    explicit PoseCache(Painter& painter) : m_painter(painter) {}
    ~PoseCache() { Clear(); }

    // `draw` draws it with its foot at zero, all within the box; then `view` holds again. While the player zooms, a
    // pose of another size serves; afterwards a few in each frame become sharp again.
    template<class F>
    const Pose& Find(uint64_t key, float scale, const View& view, bool isZooming, Vec2 from, Vec2 to, const F& draw) {
        Pose& pose = m_poses[key];
        const bool isNew = !pose.used;
        pose.used = World::Get().clock.frame;
        if (pose.scale == scale || (!isNew && (isZooming || m_remade >= kRemadeInAFrame))) return pose;
        if (!isNew) m_painter.Free(pose.picture), ++m_remade;
        pose.scale = scale;
        // In the corner of a group, where nothing is cut off.
        m_painter.SetView({{scale, -scale}, {std::ceil(-from.x * scale), std::ceil(to.y * scale)}});
        m_painter.BeginGroup(from, to);
        draw();
        pose.picture = m_painter.TakeGroup(pose.shift);
        m_painter.SetView(view);
        return pose;
    }
    // Figures that pass from one clip into another are no kept poses. When a whole crowd does so at once, only some do
    // it softly.
    bool MayBlend() { return ++m_blended <= kBlendedInAFrame; }
    void BeginFrame();
    void Clear();

private:
    static constexpr int kRemadeInAFrame = 20, kBlendedInAFrame = 60;
    Painter& m_painter;
    std::unordered_map<uint64_t, Pose> m_poses;
    int m_remade = 0, m_blended = 0;
};
