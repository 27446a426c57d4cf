#pragma once
#include <httplib.h>

#include <functional>
#include <mutex>
#include <thread>

// A proxy between games and their server that causes faults. Its address stays the same when the server restarts.
class FaultyProxy {
    httplib::Server m_http;

public:
    enum Fault { LOSE_REQUEST, LOSE_REPLY, HALF_REPLY, CAPTIVE_PORTAL, FAIL, LATE, PASS };
    using FaultChooser = std::function<Fault(const httplib::Request& request)>;  // called from several threads

    explicit FaultyProxy(FaultChooser choose);
    ~FaultyProxy();
    void SetServer(const std::string& server);
    const std::string address;
    std::atomic<bool> waitsForServer = false;  // without a server, requests wait for the next one

private:
    void HandleRequest(const httplib::Request& request, httplib::Response& response);
    httplib::Result Forward(const httplib::Request& request);
    httplib::Result SendToServer(const httplib::Request& request);

    const FaultChooser m_chooseFault;
    std::mutex m_mutex;
    std::string m_server;
    std::jthread m_listenThread;
};
