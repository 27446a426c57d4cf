#pragma once
#include "engine/engine.h"

#include <functional>

// Covers a screen that needs the server, until the server is reachable.
class ConnectionOverlay : public Component {
public:
    using Callback = std::function<void(bool isSynced)>;
    Ref<Node> overlay;
    FIELDS(Component, overlay)

    void WaitForServer(Callback callback);  // calls back at once if online, and never if the screen closes first

protected:
    void OnDisable() override;

private:
    Routine AwaitingServer();
    Callback m_callback;
};

// The button on the overlay. It asks the server at once and says if there is no answer.
class ConnectButtonUI : public Component {
public:
    OPERATIONS(Component, OnClickConnectBtn)
    void OnClickConnectBtn();
};
