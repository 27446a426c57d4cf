#pragma once
#include "base/ad_service.h"
#include "engine/engine.h"

// Provides the game's own videos, instead of those of an advertising network.
class BuiltInVideos : public Component {
protected:
    void OnCreate() override;
};
