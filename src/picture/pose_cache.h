#pragma once
#include "painter.h"

#include <unordered_map>

// Whole figures as they looked at some moment, for machines without a graphics chip: one picture is drawn many times
// faster than twenty parts, and in a crowd many look the same.
class PoseCache {
public:
    struct Pose {
        Picture picture;
        Vec2 shift;         // of its middle from the foot point, in the scene
        uint64_t used = 0;  // frame
    };
    explicit PoseCache(Painter& painter) : m_painter(painter) {}
    ~PoseCache() { Clear(); }

    // `draw` draws it standing at `at`, all within the box.
    template<class F>
    const Pose& Find(uint64_t key, Vec2 from, Vec2 to, Vec2 at, const F& draw) {
        Pose& pose = m_poses[key];
        if (!pose.used) {
            m_painter.BeginGroup(from, to);
            draw();
            Vec2 middle;
            pose.picture = m_painter.TakeGroup(middle);
            pose.shift = middle - at;
        }
        pose.used = World::Get().clock.frame;
        return pose;
    }
    void RemoveUnused();  // once a frame
    void Clear();

private:
    Painter& m_painter;
    std::unordered_map<uint64_t, Pose> m_poses;
};
