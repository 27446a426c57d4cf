#include "physics.h"

#include "log.h"
#include "world.h"

#include <algorithm>
#include <bit>

namespace Engine {
namespace {

constexpr int kBodyLayers[3] = {8, 9, 10};  // enemies, towers, allies

constexpr uint32_t Bit(int n) { return 1u << n; }
float LargerScale(const Vec3& scale) { return std::max(std::abs(scale.x), std::abs(scale.y)); }

float DistanceToEdge(Vec2 p, Vec2 a, Vec2 b) {
    const Vec2 edge = b - a;
    const float along = std::clamp(Dot(p - a, edge) / std::max(edge.LengthSquared(), 1e-12f), 0.0f, 1.0f);
    return (p - (a + edge * along)).Length();
}

// Returns where a line from a to b first crosses the outline, as a fraction of its length, or 2 if it does not.
float FirstCrossing(Vec2 a, Vec2 b, const std::vector<Vec2>& outline) {
    float first = 2;
    for (size_t i = 0, last = outline.size() - 1; i < outline.size(); last = i++) {
        const Vec2 c = outline[last], edge = outline[i] - c;
        const float turn = Cross(b - a, edge), t = Cross(c - a, edge) / turn, u = Cross(c - a, b - a) / turn;
        if (turn != 0 && t >= 0 && t < first && u >= 0 && u <= 1) first = t;
    }
    return first <= 1 ? first : 2;
}

// Returns where a line from a to b first enters the circle, as a fraction of its length, or 2 if it does not.
float FirstCrossing(Vec2 a, Vec2 b, Vec2 centre, float radius) {
    if (DistanceToEdge(centre, a, b) > radius) return 2;
    const Vec2 line = b - a, fromCentre = a - centre;
    const float p = line.LengthSquared(), q = Dot(line, fromCentre), r = fromCentre.LengthSquared() - radius * radius;
    return (-q - std::sqrt(std::max(q * q - p * r, 0.0f))) / p;
}

void NotifyContact(const Collider& trigger, Collider& body, void (Component::*hook)(Collider&)) {
    if (trigger.IsDestroyed()) return;
    const auto& components = trigger.GetNode().Components();  // hooks may add components
    for (size_t i = 0; i < components.size(); ++i) RunGuarded("contact", [&] { (components[i]->*hook)(body); });
}

}  // namespace

uint32_t Physics::DetectedLayers(int layer) {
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

// ---- Shapes

REGISTER_COMPONENT(Collider)
REGISTER_COMPONENT(BallisticMotion)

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

float Collider::BoundingRadius() const {
    float reach = IsCircle() ? m_radius : m_size.Length() * 0.5f;
    for (const Vec2 corner : m_corners) reach = std::max(reach, corner.Length());
    return reach * LargerScale(GetNode().Scale());
}

float Collider::Distance(Vec2 point) const {
    if (IsCircle()) return (point - Centre()).Length() - BoundingRadius();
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

bool Collider::Overlaps(const Collider& other) const {
    if (other.IsCircle()) return Distance(other.Centre()) <= other.BoundingRadius();
    if (IsCircle()) return other.Overlaps(*this);
    const std::vector<Vec2> mine = Outline(), theirs = other.Outline();
    if (Distance(theirs[0]) <= 0 || other.Distance(mine[0]) <= 0) return true;
    for (size_t i = 0, last = mine.size() - 1; i < mine.size(); last = i++)
        if (FirstCrossing(mine[last], mine[i], theirs) <= 1) return true;
    return false;
}

void Collider::OnEnable() { World::Get().physics.AddOrUpdate(*this); }
void Collider::OnDisable() { World::Get().physics.Remove(*this); }
void Collider::OnShapeChanged() {
    if (m_index >= 0) World::Get().physics.AddOrUpdate(*this);
}

// ---- Adding and removing colliders

Physics::BatchContacts& Physics::GetBatchContacts(Trigger& trigger, uint32_t batch) {
    const auto found = std::ranges::lower_bound(trigger.batchContacts, batch, {}, &BatchContacts::batch);
    if (found != trigger.batchContacts.end() && found->batch == batch) return *found;
    return *trigger.batchContacts.insert(found, {batch});
}

void Physics::AddOrUpdate(Collider& collider) {
    if (collider.m_index < 0) NotifyContactEnds(&collider);  // contacts from before it was disabled
    if (!collider.m_isLive) return;                          // a hook may have disabled the collider
    if (collider.m_index < 0) {  // a hook may also have added it already, by changing its layer
        collider.m_index = int32_t(m_colliders.size());
        collider.m_enabledStep = m_stepCount;
        m_colliders.push_back(&collider);
    }
    const int layer = collider.GetNode().Layer();
    // take a free place among the bodies
    if (collider.m_bodyIndex < 0 && std::ranges::count(kBodyLayers, layer)) {
        size_t batchIndex = 0;
        while (batchIndex < m_batches.size() && m_batches[batchIndex].usedMask == ~0u) ++batchIndex;
        if (batchIndex == m_batches.size()) {
            m_batches.emplace_back();
            m_travelled.push_back(0);
        }
        const int lane = std::countr_one(m_batches[batchIndex].usedMask);
        m_batches[batchIndex].usedMask |= Bit(lane);
        m_batches[batchIndex].body[lane] = &collider;
        m_batches[batchIndex].node[lane] = &collider.GetNode();
        collider.m_bodyIndex = int32_t(batchIndex) * 32 + lane;
    }
    // update the body, and let all triggers check its batch again
    if (collider.m_bodyIndex >= 0) {
        BodyBatch& batch = m_batches[size_t(collider.m_bodyIndex / 32)];
        const int lane = collider.m_bodyIndex % 32;
        for (size_t i = 0; i < 3; ++i)
            batch.layerMasks[i] = (batch.layerMasks[i] & ~Bit(lane)) | (kBodyLayers[i] == layer ? Bit(lane) : 0);
        batch.radius[lane] = collider.IsCircle() && collider.m_offset == Vec2{} ? collider.m_radius : -1;
        for (Trigger& trigger : m_triggers)
            GetBatchContacts(trigger, uint32_t(collider.m_bodyIndex / 32)).nextCheckAt = 0;
    }
    // add the trigger, and let it check all batches again
    if (collider.m_triggerIndex < 0) {
        if (!DetectedLayers(layer)) return;
        collider.m_triggerIndex = int32_t(m_triggers.size());
        m_triggers.push_back({&collider, {}, 0, 0, {}});
    }
    Trigger& trigger = m_triggers[size_t(collider.m_triggerIndex)];
    trigger.batchContacts.reserve(m_batches.size());
    for (uint32_t i = 0; i < m_batches.size(); ++i) GetBatchContacts(trigger, i).nextCheckAt = 0;
}

void Physics::Remove(Collider& collider) {
    if (collider.m_index < 0) return;
    m_colliders.back()->m_index = collider.m_index;
    m_colliders[size_t(std::exchange(collider.m_index, -1))] = m_colliders.back();
    m_colliders.pop_back();
    if (collider.m_bodyIndex >= 0) {
        const auto batchIndex = uint32_t(collider.m_bodyIndex / 32);
        const uint32_t bit = Bit(std::exchange(collider.m_bodyIndex, -1) % 32);
        for (Trigger& trigger : m_triggers)
            if (BatchContacts& contacts = GetBatchContacts(trigger, batchIndex); contacts.touchingMask & bit) {
                contacts.touchingMask &= ~bit;
                m_endedContacts.push_back({trigger.collider, &collider});
            }
        m_batches[batchIndex].usedMask &= ~bit;
        for (uint32_t& layerMask : m_batches[batchIndex].layerMasks) layerMask &= ~bit;
    }
    if (collider.m_triggerIndex < 0) return;
    Trigger& trigger = m_triggers[size_t(collider.m_triggerIndex)];
    for (const BatchContacts& contacts : trigger.batchContacts)
        for (uint32_t bits = contacts.touchingMask; bits; bits &= bits - 1)
            m_endedContacts.push_back({&collider, m_batches[contacts.batch].body[std::countr_zero(bits)]});
    m_triggers.back().collider->m_triggerIndex = collider.m_triggerIndex;
    std::swap(trigger, m_triggers.back());
    m_triggers.pop_back();
    collider.m_triggerIndex = -1;
}

// ---- Steps

void Physics::Advance(float gameSeconds) {
    m_accumulatedTime += gameSeconds;
    const auto due = uint64_t((m_accumulatedTime + kTimeTolerance) / kStep);
    if (!due) return;
    m_accumulatedTime -= double(due) * kStep;
    m_stepCount += due;  // nothing moves between the steps of one frame, so one check serves them all
    for (size_t i = 0; i < m_batches.size(); ++i) m_travelled[i] += UpdatePositions(m_batches[i]);
    for (Trigger& trigger : m_triggers) UpdateContacts(trigger);
    NotifyContactEnds();
    for (size_t i = 0; i < m_begunContacts.size(); ++i) BeginContact(m_begunContacts[i]);
    m_begunContacts.clear();
}

// Stores the bodies' current positions and sizes. Returns the largest change of any body since the last step.
float Physics::UpdatePositions(BodyBatch& batch) {
    float moved = 0;
    batch.circleMask = 0;
    for (int i = 0; i < 32; ++i) {
        if (!(batch.usedMask & Bit(i))) {
            batch.x[i] = batch.y[i] = batch.boundingRadius[i] = NAN;  // NaN never touches anything
            continue;
        }
        const bool isCentredCircle = batch.radius[i] >= 0;
        const Vec2 centre = isCentredCircle ? Vec2(batch.node[i]->Position()) : batch.body[i]->Centre();
        const float radius =
            isCentredCircle ? batch.radius[i] * LargerScale(batch.node[i]->Scale()) : batch.body[i]->BoundingRadius();
        moved = std::max(moved,
                         (centre - Vec2{batch.x[i], batch.y[i]}).Length() + std::abs(radius - batch.boundingRadius[i]));
        batch.x[i] = centre.x, batch.y[i] = centre.y, batch.boundingRadius[i] = radius;
        if (isCentredCircle || batch.body[i]->IsCircle()) batch.circleMask |= Bit(i);
    }
    return moved;
}

// Returns which bounding circles of the batch touch the given circle. The result stays the same until they have moved
// by `slack` in total. Written with vector types because g++ 12 does not vectorise the plain loop.
uint32_t Physics::TouchingMask(const BodyBatch& batch, Vec2 centre, float radius, float& slack) {
    typedef float Four __attribute__((vector_size(16), may_alias));
    typedef int32_t FourBits __attribute__((vector_size(16)));
    FourBits bits{}, bit{1, 2, 4, 8};
    Four smallestGap = Four{} + 1e9f, largestSum{};
    for (int i = 0; i < 32; i += 4, bit <<= 4) {
        const Four dx = *reinterpret_cast<const Four*>(batch.x + i) - centre.x,
                   dy = *reinterpret_cast<const Four*>(batch.y + i) - centre.y;
        const Four reach = *reinterpret_cast<const Four*>(batch.boundingRadius + i) + radius;
        const Four gap = dx * dx + dy * dy - reach * reach, absoluteGap = gap > -gap ? gap : -gap;
        smallestGap = absoluteGap < smallestGap ? absoluteGap : smallestGap;
        largestSum = reach > largestSum ? reach : largestSum;
        bits |= (gap <= 0) & bit;
    }
    const float reach = std::max({largestSum[0], largestSum[1], largestSum[2], largestSum[3]});
    slack =
        std::sqrt(reach * reach + std::min({smallestGap[0], smallestGap[1], smallestGap[2], smallestGap[3]})) - reach;
    return uint32_t(bits[0] | bits[1] | bits[2] | bits[3]);
}

void Physics::UpdateContacts(Trigger& trigger) {
    const Collider& shape = *trigger.collider;
    const Vec2 centre = shape.Centre();
    const float radius = shape.BoundingRadius();
    trigger.travelled += (centre - trigger.centre).Length() + std::abs(radius - trigger.boundingRadius);
    trigger.centre = centre, trigger.boundingRadius = radius;
    const uint32_t detectedLayers = DetectedLayers(shape.GetNode().Layer());
    for (BatchContacts& contacts : trigger.batchContacts) {
        const double travelled = m_travelled[contacts.batch] + trigger.travelled;
        if (travelled < contacts.nextCheckAt) continue;
        const BodyBatch& batch = m_batches[contacts.batch];
        float slack = 0;
        uint32_t touching = 0;
        for (size_t i = 0; i < 3; ++i)
            if (detectedLayers & Bit(kBodyLayers[i])) touching |= batch.layerMasks[i];
        if (!touching && !contacts.touchingMask) {  // no detectable body: removed below, until AddOrUpdate adds one
            contacts.nextCheckAt = INFINITY;
            continue;
        }
        touching &= TouchingMask(batch, centre, radius, slack);
        contacts.nextCheckAt = travelled + slack - 1e-4;
        const uint32_t uncertain =
            shape.IsCircle() ? touching & ~batch.circleMask : touching;  // pairs that are not two circles
        for (uint32_t bits = uncertain; bits; bits &= bits - 1) {
            if (!shape.Overlaps(*batch.body[std::countr_zero(bits)])) touching &= ~(bits & -bits);
            contacts.nextCheckAt = 0;
        }
        for (uint32_t bits = contacts.touchingMask & ~touching; bits; bits &= bits - 1)
            m_endedContacts.push_back({trigger.collider, batch.body[std::countr_zero(bits)]});
        for (uint32_t bits = touching & ~contacts.touchingMask; bits; bits &= bits - 1)
            m_begunContacts.push_back({trigger.collider, batch.body[std::countr_zero(bits)]});
        contacts.touchingMask &= touching;
    }
    std::erase_if(trigger.batchContacts,
                  [](const BatchContacts& contacts) { return contacts.nextCheckAt == INFINITY; });
}

// Ignores contacts that an earlier hook of this step has made invalid: by disabling an object, moving it to another
// layer, or recycling and reusing it.
void Physics::BeginContact(const Contact& contact) {
    const auto& [trigger, body] = contact;
    if (trigger->m_triggerIndex < 0 || body->m_bodyIndex < 0 ||
        std::max(trigger->m_enabledStep, body->m_enabledStep) == m_stepCount)
        return;
    if (!(DetectedLayers(trigger->GetNode().Layer()) & Bit(body->GetNode().Layer()))) return;
    GetBatchContacts(m_triggers[size_t(trigger->m_triggerIndex)], uint32_t(body->m_bodyIndex / 32)).touchingMask |=
        Bit(body->m_bodyIndex % 32);
    NotifyContact(*trigger, *body, &Component::OnContactBegin);
}

void Physics::NotifyContactEnds(const Collider* ofTrigger) {
    for (size_t i = 0; i < m_endedContacts.size(); ++i) {
        const Contact contact = m_endedContacts[i];
        if (!contact.trigger || (ofTrigger && contact.trigger != ofTrigger)) continue;
        m_endedContacts[i].trigger = nullptr;
        NotifyContact(*contact.trigger, *contact.body, &Component::OnContactEnd);
    }
    if (!ofTrigger) m_endedContacts.clear();
}

// ---- Queries

std::vector<Collider*> Physics::CollidersInCircle(Vec2 centre, float radius, uint32_t layers) const {
    std::vector<Collider*> found;
    for (Collider* collider : m_colliders) {
        if (!(layers & Bit(collider->GetNode().Layer()))) continue;
        const float reach = radius + collider->BoundingRadius();
        if ((collider->Centre() - centre).LengthSquared() > reach * reach) continue;
        if (collider->IsCircle() || collider->Distance(centre) <= radius) found.push_back(collider);
    }
    std::ranges::stable_sort(found, {}, [](const Collider* collider) { return collider->GetNode().Position().z; });
    return found;
}

std::vector<Collider*> Physics::CollidersOnLine(Vec2 from, Vec2 to, uint32_t layers) const {
    std::vector<std::pair<float, Collider*>> hits;
    for (Collider* collider : m_colliders) {
        if (!(layers & Bit(collider->GetNode().Layer()))) continue;
        float fraction = 0;  // where the line enters the collider; 0 if it begins inside
        if (collider->Distance(from) > 0)
            fraction = collider->IsCircle() ? FirstCrossing(from, to, collider->Centre(), collider->BoundingRadius())
                                            : FirstCrossing(from, to, collider->Outline());
        if (fraction <= 1) hits.emplace_back(fraction, collider);
    }
    std::ranges::stable_sort(hits, {}, &std::pair<float, Collider*>::first);
    std::vector<Collider*> found;
    for (const auto& hit : hits) found.push_back(hit.second);
    return found;
}

// ---- Ballistic motion

Vec2 BallisticMotion::LaunchVelocity(Vec2 from, Vec2 to, float seconds, float gravityScale) {
    return {(to.x - from.x) / seconds, (to.y - from.y) / seconds - 0.5f * kGravity * gravityScale * seconds};
}

void BallisticMotion::OnUpdate() {
    const float t = World::Get().clock.delta, fall = kGravity * gravityScale * t;
    GetNode().SetPosition(GetNode().Position() + Vec3(velocity.x * t, (velocity.y + 0.5f * fall) * t));
    velocity.y += fall;
}

}  // namespace Engine
