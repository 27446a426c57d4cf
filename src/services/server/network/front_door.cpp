#include "front_door.h"

#include "visit.h"

#include <charconv>
#include <optional>

// A thread stays with a connection until it has been quiet for a while, so there are more of them than processors.
static constexpr int kThreads = 64, kOfOneAddress = 16, kRequests = 1000;
static constexpr std::chrono::milliseconds kQuiet(2000), kLook(100);
// A request takes a moment. Those who hold on to theirs from many addresses may do so only while there is room.
static constexpr int kCrowd = kThreads / 2;
static constexpr std::chrono::seconds kLongestInCrowd(3);

// How many bytes follow the headers; none when they leave it open.
static std::optional<size_t> LengthOfBody(const httplib::Request& request) {
    const size_t count = request.get_header_value_count("Content-Length");
    if (count > 1 || request.has_header("Transfer-Encoding")) return {};
    const std::string text = count ? request.get_header_value("Content-Length") : "0";
    size_t length = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), length);
    return error == std::errc() && end == text.data() + text.size() ? std::optional(length) : std::nullopt;
}

FrontDoor::FrontDoor() {
    constexpr size_t kLongest = 1 << 20;  // a packed profile has some ten thousand bytes
    new_task_queue = [] { return new httplib::ThreadPool(kThreads); };
    set_payload_max_length(kLongest);
    set_tcp_nodelay(true);
    // Bodies that hide how long they are would fill the memory, and so would one answer said two thousand times. Only
    // that of a POST is read.
    set_pre_routing_handler([](const httplib::Request& request, httplib::Response& response) {
        const auto length = LengthOfBody(request);
        if (length && (*length == 0 || request.method == "POST") && !request.has_header("Content-Encoding") &&
            !request.has_header("Range"))
            return HandlerResponse::Unhandled;
        response.status = 400;
        response.set_header("Connection", "close");
        return HandlerResponse::Handled;
    });
}

void FrontDoor::Secure(const std::string& certificate, const std::string& key) {
    m_certificate.reset(SSL_CTX_new(TLS_server_method()));
    SSL_CTX* const context = m_certificate.get();
    if (!context || !SSL_CTX_set_min_proto_version(context, TLS1_2_VERSION) ||
        SSL_CTX_use_certificate_chain_file(context, certificate.c_str()) != 1 ||
        SSL_CTX_use_PrivateKey_file(context, key.c_str(), SSL_FILETYPE_PEM) != 1)
        throw std::runtime_error("The certificate or its key cannot be used");
    SSL_CTX_set_mode(context, SSL_MODE_ENABLE_PARTIAL_WRITE | SSL_MODE_ACCEPT_MOVING_WRITE_BUFFER);
}

int FrontDoor::Open(const std::string& host, int port) {
    if (port == 0) port = bind_to_any_port(host);
    else if (!bind_to_port(host, port)) port = -1;
    if (port < 0) throw std::runtime_error("The port cannot be used");
    ::listen(svr_sock_, SOMAXCONN);  // the library lets five wait: anybody could keep the others out
    return port;
}

class FrontDoor::Guest {
public:
    Guest(FrontDoor& door, std::string address) : m_door(door), m_address(std::move(address)) {
        const std::lock_guard lock(door.m_counting);
        ++door.m_inside;
        isWelcome = ++door.m_guests[m_address] <= kOfOneAddress || m_address == "127.0.0.1" || m_address == "::1";
    }
    ~Guest() {
        const std::lock_guard lock(m_door.m_counting);
        --m_door.m_inside;
        if (--m_door.m_guests[m_address] == 0) m_door.m_guests.erase(m_address);
    }
    Guest(const Guest&) = delete;
    bool isWelcome;

private:
    FrontDoor& m_door;
    const std::string m_address;
};

bool FrontDoor::process_and_close_socket(socket_t socket) {
    Visit visit(socket, m_certificate.get());
    std::string address;
    int port;
    visit.get_remote_ip_and_port(address, port);
    const Guest guest(*this, address);
    if (!guest.isWelcome || !visit.Greet()) return false;
    const auto comes = [&] {
        for (auto quiet = kQuiet; quiet.count() > 0 && svr_sock_ != INVALID_SOCKET; quiet -= kLook)
            if (visit.Await(kLook)) return true;
        return false;
    };
    bool isClosed = false;
    for (int left = kRequests; left > 0 && !isClosed && comes(); left--) {
        visit.BeginRequest(m_inside > kCrowd ? kLongestInCrowd : Visit::kLongest);
        std::optional<size_t> end;
        const auto findEnd = [&](const httplib::Request& request) {
            if ((end = LengthOfBody(request))) *end += visit.CountRead();
        };
        if (!process_request(visit, left == 1, isClosed, findEnd)) return false;
        // The rest of it would pass for the next request, and behind a proxy that is somebody else's.
        if (end != visit.CountRead()) return false;
    }
    return true;
}
