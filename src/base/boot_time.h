#pragma once
#include <chrono>
#include <ctime>

// Since the device was started. It goes on while the device sleeps, and cannot be set.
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
