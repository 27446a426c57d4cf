#include "camera_controller.h"
#include "map_controller.h"
#include "picture/camera.h"
#include "picture/map_layout.h"

// Wide screens show more land than the lanes cover. To let enemies enter from outside the view even there, units beyond
// the edge of the battlefield are drawn farther out than they are. The offset grows from zero at the edge.
class LaneExtension : public Component {
protected:
    void OnStart() override {
        constexpr float kInset = 0.25f;
        const MapController& map = *Get<MapController>();
        m_fieldHalfSize = map.Layout().size * 0.5f - Vec2{kInset, kInset};
        for (const GateLanes& gate : map.AllLanes()) {
            const std::vector<Vec3>& lane = gate.lanes[size_t(LANE::MID)]->points;
            AddEnd(lane.begin(), lane.end());
            AddEnd(lane.rbegin(), lane.rend());
        }
    }
    void OnUpdate() override {  // follows the shape of the window
        const CameraController* controller = CameraController::Instance;
        m_camera = controller ? controller->myCamera : nullptr;
        if (!m_camera) return;
        if (!m_camera->unitOffset)
            m_camera->unitOffset = [this](Vec2 place) { return DrawOffsetAt(place); };  // removed in OnDestroy
        const float height = controller->FarthestSize();
        const Vec2 visibleHalfSize{height * m_camera->screenSize.x / m_camera->screenSize.y, height};
        if (visibleHalfSize == m_visibleHalfSize) return;
        m_visibleHalfSize = visibleHalfSize;
        for (LaneEnd& end : m_ends) end.stretch = StretchOf(end);
    }
    void OnDestroy() override {
        if (m_camera) m_camera->unitOffset = {};
    }

private:
    struct LaneEnd {
        Vec2 edge, direction;  // where the lane leaves the field, and its direction there
        float length = 0;      // from the edge to the lane's end
        float stretch = 0;     // extra distance at which units are drawn, for each scene unit beyond the edge
    };

    bool IsOnField(Vec2 place) const {
        return std::abs(place.x) <= m_fieldHalfSize.x && std::abs(place.y) <= m_fieldHalfSize.y;
    }

    template<class Point>
    void AddEnd(Point from, Point end) {
        const Vec2 laneEnd = *from;
        const Point inside = std::find_if(from, end, [this](Vec2 point) { return IsOnField(point); });
        if (inside == from || inside == end) return;  // the lane starts on the field, or never reaches it
        // bisect to the point where the lane crosses the edge
        Vec2 outside = *std::prev(inside), inner = *inside;
        constexpr int kSteps = 12;
        for (int i = 0; i < kSteps; ++i) {
            const Vec2 middle = (outside + inner) * 0.5f;
            if (IsOnField(middle)) inner = middle;
            else outside = middle;
        }
        const Vec2 outwards = laneEnd - inner;
        const float length = outwards.Length();
        if (length > 0) m_ends.push_back({inner, outwards * (1 / length), length});
    }

    // Returns the stretch with which a unit at the lane's end is completely out of view.
    float StretchOf(const LaneEnd& end) const {
        constexpr float kSideMargin = 0.7f, kBottomMargin = 1.2f, kTopMargin = 0.1f;
        const Vec2 hiddenFrom = m_visibleHalfSize + Vec2{kSideMargin, end.direction.y < 0 ? kBottomMargin : kTopMargin};
        const auto distanceTo = [](float start, float direction, float hiddenFrom) {
            return std::abs(direction) < 0.01f ? 1e9f : (std::copysign(hiddenFrom, direction) - start) / direction;
        };
        const float needed = std::min(distanceTo(end.edge.x, end.direction.x, hiddenFrom.x),
                                      distanceTo(end.edge.y, end.direction.y, hiddenFrom.y));
        return std::max(needed / end.length - 1, 0.0f);
    }

    Vec2 DrawOffsetAt(Vec2 place) const {
        if (IsOnField(place)) return {};
        constexpr float kRoadHalfWidth = 1.2f;
        for (const LaneEnd& end : m_ends) {
            const Vec2 offset = place - end.edge;
            const float along = Dot(offset, end.direction);
            if (along > 0 && (offset - end.direction * along).LengthSquared() < kRoadHalfWidth * kRoadHalfWidth)
                return end.direction * (along * end.stretch);
        }
        return {};
    }

    Ref<Camera> m_camera;
    Vec2 m_fieldHalfSize, m_visibleHalfSize;
    std::vector<LaneEnd> m_ends;
};
REGISTER_COMPONENT(LaneExtension)
