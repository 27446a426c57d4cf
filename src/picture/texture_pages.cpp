#include "texture_pages.h"

#include <algorithm>
#include <cmath>

static constexpr int kPageSize = 1024;  // small pages become empty sooner and can be removed
static constexpr int kWhiteSize = 4;    // of the square of white pixels in the last rows of a shared page

void TexturePages::Initialise(SDL_Renderer* renderer, bool isSoftware, bool isBgr) {
    m_renderer = renderer;
    m_isSoftware = isSoftware, m_isBgr = isBgr;
    m_blend =
        SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD,
                                   SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
}

TexturePages::~TexturePages() {
    for (const Page& page : m_pages)
        if (page.texture) SDL_DestroyTexture(page.texture);
}

PixelBuffer TexturePages::Pixels(int index) const {
    const Page& page = m_pages[size_t(index)];
    return {page.pixels.get(), page.width, page.height, page.width};
}

int TexturePages::AddPage(int width, int height, bool isShared) {
    int index = 0;  // reuses the index of a removed page; the others must not change
    while (index < int(m_pages.size()) && !m_pages[index].IsRemoved()) ++index;
    if (index == int(m_pages.size())) m_pages.push_back({0, 0, PageKindScope::Current(), Atlas(0, 0)});
    Page& page = m_pages[index];
    page = {width, height, PageKindScope::Current(), Atlas(width, isShared ? height - kWhiteSize : height)};
    if (m_isSoftware) {
        // calloc leaves clearing to the system, so that untouched parts of the page take no memory.
        page.pixels.reset(static_cast<uint32_t*>(std::calloc(size_t(width) * height, 4)), std::free);
    } else {
        page.texture = SDL_CreateTexture(m_renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, width, height);
        if (!page.texture) {
            LogError(std::string("no texture: ") + SDL_GetError());
            return index;
        }
        SDL_SetTextureBlendMode(page.texture, m_blend);
        SDL_SetTextureScaleMode(page.texture, SDL_ScaleModeLinear);
    }
    if (!isShared) return index;
    const std::vector<uint32_t> white(kWhiteSize * kWhiteSize, ~0u);
    Upload(page, {0, height - kWhiteSize, kWhiteSize, kWhiteSize}, white.data());
    constexpr int kMiddle = kWhiteSize / 2;
    page.white = {float(kMiddle) / float(width), float(height - kMiddle) / float(height)};
    return index;
}

int TexturePages::PageWithWhite(int wanted) {
    if (wanted >= 0 && m_pages[size_t(wanted)].white.x >= 0) return wanted;
    const auto found = std::ranges::find_if(m_pages, [](const Page& page) { return page.white.x >= 0; });
    return found != m_pages.end() ? int(found - m_pages.begin()) : AddPage(kPageSize, kPageSize, true);
}

void TexturePages::Upload(Page& to, const Atlas::Area& area, const uint32_t* pixels) {
    if (to.texture) {
        const SDL_Rect box{area.x, area.y, area.width, area.height};
        SDL_UpdateTexture(to.texture, &box, pixels, area.width * 4);
    } else if (m_isSoftware) {
        for (int y = 0; y < area.height; ++y)
            std::copy_n(pixels + size_t(y) * area.width, area.width,
                        &to.pixels[size_t(area.y + y) * to.width + area.x]);
    }
}

TexturePages::Allocation TexturePages::Allocate(int width, int height) {
    // Without a graphics chip, a page holds pictures of about the same width, one below the other: the processor then
    // prefetches their rows.
    const int pageWidth = m_isSoftware ? (width + 31) / 32 * 32 : kPageSize;
    const int pageHeight = kPageSize * kPageSize / pageWidth;
    for (int index = 0; index < int(m_pages.size()); ++index)
        if (m_pages[index].kind == PageKindScope::Current() && (!m_isSoftware || m_pages[index].width == pageWidth))
            if (const std::optional<Atlas::Area> area = m_pages[index].atlas.Allocate(width, height))
                return {index, *area};
    const bool isLarge = width > pageWidth || height > pageHeight - kWhiteSize;
    const int index = AddPage(isLarge ? width : pageWidth, isLarge ? height : pageHeight, !isLarge);
    return {index, *m_pages[index].atlas.Allocate(width, height)};
}

Picture TexturePages::PictureIn(const Allocation& allocation, Vec2 size) const {
    const Page& page = m_pages[allocation.page];
    const auto part = [&](int x, int y) { return Vec2{float(x) / float(page.width), float(y) / float(page.height)}; };
    const Atlas::Area& area = allocation.area;
    return {allocation.page, part(area.x + 1, area.y + 1), part(area.x + area.width - 1, area.y + area.height - 1),
            size};
}

Picture TexturePages::AddDrawn(const uint32_t* pixels, int stride, int width, int height, Vec2 size) {
    const Allocation allocation = Allocate(width + 2, height + 2);
    Page& page = m_pages[allocation.page];
    uint32_t* to = &page.pixels[size_t(allocation.area.y) * page.width + allocation.area.x];
    std::fill_n(to, width + 2, 0);  // a clear border of one pixel
    for (int y = 0; y < height; ++y, pixels += stride) {
        to += page.width;
        to[0] = to[width + 1] = 0;
        std::copy_n(pixels, width, to + 1);
    }
    std::fill_n(to + page.width, width + 2, 0);
    return PictureIn(allocation, size);
}

Picture TexturePages::Add(const uint32_t* pixels, int width, int height, Vec2 size) {
    const Allocation allocation = Allocate(width + 2, height + 2);
    Page& page = m_pages[allocation.page];
    if (page.pixels) {
        Premultiply(pixels, width, height, &page.pixels[size_t(allocation.area.y) * page.width + allocation.area.x],
                    page.width);
    } else {
        std::vector<uint32_t> prepared(size_t(width + 2) * (height + 2));
        Premultiply(pixels, width, height, prepared.data(), width + 2);
        Upload(page, allocation.area, prepared.data());
    }
    return PictureIn(allocation, size);
}

// Also repeats the picture's edge around it, so that smoothing does not mix in its neighbours on the page.
void TexturePages::Premultiply(const uint32_t* pixels, int width, int height, uint32_t* to, int stride) const {
    const auto convert = [isSwapped = m_isBgr](uint32_t pixel) {
        const uint32_t alpha = pixel >> 24;
        if (alpha == 0) return 0u;
        if (alpha < 255) {
            const auto with = [&](int shift) { return ((pixel >> shift & 255) * alpha + 127) / 255 << shift; };
            pixel = alpha << 24 | with(16) | with(8) | with(0);
        }
        return isSwapped ? (pixel & 0xff00ff00) | (pixel >> 16 & 255) | (pixel & 255) << 16 : pixel;
    };
    const auto line = [&](int y) { return to + ptrdiff_t(y) * stride; };
    for (int y = 0; y < height; ++y) {
        const uint32_t* from = pixels + size_t(y) * size_t(width);
        uint32_t* into = line(y + 1);
        std::transform(from, from + width, into + 1, convert);
        into[0] = into[1], into[width + 1] = into[width];
    }
    std::copy_n(line(1), width + 2, line(0));
    std::copy_n(line(height), width + 2, line(height + 1));
}

void TexturePages::Free(const Picture& picture) {
    const Page& page = m_pages[size_t(picture.page)];
    const auto texel = [](float part, int whole) { return int(std::lround(part * float(whole))); };
    const int x = texel(picture.from.x, page.width), y = texel(picture.from.y, page.height);
    m_freed.push_back({picture.page, Atlas::Area{x - 1, y - 1, texel(picture.to.x, page.width) - x + 2,
                                                 texel(picture.to.y, page.height) - y + 2}});
}

void TexturePages::ReleaseFreed() {
    for (const auto& [page, area] : m_freed) m_pages[size_t(page)].atlas.Free(area);
    m_freed.clear();
}

void TexturePages::RemoveEmptyPages() {
    bool hasSpare[PageKindScope::COUNT] = {};
    for (Page& empty : m_pages) {
        if (empty.IsRemoved() || !empty.atlas.IsEmpty()) continue;
        if (empty.white.x >= 0 && !std::exchange(hasSpare[empty.kind], true)) continue;
        if (empty.texture) SDL_DestroyTexture(empty.texture);
        empty = {0, 0, empty.kind, Atlas(0, 0)};
    }
}
