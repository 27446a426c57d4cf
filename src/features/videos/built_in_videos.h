#pragma once
#include "base/ad_service.h"
#include "engine/engine.h"

// This edition sells nobody's advertising: its videos are small films of the game's own.
class BuiltInVideos : public Component {
protected:
    void OnCreate() override;
};
