#include "physics.h"

#include "log.h"
#include "world.h"

#include <algorithm>
#include <bit>

namespace Engine {
namespace {

constexpr int kBodyLayers[3] = {8, 9, 10};  // enemies, towers, allies

constexpr uint32_t Bit(int n) { return 1u << n; }
float Larger(const Vec3& scale) { return std::max(std::abs(scale.x), std::abs(scale.y)); }

float DistanceToEdge(Vec2 p, Vec2 a, Vec2 b) {
    const Vec2 edge = b - a;
    const float along = std::clamp(Dot(p - a, edge) / std::max(edge.LengthSquared(), 1e-12f), 0.0f, 1.0f);
    return (p - (a + edge * along)).Length();
}

// How far along a..b it first crosses the outline, 0 to 1, or 2 when it does not.
float Crossing(Vec2 a, Vec2 b, const std::vector<Vec2>& outline) {
    float first = 2;
    for (size_t i = 0, last = outline.size() - 1; i < outline.size(); last = i++) {
        const Vec2 c = outline[last], edge = outline[i] - c;
        const float turn = Cross(b - a, edge), t = Cross(c - a, edge) / turn, u = Cross(c - a, b - a) / turn;
        if (turn != 0 && t >= 0 && t < first && u >= 0 && u <= 1) first = t;
    }
    return first <= 1 ? first : 2;
}

void Tell(const Collider& trigger, Collider& body, void (Component::*hook)(Collider&)) {
    if (trigger.IsGone()) return;
    const auto& components = trigger.GetNode().Components();  // may grow meanwhile
    for (size_t i = 0; i < components.size(); ++i) Guard("contact", [&] { (components[i]->*hook)(body); });
}

}  // namespace

uint32_t Physics::Sees(int layer) {
    switch (layer) {
        case 11:
            return Bit(8);
        case 12:
            return Bit(9);
        case 13:
            return Bit(10);
        case 14:
            return Bit(8) | Bit(10);
        case 21:
            return Bit(9) | Bit(10);
        default:
            return 0;
    }
}

// ---- shapes

REGISTER_COMPONENT(Collider)
REGISTER_COMPONENT(Ballistic)

void Collider::DescribeFields(FieldList& list) {
    Component::DescribeFields(list);
    list.Add("radius", m_radius);
    list.Add("size", m_size);
    list.Add("corners", m_corners);
    list.Add("offset", m_offset);
}

std::vector<Vec2> Collider::Outline() const {
    const Vec2 half = m_size * 0.5f;
    std::vector<Vec2> outline = m_corners;
    if (outline.empty()) outline = {{-half.x, -half.y}, {half.x, -half.y}, {half.x, half.y}, {-half.x, half.y}};
    for (Vec2& corner : outline) corner = GetNode().ToScene(corner + m_offset);
    return outline;
}

float Collider::Reach() const {
    float reach = IsCircle() ? m_radius : m_size.Length() * 0.5f;
    for (const Vec2 corner : m_corners) reach = std::max(reach, corner.Length());
    return reach * Larger(GetNode().Scale());
}

float Collider::Distance(Vec2 point) const {
    if (IsCircle()) return (point - Centre()).Length() - Reach();
    const std::vector<Vec2> outline = Outline();
    float nearest = 1e9f;
    bool inside = false;
    for (size_t i = 0, last = outline.size() - 1; i < outline.size(); last = i++) {
        const Vec2 a = outline[last], b = outline[i];
        nearest = std::min(nearest, DistanceToEdge(point, a, b));
        if ((a.y > point.y) != (b.y > point.y) && point.x < a.x + (b.x - a.x) * (point.y - a.y) / (b.y - a.y))
            inside = !inside;
    }
    return inside ? -nearest : nearest;
}

bool Collider::Meets(const Collider& other) const {
    if (other.IsCircle()) return Distance(other.Centre()) <= other.Reach();
    if (IsCircle()) return other.Meets(*this);
    const std::vector<Vec2> mine = Outline(), theirs = other.Outline();
    if (Distance(theirs[0]) <= 0 || other.Distance(mine[0]) <= 0) return true;
    for (size_t i = 0, last = mine.size() - 1; i < mine.size(); last = i++)
        if (Crossing(mine[last], mine[i], theirs) <= 1) return true;
    return false;
}

void Collider::OnEnable() { World::Get().physics.Enter(*this); }
void Collider::OnDisable() { World::Get().physics.Leave(*this); }
void Collider::Changed() {
    if (m_place >= 0) World::Get().physics.Enter(*this);
}

// ---- who takes part

Physics::Pair& Physics::PairWith(Trigger& trigger, uint32_t group) {
    const auto found = std::ranges::lower_bound(trigger.pairs, group, {}, &Pair::group);
    if (found != trigger.pairs.end() && found->group == group) return *found;
    return *trigger.pairs.insert(found, {group});
}

void Physics::Enter(Collider& collider) {
    if (collider.m_place < 0) TellEnds(&collider);  // its last use ends before the next begins
    if (!collider.m_live) return;                   // whoever was told has switched it off
    if (collider.m_place < 0) {                     // or moved it to another layer, and it has entered already
        collider.m_place = int32_t(m_all.size());
        collider.m_since = m_steps;
        m_all.push_back(&collider);
    }
    const int layer = collider.GetNode().Layer();
    if (collider.m_body < 0 && std::ranges::count(kBodyLayers, layer)) {
        size_t g = 0;
        while (g < m_groups.size() && m_groups[g].used == ~0u) ++g;
        if (g == m_groups.size()) m_groups.emplace_back(), m_ways.push_back(0);
        const int lane = std::countr_one(m_groups[g].used);
        m_groups[g].used |= Bit(lane);
        m_groups[g].body[lane] = &collider;
        m_groups[g].node[lane] = &collider.GetNode();
        collider.m_body = int32_t(g) * 32 + lane;
    }
    if (collider.m_body >= 0) {
        Group& group = m_groups[size_t(collider.m_body / 32)];
        const int lane = collider.m_body % 32;
        for (size_t i = 0; i < 3; ++i)
            group.onLayer[i] = (group.onLayer[i] & ~Bit(lane)) | (kBodyLayers[i] == layer ? Bit(lane) : 0);
        group.radius[lane] = collider.IsCircle() && collider.m_offset == Vec2{} ? collider.m_radius : -1;
        for (Trigger& trigger : m_triggers) PairWith(trigger, uint32_t(collider.m_body / 32)).until = 0;
    }
    if (collider.m_trigger < 0) {
        if (!Sees(layer)) return;
        collider.m_trigger = int32_t(m_triggers.size());
        m_triggers.push_back({&collider, {}, 0, 0, {}});
    }
    Trigger& trigger = m_triggers[size_t(collider.m_trigger)];
    trigger.pairs.reserve(m_groups.size());
    for (uint32_t g = 0; g < m_groups.size(); ++g) PairWith(trigger, g).until = 0;
}

void Physics::Leave(Collider& collider) {
    if (collider.m_place < 0) return;
    m_all.back()->m_place = collider.m_place;
    m_all[size_t(std::exchange(collider.m_place, -1))] = m_all.back();
    m_all.pop_back();
    if (collider.m_body >= 0) {
        const auto g = uint32_t(collider.m_body / 32);
        const uint32_t bit = Bit(std::exchange(collider.m_body, -1) % 32);
        for (Trigger& trigger : m_triggers)
            if (Pair& pair = PairWith(trigger, g); pair.inside & bit) {
                pair.inside &= ~bit;
                m_ended.push_back({trigger.collider, &collider});
            }
        m_groups[g].used &= ~bit;
        for (uint32_t& members : m_groups[g].onLayer) members &= ~bit;
    }
    if (collider.m_trigger < 0) return;
    Trigger& trigger = m_triggers[size_t(collider.m_trigger)];
    for (const Pair& pair : trigger.pairs)
        for (uint32_t bits = pair.inside; bits; bits &= bits - 1)
            m_ended.push_back({&collider, m_groups[pair.group].body[std::countr_zero(bits)]});
    m_triggers.back().collider->m_trigger = collider.m_trigger;
    std::swap(trigger, m_triggers.back());
    m_triggers.pop_back();
    collider.m_trigger = -1;
}

// ---- a step

void Physics::Advance(float gameSeconds) {
    m_time += gameSeconds;
    const auto due = uint64_t((m_time + kMoment) / kStep);
    if (!due) return;
    m_time -= double(due) * kStep;
    m_steps += due;  // nothing moves between the steps of one frame: one look serves them all
    for (size_t g = 0; g < m_groups.size(); ++g) m_ways[g] += Place(m_groups[g]);
    for (Trigger& trigger : m_triggers) Look(trigger);
    TellEnds();
    for (size_t i = 0; i < m_begun.size(); ++i) Begin(m_begun[i]);
    m_begun.clear();
}

// Notes where everybody is now; returns how far the fastest has come.
float Physics::Place(Group& group) {
    float moved = 0;
    group.round = 0;
    for (int i = 0; i < 32; ++i) {
        if (!(group.used & Bit(i))) {
            group.x[i] = group.y[i] = group.reach[i] = NAN;  // touches nothing
            continue;
        }
        const bool simple = group.radius[i] >= 0;
        const Vec2 at = simple ? Vec2(group.node[i]->Position()) : group.body[i]->Centre();
        const float reach = simple ? group.radius[i] * Larger(group.node[i]->Scale()) : group.body[i]->Reach();
        moved = std::max(moved, (at - Vec2{group.x[i], group.y[i]}).Length() + std::abs(reach - group.reach[i]));
        group.x[i] = at.x, group.y[i] = at.y, group.reach[i] = reach;
        if (simple || group.body[i]->IsCircle()) group.round |= Bit(i);
    }
    return moved;
}

// Which circles of the group touch this one, and how far anything must move before that can change. Written
// with vectors because g++ 12 does not make them out of the plain loop.
uint32_t Physics::Touching(const Group& group, Vec2 centre, float reach, float& slack) {
    typedef float Four __attribute__((vector_size(16), may_alias));
    typedef int32_t FourBits __attribute__((vector_size(16)));
    FourBits bits{}, bit{1, 2, 4, 8};
    Four least = Four{} + 1e9f, most{};
    for (int i = 0; i < 32; i += 4, bit <<= 4) {
        const Four dx = *reinterpret_cast<const Four*>(group.x + i) - centre.x,
                   dy = *reinterpret_cast<const Four*>(group.y + i) - centre.y;
        const Four sum = *reinterpret_cast<const Four*>(group.reach + i) + reach;
        const Four past = dx * dx + dy * dy - sum * sum, size = past > -past ? past : -past;
        least = size < least ? size : least;
        most = sum > most ? sum : most;
        bits |= (past <= 0) & bit;
    }
    const float sum = std::max({most[0], most[1], most[2], most[3]});
    slack = std::sqrt(sum * sum + std::min({least[0], least[1], least[2], least[3]})) - sum;
    return uint32_t(bits[0] | bits[1] | bits[2] | bits[3]);
}

void Physics::Look(Trigger& trigger) {
    const Collider& shape = *trigger.collider;
    const Vec2 at = shape.Centre();
    const float reach = shape.Reach();
    trigger.way += (at - trigger.at).Length() + std::abs(reach - trigger.reach);
    trigger.at = at, trigger.reach = reach;
    const uint32_t sees = Sees(shape.GetNode().Layer());
    for (Pair& pair : trigger.pairs) {
        const double way = m_ways[pair.group] + trigger.way;
        if (way < pair.until) continue;
        const Group& group = m_groups[pair.group];
        float slack = 0;
        uint32_t seen = 0;
        for (size_t i = 0; i < 3; ++i)
            if (sees & Bit(kBodyLayers[i])) seen |= group.onLayer[i];
        if (!seen && !pair.inside) {  // nobody here concerns it until somebody enters
            pair.until = INFINITY;
            continue;
        }
        seen &= Touching(group, at, reach, slack);
        pair.until = way + slack - 1e-4;
        const uint32_t closely = shape.IsCircle() ? seen & ~group.round : seen;  // where not both are circles
        for (uint32_t bits = closely; bits; bits &= bits - 1) {
            if (!shape.Meets(*group.body[std::countr_zero(bits)])) seen &= ~(bits & -bits);
            pair.until = 0;
        }
        for (uint32_t bits = pair.inside & ~seen; bits; bits &= bits - 1)
            m_ended.push_back({trigger.collider, group.body[std::countr_zero(bits)]});
        for (uint32_t bits = seen & ~pair.inside; bits; bits &= bits - 1)
            m_begun.push_back({trigger.collider, group.body[std::countr_zero(bits)]});
        pair.inside &= seen;
    }
    std::erase_if(trigger.pairs, [](const Pair& pair) { return pair.until == INFINITY; });
}

// What an earlier handler has switched off, moved to another layer or taken from its pool anew begins nothing.
void Physics::Begin(const Contact& contact) {
    const auto& [trigger, body] = contact;
    if (trigger->m_trigger < 0 || body->m_body < 0 || std::max(trigger->m_since, body->m_since) == m_steps) return;
    if (!(Sees(trigger->GetNode().Layer()) & Bit(body->GetNode().Layer()))) return;
    PairWith(m_triggers[size_t(trigger->m_trigger)], uint32_t(body->m_body / 32)).inside |= Bit(body->m_body % 32);
    Tell(*trigger, *body, &Component::OnContactBegin);
}

void Physics::TellEnds(const Collider* ofTrigger) {
    for (size_t i = 0; i < m_ended.size(); ++i) {
        const Contact contact = m_ended[i];
        if (!contact.trigger || (ofTrigger && contact.trigger != ofTrigger)) continue;
        m_ended[i].trigger = nullptr;
        Tell(*contact.trigger, *contact.body, &Component::OnContactEnd);
    }
    if (!ofTrigger) m_ended.clear();
}

// ---- questions

std::vector<Collider*> Physics::Within(Vec2 centre, float radius, uint32_t layers) const {
    std::vector<Collider*> found;
    for (Collider* collider : m_all) {
        if (!(layers & Bit(collider->GetNode().Layer()))) continue;
        const float reach = radius + collider->Reach();
        if ((collider->Centre() - centre).LengthSquared() > reach * reach) continue;
        if (collider->IsCircle() || collider->Distance(centre) <= radius) found.push_back(collider);
    }
    std::ranges::stable_sort(found, {}, [](const Collider* collider) { return collider->GetNode().Position().z; });
    return found;
}

std::vector<Collider*> Physics::Along(Vec2 from, Vec2 to, uint32_t layers) const {
    std::vector<std::pair<float, Collider*>> hits;
    for (Collider* collider : m_all) {
        if (!(layers & Bit(collider->GetNode().Layer()))) continue;
        float at = collider->Distance(from) <= 0 ? 0 : 2;
        if (at > 0 && !collider->IsCircle()) at = Crossing(from, to, collider->Outline());
        if (at > 0 && collider->IsCircle() && DistanceToEdge(collider->Centre(), from, to) <= collider->Reach()) {
            const Vec2 way = to - from, back = from - collider->Centre();
            const float a = way.LengthSquared(), b = Dot(way, back),
                        c = back.LengthSquared() - collider->Reach() * collider->Reach();
            at = (-b - std::sqrt(std::max(b * b - a * c, 0.0f))) / a;
        }
        if (at <= 1) hits.emplace_back(at, collider);
    }
    std::ranges::stable_sort(hits, {}, &std::pair<float, Collider*>::first);
    std::vector<Collider*> found;
    for (const auto& hit : hits) found.push_back(hit.second);
    return found;
}

// ---- arcs

Vec2 Ballistic::LaunchSpeed(Vec2 from, Vec2 to, float seconds, float gravityScale) {
    return {(to.x - from.x) / seconds, (to.y - from.y) / seconds - 0.5f * kGravity * gravityScale * seconds};
}

void Ballistic::OnUpdate() {
    const float t = World::Get().clock.delta, fall = kGravity * gravityScale * t;
    GetNode().SetPosition(GetNode().Position() + Vec3(speed.x * t, (speed.y + 0.5f * fall) * t));
    speed.y += fall;
}

}  // namespace Engine
