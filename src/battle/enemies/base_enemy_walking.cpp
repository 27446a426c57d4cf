#include "base_enemy.h"
#include "battle/battle.h"
#include "battle/map_controller.h"
#include "ids/effect_id.h"
#include "lane_steps.h"
#include "picture/map_layout.h"

// The enemy's way: along the points of its lane, back when frightened, put down somewhere else.

static Vec3 WayBetween(const Vec3& from, const Vec3& to) {
    const Vec3 way = to - from;
    const float length = way.Length();
    return length > 0 ? way * (1 / length) : Vec3();
}

const Vec3& BaseEnemy::Point(int index) const {
    return path->points[size_t(std::clamp(index, 0, int(path->points.size()) - 1))];
}

// Where a lane ends on the field, it goes into the dark. Where one begins there, it comes out of a door: behind that it
// would be seen above the wall, as those are who fly over it.
void BaseEnemy::Emerge() {
    constexpr float kMist = 0.9f, kUntilTheDoor = 1.8f;
    const Vec2 field = Battle::Now().map ? Battle::Now().map->Layout().size * 0.5f : Vec2();
    const auto part = [&](Vec2 end, float dark) {
        const bool isOnField = std::abs(end.x) < field.x && std::abs(end.y) < field.y;
        return isOnField ? ((Vec2(Position()) - end).Length() - dark) / kMist : 1;
    };
    const float came = part(Point(0), IsType(UnitType::FLY) ? 0 : kUntilTheDoor);
    myAnim->opacity = std::clamp(std::min(came, part(path->points.back(), 0)), 0.0f, 1.0f);
}

// Nobody slides: while another clip plays, it stands.
void BaseEnemy::Walk() {
    constexpr float TIME_TO_UPDATE_DIRECTION = 10;  // after which one who should walk is told so again
    if (m_isCornered) return;
    const Vec3 place = Position(), way = Point(nextPoint) - place;
    const float delta = World::Get().clock.delta, step = delta * moveSpeed, squared = way.LengthSquared();
    if (squared < step * step) {
        GetNode().SetPosition(Point(nextPoint));
        if (isReverseMove) OnReverseStepComplete();
        else if (nextPoint + 1 >= int(path->points.size())) OnGetLastPoint();
        else OnStepComplete();
    } else if (myAnim->IsTag("move")) {
        if (squared > 0) GetNode().SetPosition(place + way * (step / std::sqrt(squared)));
        if (myAnim->opacity < 1 || nextPoint + 2 >= int(path->points.size())) Emerge();
    } else if ((m_timeWaitMove += delta) > TIME_TO_UPDATE_DIRECTION) {
        SetDirection(m_direction);
    }
}

void BaseEnemy::SetDirection(const Vec3& way) {
    m_direction = way;
    m_timeWaitMove = 0;
    // Up and down begin 52 degrees away from the level; it keeps its side there.
    const bool isSteep = std::abs(way.y) > 1.28f * std::abs(way.x);
    myAnim->Face(isSteep ? Vec2{0, way.y} : Vec2{way.x, 0});
    Settle("move");
}

void BaseEnemy::Face(const Vec3& place) {
    m_direction = WayBetween(Position(), place);
    myAnim->Face({m_direction.x, 0});
}

void BaseEnemy::UpdateDirection() {
    if (BaseUnit* unit = target) Face(unit->Position());
}

void BaseEnemy::FaceNextPoint() {
    if (path && aiState != AI_STATE::ATTACK) SetDirection(WayBetween(Position(), Point(nextPoint)));
}

void BaseEnemy::OnStepComplete() {
    const int last = int(path->points.size()) - 1;
    currentPoint = std::min(currentPoint + 1, last);
    nextPoint = std::min(nextPoint + 1, last);
    if (!isDead) FaceNextPoint();
}

// Never past the lane's second point: there, and before it, the frightened stand and wait.
void BaseEnemy::OnReverseStepComplete() {
    currentPoint = std::max(currentPoint - 1, 0);
    m_isCornered = nextPoint <= 1;
    if (!m_isCornered) --nextPoint;
    if (isDead) return;
    if (m_isCornered) Settle("idle");
    else FaceNextPoint();
}

void BaseEnemy::SetReverseMove(bool isReverse) {
    if (!path || isReverse == isReverseMove) return;
    isReverseMove = isReverse;
    if (isReverse) return OnReverseStepComplete();
    if (std::exchange(m_isCornered, false)) FaceNextPoint();
    else OnStepComplete();
}

void BaseEnemy::SendBack() {
    if (isDead || !path) return;
    Effect::Show(EffectId::DISAPPEAR_EFFECT, EffectPoint());
    BreakFree();
    RemoveAllEffect();
    PutDown(1, Point(1));
}

void BaseEnemy::PutDown(const Vec3& place) {
    if (path) PutDown(LaneSteps::NextPointNear(*path, place) - 1, place);
}

void BaseEnemy::PutDown(int current, const Vec3& place) {
    if (!path) return;
    nextPoint = LaneSteps::NextPoint(*path, current, place);
    currentPoint = nextPoint - 1;
    GetNode().SetPosition(place);
    Emerge();
    FaceNextPoint();
}

float BaseEnemy::ProgressOfSegment() const {
    if (!path) return 0;
    const float length = (Point(currentPoint + 1) - Point(currentPoint)).Length();
    return length > 0 ? std::min((Position() - Point(currentPoint)).Length() / length, 1.f) : 0;
}

Vec3 BaseEnemy::GetFuturePosition(float time) const {
    return path && IsMove() && !IsStun() ? LaneSteps::Ahead(*path, Position(), nextPoint, moveSpeed * time)
                                         : Position();
}

float BaseEnemy::GetProgress() const { return path ? LaneSteps::Progress(*path, currentPoint, Position()) : 0; }
