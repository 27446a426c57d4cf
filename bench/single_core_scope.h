#pragma once
#include <sched.h>

// Objects created in this scope start no worker threads, which would only slow down the parallel battles.
class SingleCoreScope {
public:
    SingleCoreScope() {
        sched_getaffinity(0, sizeof m_allCores, &m_allCores);
        cpu_set_t one;
        CPU_ZERO(&one);
        CPU_SET(sched_getcpu(), &one);
        sched_setaffinity(0, sizeof one, &one);
    }
    ~SingleCoreScope() { sched_setaffinity(0, sizeof m_allCores, &m_allCores); }

private:
    cpu_set_t m_allCores;
};
