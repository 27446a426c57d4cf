#pragma once

// While such an object exists, new pictures go to texture pages of its kind. Pictures that are freed together share
// pages, so that whole pages become empty.
class PageKindScope {
public:
    enum Kind { SCREENS, SCENE, POSES, COUNT };
    explicit PageKindScope(Kind kind) : m_previous(s_current) { s_current = kind; }
    ~PageKindScope() { s_current = m_previous; }
    PageKindScope(const PageKindScope&) = delete;
    static Kind Current() { return s_current; }
    static inline bool hasFreedMany = false;  // tells the painter to remove empty pages in the next frame

private:
    const Kind m_previous;
    static inline Kind s_current = SCREENS;
};
