#include "figure.h"

#include "page_kind_scope.h"

#include <pugixml.hpp>

#include <algorithm>
#include <cmath>
#include <sstream>

namespace {

Vec2 ReadPosition(const pugi::xml_attribute& attribute, Vec2 fallback) {
    if (attribute) std::sscanf(attribute.value(), "%f,%f", &fallback.x, &fallback.y);
    return fallback;
}
Vec2 Rotated(Vec2 v, Vec2 along) { return {v.x * along.x - v.y * along.y, v.x * along.y + v.y * along.x}; }

struct SvgViewBox {
    float left = 0, top = 0, width = 0, height = 0;
    explicit SvgViewBox(const pugi::xml_node& svg) {
        std::sscanf(svg.attribute("viewBox").value(), "%f %f %f %f", &left, &top, &width, &height);
    }
};

// Recolours a pixel by its brightness, keeping a little of the original colour.
uint32_t Recoloured(uint32_t pixel, Material material) {
    const float r = float(pixel & 255), g = float(pixel >> 8 & 255), b = float(pixel >> 16 & 255);
    const float light = (0.3f * r + 0.59f * g + 0.11f * b) / 255;
    const auto ramp = [&](Vec3 dark, Vec3 middle, Vec3 bright, float originalShare) {
        const Vec3 tone =
            light < 0.5f ? dark + (middle - dark) * (light * 2) : middle + (bright - middle) * (light * 2 - 1);
        const Vec3 mixed = tone * (1 - originalShare) + Vec3(r, g, b) * originalShare;
        return (pixel & 0xff000000) | uint32_t(mixed.z) << 16 | uint32_t(mixed.y) << 8 | uint32_t(mixed.x);
    };
    switch (material) {
        case Material::FROZEN:
            return ramp({38, 84, 128}, {122, 196, 236}, {246, 253, 255}, 0.15f);
        case Material::STONE:
            return ramp({52, 50, 50}, {142, 140, 136}, {226, 224, 218}, 0.06f);
        case Material::GHOST:
            return ramp({54, 96, 168}, {140, 196, 246}, {240, 250, 255}, 0.2f);
        case Material::WHITE:
            return pixel | 0xffffff;
        case Material::PLAIN:
            break;
    }
    return pixel;
}

}  // namespace

std::vector<Raster> Figure::Paint(std::string_view svg, float pixelsPerUnit) {
    std::vector<Raster> rasters;
    pugi::xml_document document;
    document.load_buffer(svg.data(), svg.size());
    const auto root = document.child("svg");
    const SvgViewBox viewBox(root);
    for (const auto& group : root.children("g")) {
        Raster& raster = rasters.emplace_back();
        if (!group.first_child()) continue;
        pugi::xml_document groupDocument;  // a copy of the file with only this group
        auto groupRoot = groupDocument.append_child("svg");
        for (const auto& attribute : root.attributes()) groupRoot.append_copy(attribute);
        groupRoot.append_copy(root.child("defs"));
        groupRoot.append_copy(group);
        std::ostringstream text;
        groupDocument.save(text, "", pugi::format_raw);
        raster = Raster::FromSvg(text.str(), int(std::ceil(viewBox.width * pixelsPerUnit)));
        raster.Trim();
    }
    return rasters;
}

Figure::Figure(Painter& painter, std::vector<Raster> rasters, std::string_view text, float pixelsPerUnit)
    : m_painter(painter), m_rasters(std::move(rasters)) {
    pugi::xml_document document;
    document.load_buffer(text.data(), text.size());
    const auto svg = document.child("svg");
    const SvgViewBox viewBox(svg);
    // Rasterising rounds the picture's width up to whole pixels.
    m_pixelsPerUnit = viewBox.width > 0 ? std::ceil(viewBox.width * pixelsPerUnit) / viewBox.width : pixelsPerUnit;
    const Vec2 foot = ReadPosition(svg.attribute("data-foot"), {});
    m_bodyPlan = svg.attribute("data-body").value();
    m_motionSource = svg.attribute("data-moves").value();
    m_height = svg.attribute("data-height").as_float(100);
    m_boundsFrom = m_frameFrom = Vec2{viewBox.left, viewBox.top} - foot;
    m_boundsTo = m_frameTo = m_frameFrom + Vec2{viewBox.width, viewBox.height};
    for (const std::string& pair : SplitWords(svg.attribute("data-clips").value()))
        m_clipAliases.emplace_back(pair.substr(0, pair.find('=')), pair.substr(pair.find('=') + 1));

    m_rasters.insert(m_rasters.begin(), Raster());
    Part root;
    root.id = "root";
    m_parts.push_back(root);
    for (const auto& group : svg.children("g")) {
        if (m_parts.size() == kMaxParts || m_parts.size() == m_rasters.size()) break;
        Part part;
        part.id = group.attribute("id").value();
        part.isPaintedOnParent = bool(group.attribute("data-on"));
        part.keepsColour = std::string_view(group.attribute("data-tint").value()) == "no";
        part.isMark = bool(group.attribute("data-at"));
        part.swing = group.attribute("data-swing").as_float(1);
        part.pivot = ReadPosition(group.attribute(part.isMark ? "data-at" : "data-pivot"), foot) - foot;
        const Raster& raster = m_rasters[m_parts.size()];
        part.from = m_boundsFrom + Vec2{float(raster.left), float(raster.top)} * (1 / m_pixelsPerUnit) - part.pivot;
        part.to = part.from + Vec2{float(raster.width), float(raster.height)} * (1 / m_pixelsPerUnit);
        const PartMask bit = PartMask(1) << m_parts.size();
        (part.id == "shadow" || group.attribute("data-under").as_bool() ? m_groundParts : m_uprightParts) |= bit;
        m_parts.push_back(std::move(part));
    }

    // Find the parents and targets, now that all parts are known.
    size_t index = 1;
    for (const auto& group : svg.children("g")) {
        if (index == m_parts.size()) break;
        Part& part = m_parts[index++];
        const int parent = FindPart(group.attribute(part.isPaintedOnParent ? "data-on" : "data-parent").value());
        part.parent = part.id == "shadow" ? -1 : std::max(parent, 0);  // shadows do not move with the body
        part.reachTarget = FindPart(group.attribute("data-reach").value());
        if (part.reachTarget < 0) continue;
        const Vec2 direction = m_parts[part.reachTarget].pivot - part.pivot;
        part.restLength = std::max(1.0f, direction.Length());
        if (direction.Length() > 0) part.restDirection = direction * (1 / direction.Length());
    }
    // Sort parts after their parents. Each round places at least one part.
    PartMask done = 0;
    for (size_t round = 0; round < m_parts.size() && m_parentsFirst.size() < m_parts.size(); ++round)
        for (size_t i = 0; i < m_parts.size(); ++i) {
            Part& part = m_parts[i];
            if (done >> i & 1 || (part.parent >= 0 && !(done >> part.parent & 1))) continue;
            done |= PartMask(1) << i;
            part.dependencies = PartMask(1) << i | (part.parent >= 0 ? m_parts[part.parent].dependencies : 0);
            m_parentsFirst.push_back(uint8_t(i));
        }
    for (Part& part : m_parts)
        if (part.reachTarget >= 0) part.dependencies |= m_parts[part.reachTarget].dependencies;
}

Figure::~Figure() {
    for (const std::vector<Picture>& pictures : m_pictures)
        for (const Picture& picture : pictures) m_painter.Free(picture);
}

void Figure::AddMotions(const Motions& motions) {
    for (const std::shared_ptr<const Motion>& motion : motions) {
        Clip clip{motion, {}, {}};
        for (const MotionTrack& track : motion->tracks) clip.trackParts.push_back(uint8_t(FindPart(track.part)));
        const auto contains = [](const std::vector<std::string>& list, const std::string& id) {
            return std::find(list.begin(), list.end(), id) != list.end();
        };
        const auto rank = [&](size_t i) {
            return contains(motion->backParts, m_parts[i].id) ? 0 : contains(motion->frontParts, m_parts[i].id) ? 2 : 1;
        };
        for (int wantedRank = 0; wantedRank < 3; ++wantedRank)
            for (size_t i = 1; i < m_parts.size(); ++i)
                if (rank(i) == wantedRank) clip.drawOrder.push_back(uint8_t(i));
        ExtendBounds(clip);
        const auto existing =
            std::find_if(m_clips.begin(), m_clips.end(), [&](const Clip& c) { return c.motion->name == motion->name; });
        if (existing != m_clips.end()) *existing = std::move(clip);
        else m_clips.push_back(std::move(clip));
    }
}

const Figure::Clip* Figure::FindClip(std::string_view name, std::string_view ending) const {
    for (const auto& [alias, played] : m_clipAliases)
        if (alias == name) {
            name = played;
            break;
        }
    const Clip* plain = nullptr;
    for (const Clip& clip : m_clips) {
        const std::string_view found = clip.motion->name;
        if (!found.starts_with(name)) continue;
        if (found.substr(name.size()) == ending) return &clip;
        if (found == name) plain = &clip;
    }
    return plain;
}

int Figure::FindPart(std::string_view id) const {
    for (size_t i = 0; i < m_parts.size(); ++i)
        if (m_parts[i].id == id) return int(i);
    return -1;
}

void Figure::ComputePose(const PoseBlend& blend, PartMask wanted, PartTransforms& transforms) const {
    // add the parts that the wanted ones depend on
    PartMask parts = 0;
    for (size_t i = 0; i < m_parts.size(); ++i)
        if (wanted >> i & 1) parts |= m_parts[i].dependencies;

    // evaluate the clips, and blend from the previous one
    using Poses = std::array<PartPose, kMaxParts>;
    const auto play = [&](const ClipTime& moment, Poses& into) {
        if (!moment.clip) return;
        const Motion& motion = *moment.clip->motion;
        for (size_t i = 0; i < motion.tracks.size(); ++i) {
            const uint8_t part = moment.clip->trackParts[i];
            if (part >= kMaxParts || !(parts >> part & 1)) continue;
            const MotionTrack& track = motion.tracks[i];
            float time = moment.time;
            if (motion.loop) {
                time -= track.timeOffset;
                time -= std::floor(time / motion.length) * motion.length;
            }
            into[part].value[track.channel] = track.ValueAt(time);
        }
    };
    Poses poses;
    std::fill_n(poses.begin(), m_parts.size(), kRestPose);
    play(blend.now, poses);
    if (blend.weight < 1 && blend.previous.clip) {
        Poses previousPoses;
        std::fill_n(previousPoses.begin(), m_parts.size(), kRestPose);
        play(blend.previous, previousPoses);
        for (size_t i = 0; i < m_parts.size(); ++i) {
            if (!(parts >> i & 1)) continue;
            float* now = poses[i].value;
            const float* before = previousPoses[i].value;
            float turn = std::fmod(now[PartPose::Turn] - before[PartPose::Turn], 360.0f);  // rotate the shorter way
            turn -= turn > 180 ? 360 : turn < -180 ? -360 : 0;
            now[PartPose::Turn] = before[PartPose::Turn] + turn * blend.weight;
            for (int c = PartPose::X; c < PartPose::Alpha; ++c)
                now[c] = before[c] + (now[c] - before[c]) * blend.weight;
        }
    }
    play(blend.overlay, poses);

    // compute the transforms, parents first
    const float unit = m_height / 100;
    const int end = blend.endOffset == Vec2() ? -1 : FindPart("end");
    for (const uint8_t i : m_parentsFirst) {
        if (!(parts >> i & 1)) continue;
        const Part& part = m_parts[i];
        const float* pose = poses[i].value;
        Vec2 at = Vec2{pose[PartPose::X], pose[PartPose::Y]} * unit;
        if (i == end) at = at + blend.endOffset;
        PartTransform transform{0,
                                0,
                                1,
                                0,
                                pose[PartPose::StretchX],
                                pose[PartPose::StretchY],
                                pose[PartPose::Turn] * part.swing,
                                pose[PartPose::Alpha]};
        if (part.parent < 0) {
            at = part.pivot + at;
        } else {
            const PartTransform& parent = transforms[part.parent];
            const Vec2 offset = part.pivot - m_parts[part.parent].pivot;
            at = Vec2{parent.x, parent.y} + Rotated({offset.x * parent.scaleX + at.x, offset.y * parent.scaleY + at.y},
                                                    {parent.directionX, parent.directionY});
            transform.angle += parent.angle;
            transform.alpha *= parent.alpha;
            if (part.isPaintedOnParent) transform.scaleX *= parent.scaleX, transform.scaleY *= parent.scaleY;
        }
        transform.x = at.x, transform.y = at.y;
        if (transform.angle != 0) {
            transform.directionX = std::cos(transform.angle * kRadiansPerDegree);
            transform.directionY = std::sin(transform.angle * kRadiansPerDegree);
        }
        transforms[i] = transform;
    }
}

bool Figure::IsInRestPose(const PartTransforms& transforms, int part) const {
    const PartTransform& transform = transforms[part];
    return m_parts[part].reachTarget < 0 && transform.angle == 0 && transform.scaleX == 1 && transform.scaleY == 1 &&
           transform.alpha == 1 && (Vec2{transform.x, transform.y} - m_parts[part].pivot).LengthSquared() < 1e-6f;
}

Figure::PictureQuad Figure::QuadOf(const PartTransforms& transforms, int index) const {
    const Part& part = m_parts[index];
    const PartTransform& transform = transforms[index];
    const Vec2 at{transform.x, transform.y}, along{transform.directionX, transform.directionY};
    Vec2 right = along * transform.scaleX, down = Vec2{-along.y, along.x} * transform.scaleY;
    if (part.reachTarget >= 0) {  // stretch the limb to the current position of its target
        const Vec2 direction = Vec2{transforms[part.reachTarget].x, transforms[part.reachTarget].y} - at;
        const float length = direction.Length(), stretch = length / part.restLength;
        const Vec2 now = length > 0 ? direction * (1 / length) : Vec2{1, 0};
        const auto follow = [&](Vec2 axis) {
            return Rotated({Dot(axis, part.restDirection) * stretch, Cross(part.restDirection, axis)}, now);
        };
        right = follow({1, 0}), down = follow({0, 1});
    }
    return {at + right * part.from.x + down * part.from.y, right * (part.to.x - part.from.x),
            down * (part.to.y - part.from.y)};
}

void Figure::Draw(Painter& painter, const PartTransforms& transforms, int index, const Placement& place,
                  Material material, Tint tint) {
    const float alpha = transforms[index].alpha;
    if (alpha <= 0.004f || m_rasters[index].pixels.empty()) return;
    if (m_parts[index].keepsColour) tint.r = tint.g = tint.b = 255;
    if (alpha < 1) tint.a = uint8_t(float(tint.a) * alpha);
    const Vec2 rotation =
        place.angle == 0 ? Vec2{1, 0}
                         : Vec2{std::cos(place.angle * kRadiansPerDegree), std::sin(place.angle * kRadiansPerDegree)};
    const float scaleX = place.mirrored ? -place.scale : place.scale;
    const auto toScene = [&](Vec2 v) { return Rotated({v.x * scaleX, -v.y * place.scale}, rotation); };
    PictureQuad part = QuadOf(transforms, index);
    Picture picture = PictureOf(painter, index, material);
    if (const Part& beam = m_parts[index];
        beam.reachTarget >= 0 && part.right.Length() > 2 * (beam.to.x - beam.from.x)) {
        // Cut off the soft ends, which would become visible when a beam is stretched this much.
        const float width = beam.to.x - beam.from.x, before = std::max(-beam.from.x / width, 0.0f);
        const float after = std::max((beam.to.x - beam.restLength) / width, 0.0f),
                    whole = picture.to.x - picture.from.x;
        picture.from.x += whole * before, picture.to.x -= whole * after;
        part.corner = part.corner + part.right * before;
        part.right = part.right * (1 - before - after);
    }
    const Vec2 corner = place.at + toScene(part.corner), right = toScene(part.right), down = toScene(part.down);
    painter.Draw(picture, {corner, corner + right, corner + right + down, corner + down}, tint);
}

// Enlarges the bounds to what the clip reaches: arms and weapons swing beyond the picture's frame.
void Figure::ExtendBounds(const Clip& clip) {
    constexpr int kSamples = 10;
    PartTransforms transforms;
    for (int i = 0; i < kSamples; ++i) {
        PoseBlend blend;
        blend.now = {&clip, clip.motion->length * float(i) / (kSamples - 1)};
        ComputePose(blend, m_uprightParts, transforms);
        for (size_t part = 1; part < m_parts.size(); ++part) {
            if (!(m_uprightParts >> part & 1) || m_rasters[part].pixels.empty() || transforms[part].alpha <= 0)
                continue;
            const PictureQuad place = QuadOf(transforms, int(part));
            for (const Vec2 corner : {place.corner, place.corner + place.right, place.corner + place.down,
                                      place.corner + place.right + place.down}) {
                m_boundsFrom = {std::min(m_boundsFrom.x, corner.x), std::min(m_boundsFrom.y, corner.y)};
                m_boundsTo = {std::max(m_boundsTo.x, corner.x), std::max(m_boundsTo.y, corner.y)};
            }
        }
    }
}

Picture Figure::PictureOf(Painter& painter, int part, Material material) {
    std::vector<Picture>& pictures = m_pictures[size_t(material)];
    const PageKindScope pageKind(PageKindScope::SCENE);
    if (pictures.empty())
        for (const Raster& raster : m_rasters) {
            std::vector<uint32_t> pixels = raster.pixels;
            if (material != Material::PLAIN)
                for (uint32_t& pixel : pixels) pixel = Recoloured(pixel, material);
            const Vec2 size = Vec2{float(raster.width), float(raster.height)} * (1 / m_pixelsPerUnit);
            pictures.push_back(painter.Add(pixels.data(), raster.width, raster.height, size));
        }
    return pictures[part];
}
