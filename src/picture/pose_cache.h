#pragma once
#include "painter.h"

#include <unordered_map>

// Whole figures as they looked at some moment, for machines without a graphics chip: one picture is drawn many times
// faster than twenty parts, and in a crowd many look the same.
class PoseCache {
public:
    struct Pose {
        Picture picture;
        Vec2 shift;  // of its middle from the foot point, in the scene
        float zoom = 0;
        uint64_t used = 0;  // frame
    };
    explicit PoseCache(Painter& painter) : m_painter(painter) {}
    ~PoseCache() { Clear(); }

    // `draw` draws it standing at `at`, all within the box. While the player zooms, a pose of another size serves, and
    // what is missing is none; afterwards a few in each frame become sharp again.
    template<class F>
    const Pose* Find(uint64_t key, float zoom, bool isZooming, Vec2 from, Vec2 to, Vec2 at, const F& draw) {
        const auto found = m_poses.find(key);
        if (found == m_poses.end() && isZooming) return nullptr;
        Pose& pose = found == m_poses.end() ? m_poses[key] : found->second;
        const bool isNew = !pose.used;
        pose.used = World::Get().clock.frame;
        if (pose.zoom == zoom || (!isNew && (isZooming || m_remade >= kRemadeInAFrame))) return &pose;
        if (!isNew) m_painter.Free(pose.picture), ++m_remade;
        m_painter.BeginGroup(from, to);
        draw();
        Vec2 middle;
        pose.picture = m_painter.TakeGroup(middle);
        pose.shift = middle - at;
        pose.zoom = zoom;
        return &pose;
    }
    void BeginFrame();
    void Clear();

private:
    static constexpr int kRemadeInAFrame = 20;
    Painter& m_painter;
    std::unordered_map<uint64_t, Pose> m_poses;
    int m_remade = 0;
};
