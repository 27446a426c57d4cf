#pragma once
#include "engine/engine.h"

// Delayed calls for code that asks on behalf of another component; a component itself uses its own Invoke.
class InvokeProxy {
public:
    static DelayedCalls& Iinvoke() { return World::Get().calls; }
};
