#include "software.h"

#include <algorithm>
#include <cmath>
#include <cstring>

namespace {

// Two pixels at a time: eight channels of 16 bits. The compiler has such registers on every processor we aim at.
using Channels = uint16_t __attribute__((vector_size(16)));
using Bytes = uint8_t __attribute__((vector_size(16)));
using HalfBytes = uint8_t __attribute__((vector_size(8)));
using Words = uint64_t __attribute__((vector_size(16)));

Channels Widen(uint64_t two) {
    return (Channels)__builtin_shuffle((Bytes)Words{two, 0}, Bytes{},
                                       Bytes{0, 16, 1, 17, 2, 18, 3, 19, 4, 20, 5, 21, 6, 22, 7, 23});
}
uint64_t Narrow(Channels channels) { return (uint64_t) __builtin_convertvector(channels, HalfBytes); }
uint64_t Two(const uint32_t* pixels) {
    uint64_t two;
    std::memcpy(&two, pixels, 8);
    return two;
}
const Channels k256 = Channels{} + 256;

struct Span {
    uint32_t* to;
    int count;
    int u, v, du, dv;  // 16 bits behind the point
};

constexpr uint64_t kAlphas = 0xff000000ff000000;

// How much each of the four nearest texels counts, for 16 x 16 places between them. The left ones lie in the lower
// half of the channels, the right ones in the upper half.
struct Weights {
    Channels upper[256], lower[256];
    Weights() {
        for (int i = 0; i < 256; ++i) {
            const int right = i & 15, below = i >> 4;
            const uint16_t a = (16 - right) * (16 - below), b = right * (16 - below), c = (16 - right) * below,
                           d = right * below;
            upper[i] = Channels{a, a, a, a, b, b, b, b};
            lower[i] = Channels{c, c, c, c, d, d, d, d};
        }
    }
};
const Weights weights;

inline Channels Weigh(uint64_t upper, uint64_t lower, int u, int v) {
    const int place = (v >> 8 & 0xf0) | (u >> 12 & 15);
    return Widen(upper) * weights.upper[place] + Widen(lower) * weights.lower[place];
}

// `One`: the last pixel of a line; its neighbour in memory stays as it is.
template<bool One>
inline void Store(uint32_t* to, uint64_t two) {
    std::memcpy(to, &two, One ? 4 : 8);
}
template<bool One>
inline uint64_t Fetch(const uint32_t* from) {
    return One ? *from : Two(from);
}

template<bool One>
inline void Blend(uint32_t* to, Channels colour) {
    const Channels alpha = __builtin_shuffle(colour, Channels{3, 3, 3, 3, 7, 7, 7, 7});
    Store<One>(to, Narrow(colour + ((Widen(Fetch<One>(to)) * (k256 - alpha - (alpha >> 7))) >> 8)));
}

template<bool One, bool Tinted>
inline void DrawTwo(uint32_t* to, const uint32_t* texels, ptrdiff_t stride, int u, int v, int nextU, int nextV,
                    Channels tint) {
    const uint32_t* a = texels + (v >> 16) * stride + (u >> 16);
    const uint32_t* b = One ? a : texels + (nextV >> 16) * stride + (nextU >> 16);
    const uint64_t a0 = Two(a), a1 = Two(a + stride), b0 = Two(b), b1 = Two(b + stride);
    if (!((a0 | a1 | b0 | b1) & kAlphas)) return;
    const Channels first = Weigh(a0, a1, u, v), second = One ? first : Weigh(b0, b1, nextU, nextV);
    Channels colour = (__builtin_shuffle(first, second, Channels{0, 1, 2, 3, 8, 9, 10, 11}) +
                       __builtin_shuffle(first, second, Channels{4, 5, 6, 7, 12, 13, 14, 15})) >>
                      8;
    if (Tinted) colour = (colour * tint) >> 8;
    Blend<One>(to, colour);
}

template<bool Tinted>
void DrawSpan(const Span& span, const PixelPage& page, Channels tint) {
    // All in locals: the compiler must believe that the pixels written may be anybody's.
    const uint32_t* const texels = page.pixels;
    const ptrdiff_t stride = page.stride;
    const int du = span.du, dv = span.dv;
    uint32_t *to = span.to, *const last = to + span.count - 1;
    int u = span.u, v = span.v;
    for (; to < last; to += 2, u += 2 * du, v += 2 * dv)
        DrawTwo<false, Tinted>(to, texels, stride, u, v, u + du, v + dv, tint);
    if (to == last) DrawTwo<true, Tinted>(to, texels, stride, u, v, u, v, tint);
}

// Pictures that stand upright but have another size, as all do while the player zooms. Two lines of texels are mixed
// once, in steps that all pixels share; then each pixel needs only its neighbours to the left and right.
constexpr int kWidestLine = 2050;
template<bool One, bool Tinted>
inline void DrawTwoUpright(uint32_t* to, const uint64_t* line, int u, int nextU, Channels tint) {
    const uint64_t *a = line + (u >> 16), *b = One ? a : line + (nextU >> 16);
    constexpr uint64_t kAlpha = 0xffff000000000000;
    if (!((a[0] | a[1] | b[0] | b[1]) & kAlpha)) return;
    const auto weigh = [](const uint64_t* pair, int at) {
        const uint16_t right = uint16_t(at >> 12 & 15), left = uint16_t(16 - right);
        Channels texels;
        std::memcpy(&texels, pair, 16);
        return texels * Channels{left, left, left, left, right, right, right, right};
    };
    const Channels first = weigh(a, u), second = One ? first : weigh(b, nextU);
    Channels colour = (__builtin_shuffle(first, second, Channels{0, 1, 2, 3, 8, 9, 10, 11}) +
                       __builtin_shuffle(first, second, Channels{4, 5, 6, 7, 12, 13, 14, 15})) >>
                      8;
    if (Tinted) colour = (colour * tint) >> 8;
    if (const uint64_t two = Narrow(colour); (two & kAlphas) == kAlphas) Store<One>(to, two);
    else Blend<One>(to, colour);
}

template<bool Tinted>
void DrawUprightSpan(const Span& span, const PixelPage& page, Channels tint) {
    uint64_t line[kWidestLine];
    const int first = span.u >> 16, texels = ((span.u + span.du * (span.count - 1)) >> 16) + 2 - first;
    const uint32_t* upper = page.pixels + (span.v >> 16) * page.stride + first;
    const uint32_t* lower = upper + page.stride;
    const uint16_t below = uint16_t(span.v >> 12 & 15), above = uint16_t(16 - below);
    for (int i = 0; i < texels; i += 2) {  // `line` ends with a pair, the page perhaps not
        const int at = std::min(i, texels - 2);
        const Channels mixed = Widen(Two(upper + at)) * above + Widen(Two(lower + at)) * below;
        std::memcpy(line + at, &mixed, 16);
    }
    const int du = span.du;
    int u = span.u - (first << 16);
    uint32_t *to = span.to, *const last = to + span.count - 1;
    for (; to < last; to += 2, u += 2 * du) DrawTwoUpright<false, Tinted>(to, line, u, u + du, tint);
    if (to == last) DrawTwoUpright<true, Tinted>(to, line, u, u, tint);
}

// Texels that fall exactly on pixels, as those of the ground: no weighing.
template<bool One>
inline void CopyTwo(uint32_t* to, const uint32_t* from, Channels tint, bool tinted) {
    const uint64_t two = Fetch<One>(from);
    if (!(two & kAlphas)) return;
    if (!tinted && (two & kAlphas) == kAlphas) return Store<One>(to, two);
    const Channels colour = Widen(two);
    Blend<One>(to, tinted ? (colour * tint) >> 8 : colour);
}
void CopySpan(const Span& s, const PixelPage& page, Channels tint, bool tinted) {
    const uint32_t* from = page.pixels + (s.v >> 16) * page.stride + (s.u >> 16);
    int i = 0;
    for (; i + 1 < s.count; i += 2) CopyTwo<false>(s.to + i, from + i, tint, tinted);
    if (i < s.count) CopyTwo<true>(s.to + i, from + i, tint, tinted);
}

// The first pixel whose middle lies at or behind a place.
int PixelAt(float place) { return int(std::clamp(place, 0.0f, 1e6f) + 0.5f); }

// A convex shape of three or four corners; its texture follows from the first three.
void DrawShape(const PixelPage& target, const SDL_Rect& clip, const PixelPage& page, const SDL_Vertex* corner,
               int count) {
    const SDL_FPoint o = corner[0].position, a = corner[1].position, b = corner[count - 1].position;
    const float ax = a.x - o.x, ay = a.y - o.y, bx = b.x - o.x, by = b.y - o.y, area = ax * by - ay * bx;
    if (std::abs(area) < 0.01f) return;
    const auto along = [&](float atO, float atA, float atB, float& dx, float& dy) {
        const float toA = atA - atO, toB = atB - atO;
        dx = (toA * by - toB * ay) / area;
        dy = (toB * ax - toA * bx) / area;
    };
    float ux, uy, vx, vy;
    const float width = float(page.width), height = float(page.height);
    const SDL_FPoint to = corner[0].tex_coord, ta = corner[1].tex_coord, tb = corner[count - 1].tex_coord;
    along(to.x * width, ta.x * width, tb.x * width, ux, uy);
    along(to.y * height, ta.y * height, tb.y * height, vx, vy);

    if (std::max({std::abs(ux), std::abs(uy), std::abs(vx), std::abs(vy)}) > 2048) return;  // too thin to be seen

    // Edges bound each line from the left or from the right. Both neighbours of an edge reckon it from its upper
    // end, so that they meet without a gap.
    struct Edge {
        float x, y, slope;
    } left[4], right[4];
    int lefts = 0, rights = 0;
    float top = o.y, bottom = o.y;
    for (int i = 0; i < count; ++i) {
        SDL_FPoint from = corner[i].position, next = corner[(i + 1) % count].position;
        top = std::min(top, from.y), bottom = std::max(bottom, from.y);
        if (from.y == next.y) continue;
        const bool isRight = (from.y < next.y) == (area > 0);
        if (from.y > next.y) std::swap(from, next);
        const Edge edge{from.x, from.y, (next.x - from.x) / (next.y - from.y)};
        if (isRight) right[rights++] = edge;
        else left[lefts++] = edge;
    }
    const int firstLine = std::max(clip.y, PixelAt(top));
    const int endLine = std::min(clip.y + clip.h, PixelAt(bottom));
    const SDL_Color c = corner->color;
    const auto part = [](uint8_t value) { return uint16_t(value + (value >> 7)); };
    const Channels tint{part(c.r), part(c.g), part(c.b), part(c.a), part(c.r), part(c.g), part(c.b), part(c.a)};
    const bool tinted = (c.r & c.g & c.b & c.a) != 255;
    const float nearly = 0.002f;
    const bool straight =
        std::abs(ux - 1) < nearly && std::abs(vy - 1) < nearly && std::abs(uy) < nearly && std::abs(vx) < nearly;
    const bool upright = uy == 0 && vx == 0 && ux > 0 && page.width < kWidestLine;
    for (int y = firstLine; y < endLine; ++y) {
        const float middle = float(y) + 0.5f;
        float from = 0, end = 1e6f;
        for (int i = 0; i < lefts; ++i) from = std::max(from, left[i].x + (middle - left[i].y) * left[i].slope);
        for (int i = 0; i < rights; ++i) end = std::min(end, right[i].x + (middle - right[i].y) * right[i].slope);
        const int first = std::max(clip.x, PixelAt(from));
        const int count = std::min(clip.x + clip.w, PixelAt(end)) - first;
        if (count <= 0) continue;
        const float dx = float(first) + 0.5f - o.x, dy = middle - o.y;
        const float u = to.x * width + ux * dx + uy * dy - 0.5f, v = to.y * height + vx * dx + vy * dy - 0.5f;
        Span span{target.pixels + y * target.stride + first,
                  count,
                  int(u * 65536),
                  int(v * 65536),
                  int(ux * 65536),
                  int(vx * 65536)};
        if (straight && std::abs(u - std::round(u)) < 0.02f && std::abs(v - std::round(v)) < 0.02f) {
            span.u = int(std::round(u)) << 16, span.v = int(std::round(v)) << 16;
            CopySpan(span, page, tint, tinted);
        } else if (upright) {
            tinted ? DrawUprightSpan<true>(span, page, tint) : DrawUprightSpan<false>(span, page, tint);
        } else {
            tinted ? DrawSpan<true>(span, page, tint) : DrawSpan<false>(span, page, tint);
        }
    }
}

}  // namespace

void DrawQuad(const PixelPage& target, const SDL_Rect& clip, const PixelPage& page, const SDL_Vertex* c) {
    const auto sum = [&](int i, int j) {
        return SDL_FPoint{c[i].position.x + c[j].position.x, c[i].position.y + c[j].position.y};
    };
    const SDL_FPoint one = sum(0, 2), other = sum(1, 3);
    if (std::abs(one.x - other.x) + std::abs(one.y - other.y) < 0.02f) return DrawShape(target, clip, page, c, 4);
    const SDL_Vertex rest[3] = {c[2], c[3], c[0]};
    DrawShape(target, clip, page, c, 3);
    DrawShape(target, clip, page, rest, 3);
}
