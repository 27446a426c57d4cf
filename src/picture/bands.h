#pragma once
#include "group.h"
#include "pages.h"
#include "workers.h"

// Without a graphics chip all corners wait until the whole screen is drawn: in bands, on all cores.
class Bands {
public:
    void Add(int page, const SDL_Rect& clip, const std::vector<SDL_Vertex>& corners);
    void Add(const Group& group, const SDL_Rect& clip, const std::vector<SDL_Vertex>& corners);
    bool IsEmpty() const { return m_batches.empty() && !m_isRecalled; }
    void Draw(const Pages& pages, const PixelPage& screen);
    void Forget();  // all that waits

    void Remember(const PixelPage& screen, uint64_t key);
    bool Recall(const PixelPage& screen, uint64_t key);  // what waits is forgotten: the picture covers it
    void GiveMemoryBack();                               // while nothing waits

private:
    struct Batch {
        int page = -1;  // or, when negative, the kept group ~page
        SDL_Rect clip{};
        size_t first = 0, end = 0;  // in m_corners
    };
    std::vector<SDL_Vertex> m_corners;
    std::vector<Batch> m_batches;
    std::vector<Group> m_groups;  // closed ones that batches refer to
    size_t m_groupCount = 0;
    std::unique_ptr<Workers> m_workers;

    std::vector<uint32_t> m_remembered;  // a screen
    uint64_t m_rememberedKey = 0;
    bool m_isRecalled = false;  // the next one begins with it
};
