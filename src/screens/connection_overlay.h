#pragma once
#include "engine/engine.h"

#include <functional>

// Covers a screen that cannot go on without the server, until he answers again.
class ConnectionOverlay : public Component {
public:
    using Callback = std::function<void(bool isSynced)>;
    Ref<Node> overlay;
    FIELDS(Component, overlay)

    void WaitForServer(Callback callback);  // true at once when he answers; nothing when the screen goes before

protected:
    void OnDisable() override;

private:
    Routine AwaitingServer();
    Callback m_callback;
};

// The button of a panel that needs the server's time.
class ConnectButtonUI : public Component {
public:
    OPERATIONS(Component, OnClickConnectBtn)
    void SetData(std::function<void(bool)> callback) { m_callback = std::move(callback); }
    void OnClickConnectBtn();

private:
    std::function<void(bool)> m_callback;
};
