#pragma once
#include "engine/event.h"

// An index that a page remembers while it is closed, such as its tab or the last hero. It returns to 0 when another
// saved game is loaded.
class RememberedIndex : public Engine::Tracked {
public:
    RememberedIndex() { forgetAll.Add<&RememberedIndex::Forget>(this); }
    operator int() const { return m_value; }
    void operator=(int value) { m_value = value; }
    static inline Engine::Event<> forgetAll;  // resets all of them

private:
    void Forget() { m_value = 0; }
    int m_value = 0;
};
