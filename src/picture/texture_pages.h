#pragma once
#include "atlas.h"
#include "page_kind_scope.h"
#include "painter.h"
#include "software_renderer.h"

// Where pictures lie side by side: textures of the graphics chip, or memory of our own where there is none. Pictures
// know their page by its number.
class TexturePages {
public:
    TexturePages() = default;
    ~TexturePages();
    TexturePages(const TexturePages&) = delete;
    void Initialise(SDL_Renderer* renderer, bool isSoftware, bool beginsWithBlue);

    Picture Add(const uint32_t* pixels, int width, int height, Vec2 size);  // RGBA, not premultiplied
    // What was drawn here, out of a larger picture; only without a graphics chip.
    Picture AddDrawn(const uint32_t* pixels, int stride, int width, int height, Vec2 size);
    void Free(const Picture&);
    void ReleaseFreed();      // the room of what was freed: while nothing waits to be drawn that may lie there
    void RemoveEmptyPages();  // but for one of each kind, since it is soon used again

    int PageWithWhite(int wanted);  // a page with a place for plain colours: this one, if it has any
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
        SDL_FPoint white = {-1, -1};  // a place that is all white, if it has one
        bool IsRemoved() const { return !texture && !pixels; }
    };
    struct Allocation {
        int page;
        Atlas::Area area;
    };
    Allocation Allocate(int width, int height);
    Picture PictureIn(const Allocation& allocation, Vec2 size) const;  // without the border
    int AddPage(int width, int height, bool isShared);
    void Upload(Page& to, const Atlas::Area& area, const uint32_t* pixels);
    void Premultiply(const uint32_t* pixels, int width, int height, uint32_t* to, int stride) const;

    SDL_Renderer* m_renderer = nullptr;
    SDL_BlendMode m_blend = SDL_BLENDMODE_NONE;
    bool m_isSoftware = false, m_isBgr = false;
    std::vector<Page> m_pages;
    std::vector<std::pair<int, Atlas::Area>> m_freed;
};
