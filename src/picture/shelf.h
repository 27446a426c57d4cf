#pragma once

// While it lives, new pictures come onto pages of this kind. A battle's go all at once, and then their pages, too.
class Shelf {
public:
    enum Kind { SCREENS, SCENE, POSES, COUNT };
    explicit Shelf(Kind kind) : m_before(s_now) { s_now = kind; }
    ~Shelf() { s_now = m_before; }
    Shelf(const Shelf&) = delete;
    static Kind Now() { return s_now; }
    static inline bool isCleared = false;  // much has gone: the painter need not wait to give empty pages back

private:
    const Kind m_before;
    static inline Kind s_now = SCREENS;
};
