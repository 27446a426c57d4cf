#pragma once
#include <functional>

// Calls `test` with the seeds from 1 to `count`. SEED=N runs that seed alone. SOAK=N runs new random seeds for N
// seconds, each in its own process, so that a crash or a hang ends only one of them.
void RunRandomSeeds(unsigned count, const std::function<void(unsigned seed)>& test);

// The length of the frames that the seed plays with. Players' screens draw 60 or 120 frames a second, and slow phones
// ten. At 120, game time stands still in every other frame.
float FrameSeconds(unsigned seed);

// Whether each seed may take longer than the normal test suite allows.
bool IsLongRun();

// Whether to print every step: TELL=1.
bool IsVerbose();
