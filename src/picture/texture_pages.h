#pragma once
#include "atlas.h"
#include "page_kind_scope.h"
#include "painter.h"
#include "software_renderer.h"

// Large textures that hold many pictures each, or plain memory if there is no graphics chip. Pictures refer to their
// page by its index.
class TexturePages {
public:
    TexturePages() = default;
    ~TexturePages();
    TexturePages(const TexturePages&) = delete;
    void Initialise(SDL_Renderer* renderer, bool isSoftware, bool isBgr);

    Picture Add(const uint32_t* pixels, int width, int height, Vec2 size);  // RGBA, not premultiplied
    // For pixels that the painter has drawn, which are premultiplied already; only without a graphics chip.
    Picture AddDrawn(const uint32_t* pixels, int stride, int width, int height, Vec2 size);
    void Free(const Picture&);
    void ReleaseFreed();      // makes freed areas available again; only while no pending quads use them
    void RemoveEmptyPages();  // except one of each kind, which will soon be needed again

    int PageWithWhite(int wanted);  // returns a page with white pixels, to fill areas: `wanted` if possible
    SDL_FPoint WhitePosition(int page) const { return m_pages[size_t(page)].white; }
    SDL_Texture* Texture(int page) const { return m_pages[size_t(page)].texture; }
    PixelBuffer Pixels(int page) const;
    SDL_BlendMode Blend() const { return m_blend; }  // for premultiplied colours

private:
    struct Page {
        int width, height;
        PageKindScope::Kind kind;
        Atlas atlas;
        SDL_Texture* texture = nullptr;
        std::shared_ptr<uint32_t[]> pixels = {};
        SDL_FPoint white = {-1, -1};  // a position with white pixels, or -1
        bool IsRemoved() const { return !texture && !pixels; }
    };
    struct Allocation {
        int page;
        Atlas::Area area;
    };
    Allocation Allocate(int width, int height);
    Picture PictureIn(const Allocation& allocation, Vec2 size) const;  // without the border of one pixel
    int AddPage(int width, int height, bool isShared);
    void Upload(Page& to, const Atlas::Area& area, const uint32_t* pixels);
    void Premultiply(const uint32_t* pixels, int width, int height, uint32_t* to, int stride) const;

    SDL_Renderer* m_renderer = nullptr;
    SDL_BlendMode m_blend = SDL_BLENDMODE_NONE;
    bool m_isSoftware = false, m_isBgr = false;
    std::vector<Page> m_pages;
    std::vector<std::pair<int, Atlas::Area>> m_freed;
};
