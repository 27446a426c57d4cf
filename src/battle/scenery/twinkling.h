#pragma once
#include "engine/engine.h"

// Makes a map decoration glitter, with slightly random brightness and timing.
class Twinkling : public Component {
public:
    float delayStart = 0;
    float maxAlpha = 1, minAlpha = 0, alphaRange = 0;  // alphaRange: how far each extreme may move inwards
    float holdDuration = 0.5f, holdDurationRange = 0;
    float fadeDuration = 0.5f, fadeDurationRange = 0;
    FIELDS(Component, delayStart, maxAlpha, minAlpha, alphaRange, holdDuration, holdDurationRange, fadeDuration,
           fadeDurationRange)

protected:
    void OnEnable() override { Start(Glittering()); }

private:
    Routine Glittering();
};
