#pragma once
#include "engine/event.h"

// What a page remembers from one visit to the next: its tab, or the hero that was seen last. Whoever goes on with
// another game begins at the first.
class RememberedIndex : public Engine::Tracked {
public:
    RememberedIndex() { forgetAll.Add<&RememberedIndex::Forget>(this); }
    operator int() const { return m_value; }
    void operator=(int value) { m_value = value; }
    static inline Engine::Event<> forgetAll;  // all of it

private:
    void Forget() { m_value = 0; }
    int m_value = 0;
};
