#include "bands.h"

#include <algorithm>

void Bands::Add(int page, const SDL_Rect& clip, const std::vector<SDL_Vertex>& corners) {
    m_batches.push_back({page, clip, m_corners.size(), m_corners.size() + corners.size()});
    m_corners.insert(m_corners.end(), corners.begin(), corners.end());
}

// A group is used again soon: what it holds moves into a picture of its own.
void Bands::Add(const Group& group, const SDL_Rect& clip, const std::vector<SDL_Vertex>& corners) {
    if (m_groupCount == m_groups.size()) m_groups.emplace_back();
    Group& copy = m_groups[m_groupCount];
    const SDL_Rect& area = group.area;
    copy.width = area.w, copy.height = area.h;
    copy.MakeRoom(size_t(area.w) * area.h);
    for (int y = 0; y < area.h; ++y)
        std::copy_n(&group.pixels[size_t(area.y + y) * group.width + area.x], area.w, &copy.pixels[size_t(y) * area.w]);
    Add(~int(m_groupCount++), clip, corners);
}

void Bands::Draw(const Pages& pages, const PixelPage& screen) {
    if (!m_workers) m_workers = std::make_unique<Workers>();
    const int height = m_workers->Threads() > 1 ? 24 : screen.height;
    const auto drawBand = [&](int band) {
        const SDL_Rect lines{0, band * height, screen.width, std::min(height, screen.height - band * height)};
        const float top = float(lines.y), bottom = float(lines.y + lines.h);
        const size_t from = size_t(lines.y) * screen.stride;
        if (m_isRecalled) std::copy_n(&m_remembered[from], size_t(lines.h) * screen.stride, screen.pixels + from);
        for (const Batch& batch : m_batches) {
            SDL_Rect visible;
            if (!SDL_IntersectRect(&batch.clip, &lines, &visible)) continue;
            const PixelPage page = batch.page < 0 ? m_groups[~batch.page].Pixels() : pages.Pixels(batch.page);
            for (size_t i = batch.first; i < batch.end; i += 4) {
                const SDL_Vertex* c = &m_corners[i];
                const auto y = [c](int corner) { return c[corner].position.y; };
                if ((y(0) < top && y(1) < top && y(2) < top && y(3) < top) ||
                    (y(0) > bottom && y(1) > bottom && y(2) > bottom && y(3) > bottom))
                    continue;
                DrawQuad(screen, visible, page, c);
            }
        }
    };
    if (screen.pixels) m_workers->Run((screen.height + height - 1) / height, drawBand);
    Forget();
}

void Bands::Forget() {
    m_corners.clear(), m_batches.clear();
    m_groupCount = 0;
    m_isRecalled = false;
}

void Bands::Remember(const PixelPage& screen, uint64_t key) {
    m_remembered.assign(screen.pixels, screen.pixels + size_t(screen.stride) * screen.height);
    m_rememberedKey = key;
}

bool Bands::Recall(const PixelPage& screen, uint64_t key) {
    if (key != m_rememberedKey || m_remembered.empty() || m_remembered.size() != size_t(screen.stride) * screen.height)
        return false;
    Forget();
    return m_isRecalled = true;
}

void Bands::GiveMemoryBack() {
    for (Group& group : m_groups) group.GiveMemoryBack();
}
