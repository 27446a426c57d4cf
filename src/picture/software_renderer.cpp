#include "software_renderer.h"

#include <algorithm>
#include <climits>
#include <cmath>
#include <cstring>

namespace {

// Two pixels as eight channels of 16 bits, in vector registers that all supported processors have.
using Channels = uint16_t __attribute__((vector_size(16)));
using Bytes = uint8_t __attribute__((vector_size(16)));
using HalfBytes = uint8_t __attribute__((vector_size(8)));
using Words = uint64_t __attribute__((vector_size(16)));

Channels Widen(uint64_t two) {
    return (Channels)__builtin_shufflevector((Bytes)Words{two, 0}, Bytes{}, 0, 16, 1, 17, 2, 18, 3, 19, 4, 20, 5, 21, 6,
                                             22, 7, 23);
}
uint64_t Narrow(Channels channels) { return (uint64_t) __builtin_convertvector(channels, HalfBytes); }
uint64_t LoadTwo(const uint32_t* pixels) {
    uint64_t two;
    std::memcpy(&two, pixels, 8);
    return two;
}
const Channels k256 = Channels{} + 256;

// Four pixels, multiplied in two steps: first red and blue, then green and alpha. Testing for clear or opaque pixels
// would take longer than blending them.
using Pixels = uint32_t __attribute__((vector_size(16)));

Pixels LoadFour(const uint32_t* pixels) {
    Pixels four;
    std::memcpy(&four, pixels, 16);
    return four;
}
Pixels Multiplied(Pixels pixels, Channels redBlue, Channels greenAlpha) {
    return (Pixels)(((Channels)(pixels & 0xff00ff) * redBlue >> 8) | (((Channels)pixels >> 8) * greenAlpha & 0xff00));
}
void Cover(uint32_t* below, Pixels above) {
    const Pixels alpha = above >> 24;
    const Channels solid = (Channels)(alpha | alpha << 16), rest = k256 - solid - (solid >> 7);
    const Pixels both = (Pixels)((Bytes)above + (Bytes)Multiplied(LoadFour(below), rest, rest));
    std::memcpy(below, &both, 16);
}

struct Span {
    uint32_t* to;
    int count;
    int u, v, du, dv;  // texture coordinates as fixed-point numbers with 16 fractional bits
};

constexpr uint64_t kAlphas = 0xff000000ff000000;

// Bilinear weights of the four nearest texels for 16 x 16 positions between them. The first four channels are for the
// left texel, the last four for the right one.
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

// With `One`, the following functions access one pixel instead of two, so that the next one in memory stays unchanged.
template<bool One>
inline void Store(uint32_t* to, uint64_t two) {
    std::memcpy(to, &two, One ? 4 : 8);
}
template<bool One>
inline uint64_t Fetch(const uint32_t* from) {
    return One ? *from : LoadTwo(from);
}

template<bool One>
inline void Blend(uint32_t* to, Channels colour) {
    const Channels alpha = __builtin_shufflevector(colour, colour, 3, 3, 3, 3, 7, 7, 7, 7);
    Store<One>(to, Narrow(colour + ((Widen(Fetch<One>(to)) * (k256 - alpha - (alpha >> 7))) >> 8)));
}

template<bool One, bool Tinted>
inline void DrawTwo(uint32_t* to, const uint32_t* texels, ptrdiff_t stride, int u, int v, int nextU, int nextV,
                    Channels tint) {
    const uint32_t* a = texels + (v >> 16) * stride + (u >> 16);
    const uint32_t* b = One ? a : texels + (nextV >> 16) * stride + (nextU >> 16);
    const uint64_t a0 = LoadTwo(a), a1 = LoadTwo(a + stride), b0 = LoadTwo(b), b1 = LoadTwo(b + stride);
    if (!((a0 | a1 | b0 | b1) & kAlphas)) return;
    const Channels first = Weigh(a0, a1, u, v), second = One ? first : Weigh(b0, b1, nextU, nextV);
    Channels colour = (__builtin_shufflevector(first, second, 0, 1, 2, 3, 8, 9, 10, 11) +
                       __builtin_shufflevector(first, second, 4, 5, 6, 7, 12, 13, 14, 15)) >>
                      8;
    if (Tinted) colour = (colour * tint) >> 8;
    Blend<One>(to, colour);
}

template<bool Tinted>
void DrawSpan(const Span& span, const PixelBuffer& page, Channels tint) {
    // Copied to locals: otherwise the compiler must assume that writing pixels changes them.
    const uint32_t* const texels = page.pixels;
    const ptrdiff_t stride = page.stride;
    const int du = span.du, dv = span.dv;
    uint32_t *to = span.to, *const last = to + span.count - 1;
    int u = span.u, v = span.v;
    for (; to < last; to += 2, u += 2 * du, v += 2 * dv)
        DrawTwo<false, Tinted>(to, texels, stride, u, v, u + du, v + dv, tint);
    if (to == last) DrawTwo<true, Tinted>(to, texels, stride, u, v, u, v, tint);
}

// Scales upright pictures. Each row of texels is scaled horizontally only once; each row of pixels then mixes two of
// these rows.
constexpr int kWidestLine = 4096;
struct WideLine {
    int row = INT_MIN;             // index of the texel row that it holds
    uint64_t pixels[kWidestLine];  // four channels of 16 bits each, 0 to 16 * 255
};

struct HorizontalWeights {  // of the left and the right texel, for 16 positions between them
    Channels share[16];
    HorizontalWeights() {
        for (uint16_t right = 0; right < 16; ++right) {
            const uint16_t left = uint16_t(16 - right);
            share[right] = Channels{left, left, left, left, right, right, right, right};
        }
    }
};
const HorizontalWeights horizontalWeights;

void FitToWidth(WideLine& line, const uint32_t* texels, int u, int du, int count) {
    const auto weigh = [&](int at) {
        return Widen(LoadTwo(texels + (at >> 16))) * horizontalWeights.share[at >> 12 & 15];
    };
    uint64_t *to = line.pixels, *const end = to + count;
    for (; to < end; to += 2, u += 2 * du) {  // the buffer has room for one extra pixel
        const Channels first = weigh(u), second = weigh(to + 1 < end ? u + du : u);
        const Channels both = __builtin_shufflevector(first, second, 0, 1, 2, 3, 8, 9, 10, 11) +
                              __builtin_shufflevector(first, second, 4, 5, 6, 7, 12, 13, 14, 15);
        std::memcpy(to, &both, 16);
    }
}

template<bool Tinted>
void MixLines(uint32_t* to, int count, const WideLine& upper, const WideLine& lower, int place, Channels tint) {
    const Channels below = Channels{} + uint16_t(place), above = 16 - below;
    const auto mix = [&](int i) {
        Channels a, b;
        std::memcpy(&a, upper.pixels + i, 16);
        std::memcpy(&b, lower.pixels + i, 16);
        const Channels colour = (a * above + b * below) >> 8;
        return Tinted ? (colour * tint) >> 8 : colour;
    };
    int i = 0;
    for (; i + 3 < count; i += 4) {
        const Channels first = mix(i), second = mix(i + 2);
        Cover(to + i, (Pixels)__builtin_shufflevector((Bytes)first, (Bytes)second, 0, 2, 4, 6, 8, 10, 12, 14, 16, 18,
                                                      20, 22, 24, 26, 28, 30));
    }
    for (; i < count; ++i) Blend<true>(to + i, mix(i));
}

template<bool Tinted>
void Stretch(const PixelBuffer& target, const SDL_Rect& box, const PixelBuffer& page, float u, float v, float du,
             float dv, Channels tint) {
    thread_local WideLine lines[2];
    lines[0].row = lines[1].row = INT_MIN;
    const int fixedU = int(u * 65536), fixedDu = int(du * 65536), fixedDv = int(dv * 65536);
    int at = int(v * 65536);
    const auto line = [&](int row) -> const WideLine& {
        WideLine& line = lines[row & 1];
        if (line.row != row) FitToWidth(line, page.pixels + row * page.stride, fixedU, fixedDu, box.w);
        line.row = row;
        return line;
    };
    for (int y = 0; y < box.h; ++y, at += fixedDv) {
        const WideLine &upper = line(at >> 16), &lower = line((at >> 16) + 1);
        MixLines<Tinted>(target.pixels + (box.y + y) * target.stride + box.x, box.w, upper, lower, at >> 12 & 15, tint);
    }
}

// Draws pictures whose texels match the screen's pixels, such as the ground, without interpolation.
template<bool Tinted>
void Copy(const PixelBuffer& target, const SDL_Rect& box, const PixelBuffer& page, int u, int v, Channels tint) {
    const Channels redBlue = __builtin_shufflevector(tint, tint, 0, 2, 0, 2, 0, 2, 0, 2);
    const Channels greenAlpha = __builtin_shufflevector(tint, tint, 1, 3, 1, 3, 1, 3, 1, 3);
    for (int y = 0; y < box.h; ++y) {
        uint32_t* to = target.pixels + (box.y + y) * target.stride + box.x;
        const uint32_t* from = page.pixels + (v + y) * page.stride + u;
        int i = 0;
        for (; i + 3 < box.w; i += 4)
            Cover(to + i, Tinted ? Multiplied(LoadFour(from + i), redBlue, greenAlpha) : LoadFour(from + i));
        for (; i < box.w; ++i) {
            const Channels colour = Widen(from[i]);
            Blend<true>(to + i, Tinted ? (colour * tint) >> 8 : colour);
        }
    }
}

// Returns the first pixel whose centre lies after this coordinate.
int PixelAt(float place) { return int(std::clamp(place, 0.0f, 1e6f) + 0.5f); }

Channels Multiplier(SDL_Color c) {
    const auto part = [](uint8_t value) { return uint16_t(value + (value >> 7)); };
    return Channels{part(c.r), part(c.g), part(c.b), part(c.a), part(c.r), part(c.g), part(c.b), part(c.a)};
}
bool IsTinted(SDL_Color c) { return (c.r & c.g & c.b & c.a) != 255; }

// Draws an upright rectangle, given by two opposite corners.
void DrawBox(const PixelBuffer& target, const SDL_Rect& clip, const PixelBuffer& page, const SDL_Vertex& from,
             const SDL_Vertex& to) {
    const SDL_FPoint a = from.position, b = to.position;
    const int left = std::max(clip.x, PixelAt(std::min(a.x, b.x))), top = std::max(clip.y, PixelAt(std::min(a.y, b.y)));
    const SDL_Rect box{left, top, std::min(clip.x + clip.w, PixelAt(std::max(a.x, b.x))) - left,
                       std::min(clip.y + clip.h, PixelAt(std::max(a.y, b.y))) - top};
    if (box.w <= 0 || box.h <= 0) return;
    // texels per pixel, and the texture coordinates at the first pixel's centre
    const float width = float(page.width), height = float(page.height);
    const float du = (to.tex_coord.x - from.tex_coord.x) * width / (b.x - a.x);
    const float dv = (to.tex_coord.y - from.tex_coord.y) * height / (b.y - a.y);
    if (std::max(std::abs(du), std::abs(dv)) > 2048) return;  // too thin to be visible
    const float u = from.tex_coord.x * width + du * (float(left) + 0.5f - a.x) - 0.5f;
    const float v = from.tex_coord.y * height + dv * (float(top) + 0.5f - a.y) - 0.5f;
    const float wholeU = std::round(u), wholeV = std::round(v);
    const bool isCopy = std::abs(du - 1) < 0.002f && std::abs(dv - 1) < 0.002f && std::abs(u - wholeU) < 0.02f &&
                        std::abs(v - wholeV) < 0.02f;
    const Channels tint = Multiplier(from.color);
    if (IsTinted(from.color))
        isCopy ? Copy<true>(target, box, page, int(wholeU), int(wholeV), tint)
               : Stretch<true>(target, box, page, u, v, du, dv, tint);
    else
        isCopy ? Copy<false>(target, box, page, int(wholeU), int(wholeV), tint)
               : Stretch<false>(target, box, page, u, v, du, dv, tint);
}

// Draws a convex shape with three or four corners. Three of them define the texture mapping.
void DrawShape(const PixelBuffer& target, const SDL_Rect& clip, const PixelBuffer& page, const SDL_Vertex* corner,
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

    if (std::max({std::abs(ux), std::abs(uy), std::abs(vx), std::abs(vy)}) > 2048) return;  // too thin to be visible

    // Edges limit each row on the left or on the right. Each edge is computed from its upper end, so that
    // neighbouring shapes meet without a gap.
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
    const Channels tint = Multiplier(corner->color);
    const bool tinted = IsTinted(corner->color);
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
        tinted ? DrawSpan<true>(span, page, tint) : DrawSpan<false>(span, page, tint);
    }
}

}  // namespace

void DrawQuad(const PixelBuffer& target, const SDL_Rect& clip, const PixelBuffer& page, const SDL_Vertex* c) {
    const auto at = [c](int corner) { return c[corner].position; };
    if (at(0).y == at(1).y && at(1).x == at(2).x && at(2).y == at(3).y && at(3).x == at(0).x && clip.w <= kWidestLine)
        return DrawBox(target, clip, page, c[0], c[2]);
    const auto sum = [&](int i, int j) {
        return SDL_FPoint{c[i].position.x + c[j].position.x, c[i].position.y + c[j].position.y};
    };
    const SDL_FPoint diagonal = sum(0, 2), otherDiagonal = sum(1, 3);
    if (std::abs(diagonal.x - otherDiagonal.x) + std::abs(diagonal.y - otherDiagonal.y) < 0.02f)
        return DrawShape(target, clip, page, c, 4);
    const SDL_Vertex rest[3] = {c[2], c[3], c[0]};
    DrawShape(target, clip, page, c, 3);
    DrawShape(target, clip, page, rest, 3);
}
