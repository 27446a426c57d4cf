#pragma once
#include "engine/ref.h"

#include <memory>

// Base class of services with one instance: class GameClock : public Singleton<GameClock>. The first call of Instance
// creates it. Tracked lets services handle events. Main thread only.
template<class T>
class Singleton : public Engine::Tracked {
public:
    static T& Instance() {
        if (!s_instance) s_instance = std::make_unique<T>();
        return *s_instance;
    }
    static void Reset() { s_instance.reset(); }  // the next Instance() creates a new one

private:
    static inline std::unique_ptr<T> s_instance;
};
