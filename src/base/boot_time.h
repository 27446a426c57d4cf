#pragma once
#include <chrono>
#include <ctime>

// The time since the device started, including sleep. Changing the device's clock does not affect it.
inline std::chrono::milliseconds SinceBoot() {
    using namespace std::chrono;
#ifdef CLOCK_BOOTTIME
    timespec time;
    clock_gettime(CLOCK_BOOTTIME, &time);
    return duration_cast<milliseconds>(seconds(time.tv_sec) + nanoseconds(time.tv_nsec));
#else
    return duration_cast<milliseconds>(steady_clock::now().time_since_epoch());
#endif
}
