#pragma once
#include <httplib.h>

#include <functional>
#include <mutex>
#include <thread>

// Stands between games and their server, at an address that stays when the server goes, and spoils what passes.
class FaultyProxy {
    httplib::Server m_http;

public:
    enum Fault { LOSE_REQUEST, LOSE_REPLY, HALF_REPLY, CAPTIVE_PORTAL, FAIL, LATE, PASS };
    using FaultChooser = std::function<Fault(const httplib::Request& request)>;  // several threads ask at once

    explicit FaultyProxy(FaultChooser choose);
    ~FaultyProxy();
    void SetServer(const std::string& server);
    const std::string address;
    std::atomic<bool> waitsForServer = false;  // when the server is gone, he waits for the next one

private:
    void HandleRequest(const httplib::Request& request, httplib::Response& response);
    httplib::Result Forward(const httplib::Request& request);
    httplib::Result SendToServer(const httplib::Request& request);

    const FaultChooser m_chooseFault;
    std::mutex m_mutex;
    std::string m_server;
    std::jthread m_listenThread;
};
