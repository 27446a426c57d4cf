#pragma once
#include "engine/ref.h"

#include <memory>

// Base of services that exist once: class GameClock : public Singleton<GameClock>. Made when first asked for; they
// may listen to events. Main thread only.
template<class T>
class Singleton : public Engine::Tracked {
public:
    static T& Instance() {
        if (!s_instance) s_instance = std::make_unique<T>();
        return *s_instance;
    }
    static void Reset() { s_instance.reset(); }  // the next one starts anew

private:
    static inline std::unique_ptr<T> s_instance;
};
