#pragma once
#include "base/online/wire/transport.h"

#include <memory>

class GameServer;

// To the server that the game carries in itself.
class DirectTransport : public Transport {
public:
    explicit DirectTransport(std::shared_ptr<GameServer> server);
};
