#pragma once

// While it lives, new pictures come onto pages of this kind. A battle's go all at once, and then their pages, too.
class PageKindScope {
public:
    enum Kind { SCREENS, SCENE, POSES, COUNT };
    explicit PageKindScope(Kind kind) : m_previous(s_current) { s_current = kind; }
    ~PageKindScope() { s_current = m_previous; }
    PageKindScope(const PageKindScope&) = delete;
    static Kind Current() { return s_current; }
    static inline bool hasFreedMany = false;  // much has gone: the painter need not wait to give empty pages back

private:
    const Kind m_previous;
    static inline Kind s_current = SCREENS;
};
