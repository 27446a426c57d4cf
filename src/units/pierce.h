#pragma once

// What a blow must count for, so that this part (0 to 1) of the target's armor or resistance does not help it.
inline float Pierce(float damage, float defence, float part) {
    return damage > 0 && defence > 0 ? damage * (100 + defence) / (100 + defence * (1 - part)) : damage;
}
