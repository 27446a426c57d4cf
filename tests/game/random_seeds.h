#pragma once
#include <functional>

// Calls `walk` with the seeds from 1 to `few`. SEED=N repeats that one alone. SOAK=N is for long: for N seconds with
// ever new seeds, each in a process of its own, so that a crash or a hang costs only that one.
void RunRandomSeeds(unsigned few, const std::function<void(unsigned seed)>& walk);

// Whether each walk may be longer than the suite has time for.
bool IsLongRun();

// Whether somebody wants to read all that is done on the way: TELL=1.
bool IsVerbose();
