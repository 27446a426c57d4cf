// Measures single operations of the engine.
#include "engine/engine.h"

#include <algorithm>
#include <chrono>
#include <cstdio>

struct Unit : Component, IUpdatable {
    int count = 0;
    Ref<Unit> target;
    PooledRef<Unit> pooledTarget;
    Event<float, int> onHit;
    void Hit(float, int n) { count += n; }
    void Tick() { ++count; }
    void UpdateManually() override { ++count; }
    Routine Looping() {
        while (true) {
            co_await NextFrame();
            ++count;
        }
    }
    Routine EndingAtOnce() {
        ++count;
        co_return;
    }
};
struct Other : Component {};

template<class F>
void MeasureTime(const char* what, int times, F run) {
    double best = 1e9;
    for (int round = 0; round < 7; ++round) {
        const auto start = std::chrono::steady_clock::now();
        for (int i = 0; i < times; ++i) {
            run();
            asm volatile("" ::: "memory");
        }
        best = std::min(
            best, std::chrono::duration<double, std::nano>(std::chrono::steady_clock::now() - start).count() / times);
    }
    std::printf("%8.1f ns  %s\n", best, what);
}

int main() {
    World world;
    Node& model = Node::Make("unit", &world.TemplateRoot());
    model.Add<Collider>();
    model.Add<Other>();
    Unit& unit = model.Add<Unit>();
    unit.target = &unit;
    unit.pooledTarget = &unit;
    Unit& live = Instantiate(unit, nullptr);
    live.onHit.Add<&Unit::Hit>(&live);
    const Component* component = &live;

    MeasureTime("Ref and LifeRef read", 1000000, [&] { live.count += live.target->count + live.pooledTarget->count; });
    MeasureTime("event raised, one handler", 1000000, [&] { live.onHit.Raise(1, 2); });
    MeasureTime("Get<T>, third component", 1000000, [&] { live.count += live.GetNode().Get<Unit>() != nullptr; });
    MeasureTime("the same cast by dynamic_cast", 1000000,
                [&] { live.count += dynamic_cast<const Unit*>(component) != nullptr; });
    MeasureTime("routine that ends at once", 100000, [&] { live.Start(live.EndingAtOnce()); });
    MeasureTime("Invoke and its call", 1000, [&] {
        live.Invoke<&Unit::Tick>(0.001f);
        world.calls.Update(0.01f);
    });
    MeasureTime("object off and on again (3 components)", 100000, [&] {
        live.GetNode().SetActive(false);
        live.GetNode().SetActive(true);
    });
    MeasureTime("template copied and destroyed (3 components)", 1000,
                [&] { Instantiate(unit, nullptr).GetNode().Destroy(); });
    for (int i = 0; i < 1000; ++i) live.Start(live.Looping());
    MeasureTime("1,000 routines resumed", 1000, [&] {
        ++world.clock.frame;
        world.routines.Update(false);
    });
    UpdateManager& manager = UpdateManager::Instance();
    for (int i = 0; i < 1000; ++i) manager.Register(Instantiate(unit, nullptr));
    MeasureTime("1,000 modules pumped", 1000, [&] { manager.Update(); });
}
