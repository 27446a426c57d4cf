#pragma once
#include "base/online/wire/transport.h"

#include <memory>

class GameServer;

// Passes requests to the server embedded in the game, without a network.
class DirectTransport : public Transport {
public:
    explicit DirectTransport(std::shared_ptr<GameServer> server);
};
