#pragma once
#include "engine/engine.h"

#include <functional>

// Covers a screen that needs the server, until the server is reachable.
class ConnectionOverlay : public Component {
public:
    using Callback = std::function<void(bool isSynced)>;
    Ref<Node> overlay;
    FIELDS(Component, overlay)

    // Calls back when the server is reachable, which may be at once, but not if the screen closes first. `isSynced` is
    // false if the server's time is unknown after a wait.
    void WaitForServer(Callback callback);

protected:
    void OnDisable() override;

private:
    Routine AwaitingServer();
    Callback m_callback;
};

// The button on the overlay. It tries to connect at once, and shows a message if the server does not answer.
class ConnectButtonUI : public Component {
public:
    OPERATIONS(Component, OnClickConnectBtn)
    // For panels that need the server's time: a tap calls back with true as soon as the time is known.
    void SetData(std::function<void(bool)> callback) { m_callback = std::move(callback); }
    void OnClickConnectBtn();

private:
    std::function<void(bool)> m_callback;
};
