#include "band_renderer.h"

#include <algorithm>
#include <cstring>

void BandRenderer::BeginFrame() {
    Clear();
    m_frame.background = BLACK;
}

void BandRenderer::Add(int page, const SDL_Rect& clip, const std::vector<SDL_Vertex>& vertices) {
    std::vector<SDL_Vertex>& all = m_frame.vertices;
    m_frame.batches.push_back({page, clip, all.size(), all.size() + vertices.size()});
    all.insert(all.end(), vertices.begin(), vertices.end());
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

// Compares the quads with those of the last frame.
BandRenderer::Rows BandRenderer::ChangedRows(int height) const {
    const Frame &now = m_frame, &last = m_lastFrame;
    if (!m_isLastFrameShown || m_bufferCount > 0 || now.background != last.background || now.batches != last.batches)
        return {0, height};
    Rows rows{height, 0};
    for (size_t i = 0; i < now.vertices.size() && (rows.from > 0 || rows.to < height); i += 4) {
        const SDL_Vertex *quad = &now.vertices[i], *lastQuad = &last.vertices[i];
        if (std::memcmp(quad, lastQuad, 4 * sizeof *quad) == 0) continue;
        for (int corner = 0; corner < 4; ++corner)
            for (const float y : {quad[corner].position.y, lastQuad[corner].position.y}) {
                const int row = int(std::min(float(height - 1), std::max(0.0f, y)));
                rows = {std::min(rows.from, row), std::max(rows.to, row + 1)};
            }
    }
    return rows;
}

void BandRenderer::Draw(const TexturePages& pages, const PixelBuffer& screen) {
    const auto drawRows = [&](Rows rows) {
        const SDL_Rect lines{0, rows.from, screen.width, rows.to - rows.from};
        const float top = float(rows.from), bottom = float(rows.to);
        const size_t from = size_t(rows.from) * screen.stride, count = size_t(lines.h) * screen.stride;
        if (m_frame.background == BLACK) std::fill_n(screen.pixels + from, count, 0xff000000);
        if (m_frame.background == SAVED_SCREEN) std::copy_n(&m_savedScreen[from], count, screen.pixels + from);
        for (const Batch& batch : m_frame.batches) {
            SDL_Rect visible;
            if (!SDL_IntersectRect(&batch.clip, &lines, &visible)) continue;
            const PixelBuffer page = batch.page < 0 ? m_buffers[~batch.page].Pixels() : pages.Pixels(batch.page);
            for (size_t i = batch.first; i < batch.end; i += 4) {
                const SDL_Vertex* c = &m_frame.vertices[i];
                const auto y = [c](int corner) { return c[corner].position.y; };
                if ((y(0) < top && y(1) < top && y(2) < top && y(3) < top) ||
                    (y(0) > bottom && y(1) > bottom && y(2) > bottom && y(3) > bottom))
                    continue;
                DrawQuad(screen, visible, page, c);
            }
        }
    };
    if (!m_workers) m_workers = std::make_unique<ThreadPool>();
    if (const Rows changed = ChangedRows(screen.height); screen.pixels && changed.from < changed.to) {
        constexpr int kBandHeight = 24;
        const int first = changed.from / kBandHeight, end = (changed.to + kBandHeight - 1) / kBandHeight;
        const auto rowOf = [&](int band) { return std::min(band * kBandHeight, screen.height); };
        if (m_workers->ThreadCount() == 1) drawRows({rowOf(first), rowOf(end)});
        else m_workers->RunParallel(end - first, [&](int i) { drawRows({rowOf(first + i), rowOf(first + i + 1)}); });
    }
    m_isLastFrameShown = m_frame.background != SCREEN;
    std::swap(m_frame, m_lastFrame);
    Clear();
}

void BandRenderer::Clear() {
    m_frame.vertices.clear();
    m_frame.batches.clear();
    m_frame.background = SCREEN;
    m_bufferCount = 0;
}

void BandRenderer::SaveScreen(const PixelBuffer& screen, uint64_t key) {
    m_savedScreen.assign(screen.pixels, screen.pixels + size_t(screen.stride) * screen.height);
    m_savedKey = key;
    ForgetLastFrame();
}

bool BandRenderer::RestoreScreen(const PixelBuffer& screen, uint64_t key) {
    if (key != m_savedKey || m_savedScreen.empty() || m_savedScreen.size() != size_t(screen.stride) * screen.height)
        return false;
    Clear();
    m_frame.background = SAVED_SCREEN;
    return true;
}

void BandRenderer::TrimMemory() {
    for (OffscreenBuffer& buffer : m_buffers) buffer.TrimMemory();
}
