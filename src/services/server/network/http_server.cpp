#include "http_server.h"

#include "client_network.h"

#include <algorithm>
#include <chrono>
#include <iostream>
#include <list>
#include <optional>
#include <utility>  // Boost 1.74 needs it, but does not include it

#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/redirect_error.hpp>
#include <boost/asio/signal_set.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/thread_pool.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/asio/write.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/http/parser.hpp>
#include <boost/beast/http/string_body.hpp>

namespace asio = boost::asio;
namespace http = boost::beast::http;
using asio::use_awaitable;
using asio::ip::tcp;
using boost::system::error_code;
using Clock = std::chrono::steady_clock;
using Parser = http::request_parser<http::string_body>;  // refuses headers above 8 KB
using namespace std::chrono_literals;

static constexpr auto kTimeout = 15s;                         // games give up after this time, too
static constexpr int kMaxPerNetwork = 32, kMaxPerSite = 512;  // a game opens up to four, and several may share a router
static constexpr size_t kMaxConnections = 700;                // leaves some of the usual 1024 files to the database
static constexpr size_t kLongestBody = 1 << 18;               // a packed profile has some ten thousand bytes
static constexpr size_t kThreads = 64;                        // more than cores: requests block on disk writes

static Request ToRequest(http::request<http::string_body> from, const std::string& address) {
    Request request{
        std::string(from.method_string()), std::string(from.target()), {}, {}, std::move(from.body()), address};
    for (const auto& field : from) {
        std::string& name = request.headers.emplace_back(field.name_string(), field.value()).first;
        std::ranges::transform(name, name.begin(), [](unsigned char letter) { return char(std::tolower(letter)); });
    }
    return request;
}

static std::string ToHttpText(Response response, bool isLast) {
    return "HTTP/1.1 " + std::to_string(response.status) + " " +
           std::string(http::obsolete_reason(http::status(response.status))) +
           "\r\nContent-Type: text/plain; charset=utf-8\r\nContent-Length: " + std::to_string(response.body.size()) +
           "\r\nConnection: " + (isLast ? "close" : "keep-alive") + "\r\n\r\n" + response.body;
}

// Proxies and servers disagree where other requests end, so that a second one could hide in the body.
static bool HasClearEnd(const Parser& parser) {
    const http::verb method = parser.get().method();
    return !parser.get().count(http::field::transfer_encoding) &&
           (method == http::verb::post || (method == http::verb::get && parser.content_length().value_or(0) == 0));
}

// One thread sends and receives everything, with a coroutine for each connection, so that slow and silent clients
// occupy no thread. Other threads answer the complete requests.
class HttpServer {
public:
    HttpServer(const HttpOptions& options, const std::function<Response(Request)>& answer);
    int Port() const { return m_acceptor.local_endpoint().port(); }
    void Run();

private:
    struct Connection {
        tcp::socket socket;
        const std::string address, network, site;
        Clock::time_point deadline = Clock::now() + kTimeout;  // for the client's next step
        bool isIdle = true;                                    // no request has begun to arrive
    };
    using Connections = std::list<Connection>;
    using Place = Connections::iterator;

    asio::awaitable<void> Accept();
    void Add(tcp::socket socket, const std::string& address);
    asio::awaitable<void> Serve(Place connection);
    template<class Stream>
    asio::awaitable<void> AnswerRequests(Stream& stream, Place connection);
    void WaitFor(Place connection);
    asio::awaitable<void> CloseLate();
    void Close(Place connection);

    const std::function<Response(Request)> m_answer;
    std::optional<asio::ssl::context> m_certificate;
    asio::io_context m_io{1};
    asio::signal_set m_signals{m_io, SIGINT, SIGTERM};
    tcp::acceptor m_acceptor;
    Connections m_connections;  // the one that has waited longest first
    bool m_isClosing = false;
    asio::thread_pool m_threads{kThreads};
};

HttpServer::HttpServer(const HttpOptions& options, const std::function<Response(Request)>& answer)
    : m_answer(answer), m_acceptor(m_io, *tcp::resolver(m_io).resolve(options.host, options.port).begin()) {
    if (options.certificate.empty()) return;
    m_certificate.emplace(asio::ssl::context::tls_server);
    m_certificate->set_options(asio::ssl::context::no_tlsv1 | asio::ssl::context::no_tlsv1_1);
    m_certificate->use_certificate_chain_file(options.certificate);
    m_certificate->use_private_key_file(options.key, asio::ssl::context::pem);
}

void HttpServer::Run() {
    const auto rethrow = [](const std::exception_ptr& error) {
        if (error) std::rethrow_exception(error);
    };
    asio::co_spawn(m_io, Accept(), rethrow);
    asio::co_spawn(m_io, CloseLate(), rethrow);
    m_signals.async_wait([this](error_code, int) { m_io.stop(); });
    m_io.run();

    // Requests that have begun to arrive are still answered, for five seconds at most.
    m_isClosing = true;
    m_acceptor.close();
    for (Connection& connection : m_connections) {
        error_code isGone;
        if (connection.isIdle) connection.socket.shutdown(tcp::socket::shutdown_receive, isGone);
    }
    m_io.restart();
    m_io.run_for(5s);
    m_threads.stop();
    m_threads.join();
}

asio::awaitable<void> HttpServer::Accept() {
    for (asio::steady_timer pause(m_io); !m_isClosing;) {
        tcp::endpoint client;
        error_code error;
        tcp::socket socket = co_await m_acceptor.async_accept(client, asio::redirect_error(use_awaitable, error));
        if (!error) {
            Add(std::move(socket), client.address().to_string());
            continue;
        }
        pause.expires_after(100ms);  // the system has no memory or files left for another connection
        co_await pause.async_wait(use_awaitable);
    }
}

void HttpServer::Add(tcp::socket socket, const std::string& address) {
    const std::string network = ClientNetwork(address);
    m_connections.push_back({std::move(socket), address, network, SiteNetwork(network)});
    const Place added = std::prev(m_connections.end());
    const auto count = [&](const std::string Connection::*group) {
        const std::string& name = (*added).*group;
        return name.empty() ? 0 : std::ranges::count(m_connections, name, group);
    };
    if (count(&Connection::network) > kMaxPerNetwork || count(&Connection::site) > kMaxPerSite) {
        m_connections.erase(added);
        return;
    }
    asio::co_spawn(m_io, Serve(added), asio::detached);
    if (m_connections.size() > kMaxConnections) Close(m_connections.begin());
}

// Gives the client time for its next step. So the connections stay in the order of their deadlines.
void HttpServer::WaitFor(Place connection) {
    connection->deadline = Clock::now() + kTimeout;
    m_connections.splice(m_connections.end(), m_connections, connection);
}

asio::awaitable<void> HttpServer::CloseLate() {
    for (asio::steady_timer pause(m_io); !m_isClosing;) {
        while (!m_connections.empty() && m_connections.front().deadline < Clock::now()) Close(m_connections.begin());
        pause.expires_after(100ms);
        co_await pause.async_wait(use_awaitable);
    }
}

void HttpServer::Close(Place connection) {
    error_code isGone;
    // Otherwise the system would store unread data for minutes.
    connection->socket.set_option(asio::socket_base::linger(true, 0), isGone);
    connection->socket.close(isGone);
    WaitFor(connection);  // until its coroutine has ended
}

asio::awaitable<void> HttpServer::Serve(Place connection) {
    try {
        tcp::socket& socket = connection->socket;
        socket.set_option(tcp::no_delay(true));
        // By default the system would store megabytes for a client that reads nothing.
        socket.set_option(asio::socket_base::send_buffer_size(1 << 16));
        if (m_certificate) {
            asio::ssl::stream<tcp::socket&> stream(socket, *m_certificate);
            co_await stream.async_handshake(asio::ssl::stream_base::server, use_awaitable);
            co_await AnswerRequests(stream, connection);
            co_await stream.async_shutdown(use_awaitable);
        } else {
            co_await AnswerRequests(socket, connection);
        }
        // The connection counts until the client has read everything and closes it, too.
        socket.shutdown(tcp::socket::shutdown_send);
        char part[1 << 10];
        for (size_t received = 0; received < kLongestBody && !m_isClosing;)  // the client may still be sending a body
            received += co_await socket.async_read_some(asio::buffer(part), use_awaitable);
    } catch (const std::exception&) {  // the client has closed the connection, or the server in Close
    }
    m_connections.erase(connection);
}

template<class Stream>
asio::awaitable<void> HttpServer::AnswerRequests(Stream& stream, Place connection) {
    boost::beast::flat_buffer received;  // may hold the next requests, too
    for (bool isLast = false; !isLast && !m_isClosing;) {
        Parser parser;
        parser.body_limit(kLongestBody);
        error_code error;
        while (!parser.is_done() && !error) {
            const size_t used = parser.put(received.data(), error);  // the header, then the body
            received.consume(used);
            if (error == http::error::need_more) error = {};
            if (parser.is_header_done() && !HasClearEnd(parser)) error = http::error::bad_method;
            if (error || used > 0) continue;
            received.commit(co_await stream.async_read_some(received.prepare(1 << 14), use_awaitable));
            if (std::exchange(connection->isIdle, false)) WaitFor(connection);
        }

        isLast = error || !parser.get().keep_alive();
        Response response{HttpStatus::BAD_REQUEST, ""};
        if (!error) {
            const auto answer = [&]() -> asio::awaitable<Response> {
                co_return m_answer(ToRequest(parser.release(), connection->address));
            };
            response = co_await asio::co_spawn(m_threads, answer, use_awaitable);
        }
        isLast |= m_isClosing;
        const std::string text = ToHttpText(std::move(response), isLast);
        WaitFor(connection);
        co_await asio::async_write(stream, asio::buffer(text), use_awaitable);
        WaitFor(connection);
        connection->isIdle = isLast || received.size() == 0;
    }
}

void ServeHttp(const HttpOptions& options, const std::function<Response(Request)>& answer) {
    HttpServer server(options, answer);
    const bool isLocal = options.host == "0.0.0.0" || options.host == "::" || options.host == "127.0.0.1";
    std::cout << "Listening on " << (options.certificate.empty() ? "http" : "https") << "://"
              << (isLocal ? "localhost" : options.host) << ":" << server.Port() << "/" << std::endl;
    server.Run();
}
