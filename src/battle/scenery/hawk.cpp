#include "hawk.h"

#include "base/bezier.h"
#include "base/random.h"

REGISTER_COMPONENT(Hawk)

void Hawk::OnStart() { Start(Flying()); }

Routine Hawk::Flying() {
    const Vec3 low = GetNode().Position();
    const Vec3 from = low + Vec3(flightOffset.x, flightOffset.y), to = low + Vec3(-flightOffset.x, flightOffset.y);
    GetNode().SetPosition(from);
    co_await Seconds(2);
    const float pause = float(Random::Range(minPause, maxPause));
    while (true) {
        for (float time = 0; time < flightTime; time += World::Get().clock.delta) {
            GetNode().SetPosition(Bezier::GetPoint(from, low - Vec3(0, flightOffset.y), to, time / flightTime));
            co_await NextFrame();
        }
        GetNode().SetPosition(from);
        co_await Seconds(pause);
    }
}
