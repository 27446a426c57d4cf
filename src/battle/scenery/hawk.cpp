#include "hawk.h"

#include "base/bezier.h"
#include "base/chance.h"

REGISTER_COMPONENT(Hawk)

void Hawk::OnStart() { Start(Flying()); }

Routine Hawk::Flying() {
    const Vec3 low = GetNode().Position();
    const Vec3 from = low + Vec3(way.x, way.y), to = low + Vec3(-way.x, way.y);
    GetNode().SetPosition(from);
    co_await Seconds(2);
    const float pause = float(Chance::Range(minTime, maxTime));
    while (true) {
        for (float time = 0; time < timeFly; time += World::Get().clock.delta) {
            GetNode().SetPosition(Bezier::GetPoint(from, low - Vec3(0, way.y), to, time / timeFly));
            co_await NextFrame();
        }
        GetNode().SetPosition(from);
        co_await Seconds(pause);
    }
}
