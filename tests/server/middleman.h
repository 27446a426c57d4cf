#pragma once
#include <httplib.h>

#include <functional>
#include <mutex>
#include <thread>

// Stands between games and their server, at an address that stays when the server goes, and spoils what passes.
class Middleman {
    httplib::Server m_http;

public:
    enum Trick { LOSE_REQUEST, LOSE_REPLY, HALF_REPLY, HOTEL_PAGE, FAIL, LATE, PASS };
    using Choose = std::function<Trick(const httplib::Request& request)>;  // several threads ask at once

    explicit Middleman(Choose choose);
    ~Middleman();
    void LeadTo(const std::string& server);
    const std::string address;
    std::atomic<bool> isPatient = false;  // when the server is gone, he waits for the next one

private:
    void Answer(const httplib::Request& request, httplib::Response& response);
    httplib::Result Forward(const httplib::Request& request);
    httplib::Result Ask(const httplib::Request& request);

    const Choose m_choose;
    std::mutex m_mutex;
    std::string m_server;
    std::jthread m_listens;
};
