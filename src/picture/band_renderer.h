#pragma once
#include "offscreen_buffer.h"
#include "texture_pages.h"
#include "thread_pool.h"

// Collects all quads of a frame, then draws the screen in horizontal bands, on all cores. Used without a graphics chip.
// Bands above and below all changes since the last frame keep their pixels.
class BandRenderer {
public:
    void BeginFrame();  // on a black screen; otherwise the quads are added to what the screen shows
    void Add(int page, const SDL_Rect& clip, const std::vector<SDL_Vertex>& vertices);
    void Add(const OffscreenBuffer& buffer, const SDL_Rect& clip, const std::vector<SDL_Vertex>& vertices);
    bool IsEmpty() const { return m_frame.batches.empty() && m_frame.background == SCREEN; }
    void Draw(const TexturePages& pages, const PixelBuffer& screen);
    void Clear();                                           // drops all collected quads
    void ForgetLastFrame() { m_isLastFrameShown = false; }  // after changes of the screen or of a texture page

    void SaveScreen(const PixelBuffer& screen, uint64_t key);
    bool RestoreScreen(const PixelBuffer& screen, uint64_t key);  // true: the saved screen replaces all collected quads
    void TrimMemory();                                            // only while no quads are collected

private:
    enum Background { SCREEN, BLACK, SAVED_SCREEN };
    struct Batch {
        int page = -1;  // index of a texture page; a negative value ~i means m_buffers[i]
        SDL_Rect clip{};
        size_t first = 0, end = 0;  // range in Frame::vertices
        bool operator==(const Batch& other) const {
            return page == other.page && SDL_RectEquals(&clip, &other.clip) && first == other.first && end == other.end;
        }
    };
    struct Frame {
        Background background = SCREEN;
        std::vector<SDL_Vertex> vertices;
        std::vector<Batch> batches;
    };
    struct Rows {
        int from, to;
    };
    Rows ChangedRows(int height) const;

    Frame m_frame, m_lastFrame;
    bool m_isLastFrameShown = false;         // the screen shows m_lastFrame and nothing else
    std::vector<OffscreenBuffer> m_buffers;  // copies of the painter's buffers; the first m_bufferCount are in use
    size_t m_bufferCount = 0;
    std::unique_ptr<ThreadPool> m_workers;

    std::vector<uint32_t> m_savedScreen;
    uint64_t m_savedKey = 0;
};
