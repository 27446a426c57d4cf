#pragma once
#include "offscreen_buffer.h"
#include "texture_pages.h"
#include "thread_pool.h"

// Collects all quads of a frame, then draws the screen in horizontal bands, on all cores. Used without a graphics chip.
class BandRenderer {
public:
    void Add(int page, const SDL_Rect& clip, const std::vector<SDL_Vertex>& vertices);
    void Add(const OffscreenBuffer& buffer, const SDL_Rect& clip, const std::vector<SDL_Vertex>& vertices);
    bool IsEmpty() const { return m_batches.empty() && !m_isRestored; }
    void Draw(const TexturePages& pages, const PixelBuffer& screen);
    void Clear();  // drops all collected quads

    void SaveScreen(const PixelBuffer& screen, uint64_t key);
    bool RestoreScreen(const PixelBuffer& screen, uint64_t key);  // true: the saved screen replaces all collected quads
    void TrimMemory();                                            // only while no quads are collected

private:
    struct Batch {
        int page = -1;  // index of a texture page; a negative value ~i means m_buffers[i]
        SDL_Rect clip{};
        size_t first = 0, end = 0;  // range in m_vertices
    };
    std::vector<SDL_Vertex> m_vertices;
    std::vector<Batch> m_batches;
    std::vector<OffscreenBuffer> m_buffers;  // copies of the painter's buffers; the first m_bufferCount are in use
    size_t m_bufferCount = 0;
    std::unique_ptr<ThreadPool> m_workers;

    std::vector<uint32_t> m_savedScreen;
    uint64_t m_savedKey = 0;
    bool m_isRestored = false;  // the next frame starts with the saved screen
};
