#include "band_renderer.h"

#include <algorithm>

void BandRenderer::Add(int page, const SDL_Rect& clip, const std::vector<SDL_Vertex>& vertices) {
    m_batches.push_back({page, clip, m_vertices.size(), m_vertices.size() + vertices.size()});
    m_vertices.insert(m_vertices.end(), vertices.begin(), vertices.end());
}

// Copies the group's pixels, since the painter reuses its buffer before the bands are drawn.
void BandRenderer::Add(const OffscreenBuffer& buffer, const SDL_Rect& clip, const std::vector<SDL_Vertex>& vertices) {
    if (m_bufferCount == m_buffers.size()) m_buffers.emplace_back();
    OffscreenBuffer& copy = m_buffers[m_bufferCount];
    const SDL_Rect& area = buffer.usedArea;
    copy.width = area.w, copy.height = area.h;
    copy.Reserve(size_t(area.w) * area.h);
    for (int y = 0; y < area.h; ++y)
        std::copy_n(&buffer.pixels[size_t(area.y + y) * buffer.width + area.x], area.w,
                    &copy.pixels[size_t(y) * area.w]);
    Add(~int(m_bufferCount++), clip, vertices);
}

void BandRenderer::Draw(const TexturePages& pages, const PixelBuffer& screen) {
    if (!m_workers) m_workers = std::make_unique<ThreadPool>();
    const int bandHeight = m_workers->ThreadCount() > 1 ? 24 : screen.height;
    const auto drawBand = [&](int band) {
        const SDL_Rect lines{0, band * bandHeight, screen.width,
                             std::min(bandHeight, screen.height - band * bandHeight)};
        const float top = float(lines.y), bottom = float(lines.y + lines.h);
        const size_t from = size_t(lines.y) * screen.stride;
        if (m_isRestored) std::copy_n(&m_savedScreen[from], size_t(lines.h) * screen.stride, screen.pixels + from);
        for (const Batch& batch : m_batches) {
            SDL_Rect visible;
            if (!SDL_IntersectRect(&batch.clip, &lines, &visible)) continue;
            const PixelBuffer page = batch.page < 0 ? m_buffers[~batch.page].Pixels() : pages.Pixels(batch.page);
            for (size_t i = batch.first; i < batch.end; i += 4) {
                const SDL_Vertex* c = &m_vertices[i];
                const auto y = [c](int corner) { return c[corner].position.y; };
                if ((y(0) < top && y(1) < top && y(2) < top && y(3) < top) ||
                    (y(0) > bottom && y(1) > bottom && y(2) > bottom && y(3) > bottom))
                    continue;
                DrawQuad(screen, visible, page, c);
            }
        }
    };
    if (screen.pixels) m_workers->RunParallel((screen.height + bandHeight - 1) / bandHeight, drawBand);
    Clear();
}

void BandRenderer::Clear() {
    m_vertices.clear();
    m_batches.clear();
    m_bufferCount = 0;
    m_isRestored = false;
}

void BandRenderer::SaveScreen(const PixelBuffer& screen, uint64_t key) {
    m_savedScreen.assign(screen.pixels, screen.pixels + size_t(screen.stride) * screen.height);
    m_savedKey = key;
}

bool BandRenderer::RestoreScreen(const PixelBuffer& screen, uint64_t key) {
    if (key != m_savedKey || m_savedScreen.empty() || m_savedScreen.size() != size_t(screen.stride) * screen.height)
        return false;
    Clear();
    return m_isRestored = true;
}

void BandRenderer::TrimMemory() {
    for (OffscreenBuffer& buffer : m_buffers) buffer.TrimMemory();
}
