#include "direct_transport.h"

#include "services/server/game_server.h"

DirectTransport::DirectTransport(std::shared_ptr<GameServer> server)
    : Transport(1, [server](const Request& request, const std::stop_token&) { return server->Handle(request); }) {}
