#include "front_door.h"

#include "home.h"

static constexpr int kThreads = 64;       // some wait for the disk
static constexpr int kOfOneAddress = 32;  // a game has up to four, and is not alone behind its router
static constexpr int kOfOneTown = 512;

// The library hands each connection over as soon as it is there. That lets it in; threads are for those who have asked.
class FrontDoor::Threads : public httplib::TaskQueue {
public:
    explicit Threads(FrontDoor& door) : m_door(door) {
        m_door.m_lobby.Open();
        const auto serve = [&door] {
            while (!door.m_lobby.IsClosed())
                if (auto visit = door.m_lobby.Next()) door.Serve(std::move(visit));
        };
        for (int i = 0; i < kThreads; i++) m_threads.emplace_back(serve);
    }
    void enqueue(std::function<void()> letIn) override { letIn(); }
    void shutdown() override {
        const bool isForGood = m_door.svr_sock_ == INVALID_SOCKET;  // somebody has asked for it
        if (isForGood) m_door.SeeOut();
        m_door.m_lobby.Close(), m_threads.clear();
    }

private:
    FrontDoor& m_door;
    std::vector<std::jthread> m_threads;
};

FrontDoor::FrontDoor() {
    new_task_queue = [this] { return new Threads(*this); };
    set_tcp_nodelay(true);
    // As the library opens a port, a second server could have it, too, and half of what players save.
    set_socket_options([](socket_t socket) {
        constexpr int kYes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &kYes, sizeof kYes);
    });
}

void FrontDoor::Secure(const std::string& certificate, const std::string& key) {
    m_certificate.reset(SSL_CTX_new(TLS_server_method()));
    SSL_CTX* const context = m_certificate.get();
    if (!context || !SSL_CTX_set_min_proto_version(context, TLS1_2_VERSION) ||
        SSL_CTX_use_certificate_chain_file(context, certificate.c_str()) != 1 ||
        SSL_CTX_use_PrivateKey_file(context, key.c_str(), SSL_FILETYPE_PEM) != 1)
        throw std::runtime_error("The certificate or its key cannot be used");
    SSL_CTX_set_mode(context,
                     SSL_MODE_ENABLE_PARTIAL_WRITE | SSL_MODE_ACCEPT_MOVING_WRITE_BUFFER | SSL_MODE_RELEASE_BUFFERS);
}

int FrontDoor::Open(const std::string& host, int port) {
    if (port == 0) port = bind_to_any_port(host);
    else if (!bind_to_port(host, port)) port = -1;
    if (port < 0) throw std::runtime_error("The port cannot be used");
    ::listen(svr_sock_, SOMAXCONN);  // the library lets five wait: anybody could keep the others out
    return port;
}

class FrontDoor::Guest final : public Visit {
public:
    Guest(FrontDoor& door, socket_t socket) : Visit(socket, door.m_certificate.get()), m_door(door) {
        int port;
        std::string address;
        get_remote_ip_and_port(address, port);
        m_home = HomeOf(address), m_town = TownOf(m_home);
        const std::lock_guard lock(door.m_counting);
        const bool isRoom = ++door.m_guests[m_home] <= kOfOneAddress || m_home.empty();
        const bool isRoomInTown = ++door.m_guests[m_town] <= kOfOneTown || m_town.empty();
        // Who has gone already has no address, and would pass for this computer.
        isWelcome = isRoom && isRoomInTown && !address.empty();
    }
    ~Guest() override {
        const std::lock_guard lock(m_door.m_counting);
        for (const std::string& network : {m_home, m_town})
            if (--m_door.m_guests[network] == 0) m_door.m_guests.erase(network);
    }
    bool isWelcome;

private:
    FrontDoor& m_door;
    std::string m_home, m_town;
};

bool FrontDoor::process_and_close_socket(socket_t socket) {
    auto guest = std::make_unique<Guest>(*this, socket);
    if (guest->isWelcome) m_lobby.Enter(std::move(guest));
    return true;
}

// What they have begun to ask is answered, and they may take it with them. Some never would: nobody waits for ever.
void FrontDoor::SeeOut() {
    const auto end = Visit::Clock::now() + std::chrono::seconds(5);
    const auto isAnybodyHere = [this] {
        const std::lock_guard lock(m_counting);
        return !m_guests.empty();
    };
    m_isClosing = true;
    while (isAnybodyHere() && Visit::Clock::now() < end) {
        m_lobby.DismissTheIdle();
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
}

void FrontDoor::Serve(std::unique_ptr<Visit> visit) {
    visit->Proceed();
    if (visit->IsAsking()) {
        bool isLast = false, isUnderstood = false;
        process_request(*visit, m_isClosing, isLast, [&](httplib::Request& request) {
            isUnderstood = true;
            request.headers.erase("Accept-Encoding");  // to pack an answer takes the library up to a second
        });
        visit->EndRequest(isLast || !isUnderstood);
        visit->Proceed();
    }
    if (!visit->IsDone(Visit::Clock::now())) m_lobby.Enter(std::move(visit));
}
