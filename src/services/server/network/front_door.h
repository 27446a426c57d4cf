#pragma once
#include "lobby.h"

#include <map>
#include <mutex>

// Lets strangers in, so many of each address that some room is left for the others, and answers those who have asked. A
// proxy on this computer speaks for many, and bounds them itself.
class FrontDoor : public httplib::Server {
public:
    FrontDoor();
    void Secure(const std::string& certificate, const std::string& key);  // HTTPS from now on
    int Open(const std::string& host, int port);                          // the port; for 0 a free one is found

private:
    class Guest;
    class Threads;
    bool process_and_close_socket(socket_t socket) override;
    void Serve(std::unique_ptr<Visit> visit);
    void SeeOut();  // all guests

    std::unique_ptr<SSL_CTX, void (*)(SSL_CTX*)> m_certificate{nullptr, SSL_CTX_free};
    std::mutex m_counting;
    std::map<std::string, int> m_guests;  // by home and by town
    std::atomic<bool> m_isClosing = false;
    Lobby m_lobby;
};
