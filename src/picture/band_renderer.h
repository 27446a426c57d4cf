#pragma once
#include "offscreen_buffer.h"
#include "texture_pages.h"
#include "thread_pool.h"

// Without a graphics chip all corners wait until the whole screen is drawn: in bands, on all cores.
class BandRenderer {
public:
    void Add(int page, const SDL_Rect& clip, const std::vector<SDL_Vertex>& vertices);
    void Add(const OffscreenBuffer& buffer, const SDL_Rect& clip, const std::vector<SDL_Vertex>& vertices);
    bool IsEmpty() const { return m_batches.empty() && !m_isRestored; }
    void Draw(const TexturePages& pages, const PixelBuffer& screen);
    void Clear();  // all that waits

    void SaveScreen(const PixelBuffer& screen, uint64_t key);
    bool RestoreScreen(const PixelBuffer& screen, uint64_t key);  // what waits is forgotten: the picture covers it
    void TrimMemory();                                            // while nothing waits

private:
    struct Batch {
        int page = -1;  // or, when negative, the kept group ~page
        SDL_Rect clip{};
        size_t first = 0, end = 0;  // in m_corners
    };
    std::vector<SDL_Vertex> m_vertices;
    std::vector<Batch> m_batches;
    std::vector<OffscreenBuffer> m_buffers;  // closed ones that batches refer to
    size_t m_bufferCount = 0;
    std::unique_ptr<ThreadPool> m_workers;

    std::vector<uint32_t> m_savedScreen;  // a screen
    uint64_t m_savedKey = 0;
    bool m_isRestored = false;  // the next one begins with it
};
