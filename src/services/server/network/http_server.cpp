#include "http_server.h"

#include "base/online/wire/http_status.h"
#include "connection_table.h"
#include "tls_certificate.h"
#include "tls_stream.h"

#include <algorithm>
#include <chrono>
#include <iostream>
#include <list>
#include <optional>
#include <thread>
#include <utility>  // Boost 1.74 needs it, but does not include it

#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/ip/udp.hpp>
#include <boost/asio/redirect_error.hpp>
#include <boost/asio/signal_set.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/thread_pool.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/asio/write.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/http/parser.hpp>
#include <boost/beast/http/read.hpp>
#include <boost/beast/http/string_body.hpp>

namespace asio = boost::asio;
namespace http = boost::beast::http;
using asio::use_awaitable;
using asio::ip::tcp;
using boost::system::error_code;
using Parser = http::request_parser<http::string_body>;  // refuses headers above 8 KB
using namespace std::chrono_literals;

static constexpr size_t kLongestBody = 1 << 18;  // a packed profile has some ten thousand bytes
static constexpr size_t kMaxThreads = 64;        // more than cores: requests block on disk writes
static constexpr size_t kFilesPerThread = 16;    // a thread and its database connection open five, and clients others

static Request ToRequest(http::request<http::string_body> from, const std::string& address) {
    const http::verb method = from.method() == http::verb::head ? http::verb::get : from.method();
    Request request{
        std::string(to_string(method)), std::string(from.target()), {}, {}, std::move(from.body()), address};
    for (const auto& field : from) {
        std::string& name = request.headers.emplace_back(field.name_string(), field.value()).first;
        std::ranges::transform(name, name.begin(), [](unsigned char letter) { return char(std::tolower(letter)); });
    }
    return request;
}

static std::string ToHttpText(const Response& response, bool isLast, bool hasBody) {
    return "HTTP/1.1 " + std::to_string(response.status) + " " +
           std::string(http::obsolete_reason(http::status(response.status))) + "\r\n" +
           (response.headers.empty() ? "Content-Type: text/plain; charset=utf-8\r\nCache-Control: no-store\r\n"
                                     : response.headers) +
           "Content-Length: " + std::to_string(response.body.size()) +
           "\r\nConnection: " + (isLast ? "close" : "keep-alive") + "\r\n\r\n" +
           (hasBody && response.status != HttpStatus::NOT_MODIFIED ? response.body : "");
}

// Proxies and servers disagree where other requests end, so that a second one could hide in the body.
static bool HasClearEnd(const Parser& parser) {
    const http::verb method = parser.get().method();
    const bool isRead = method == http::verb::get || method == http::verb::head;
    return !parser.get().count(http::field::transfer_encoding) &&
           (method == http::verb::post || (isRead && parser.content_length().value_or(0) == 0));
}

// Whether the request itself is wrong, rather than cut off by the end of the connection.
static bool IsMalformed(error_code error) {
    return error.category() == http::make_error_code(http::error::bad_method).category() &&
           error != http::error::end_of_stream && error != http::error::partial_message;
}

// Each connection has a coroutine, so that slow and silent clients occupy no thread. The main thread deals out new ones
// to many others. A connection stays in its thread, which answers its requests, too: handing them over would cost more
// time than most answers take.
class HttpServer {
public:
    HttpServer(const HttpOptions& options, const std::function<Response(Request)>& answer);
    ~HttpServer();
    int Port() const { return m_acceptor.local_endpoint().port(); }
    void Run();

private:
    using Connection = ConnectionTable::Place;
    asio::awaitable<void> Accept();
    asio::awaitable<void> CloseLate();
    asio::awaitable<void> Serve(Connection connection);
    template<class Stream>
    asio::awaitable<void> AnswerRequests(Stream& stream, Connection connection);

    const std::function<Response(Request)> m_answer;
    std::optional<asio::ssl::context> m_certificate;
    asio::thread_pool m_handshakes;          // these take long, and must not hold up other clients
    std::list<asio::thread_pool> m_threads;  // each with a single thread
    asio::io_context m_io{1};                // of the main thread, which accepts connections
    asio::signal_set m_signals{m_io, SIGINT, SIGTERM};
    tcp::acceptor m_acceptor;
    ConnectionTable m_connections;
};

HttpServer::HttpServer(const HttpOptions& options, const std::function<Response(Request)>& answer)
    : m_answer(answer),
      m_acceptor(m_io, *tcp::resolver(m_io).resolve(options.host, options.port).begin()),
      m_connections(options.maxFiles / 2) {
    for (size_t i = 0; i < std::min(kMaxThreads, options.maxFiles / kFilesPerThread); i++)
        tcp::socket(m_threads.emplace_back(1));  // opens the files that a thread needs
    if (!options.certificate.empty()) m_certificate = LoadCertificate(options.certificate, options.key);
}

HttpServer::~HttpServer() {
    m_connections.AbortAll();  // so that their coroutines end
    for (asio::thread_pool& thread : m_threads) thread.join();
}

void HttpServer::Run() {
    const auto rethrow = [](const std::exception_ptr& error) {
        if (error) std::rethrow_exception(error);
    };
    m_signals.async_wait([this](error_code, int) { m_io.stop(); });
    asio::co_spawn(m_io, Accept(), rethrow);
    asio::co_spawn(m_io, CloseLate(), rethrow);
    m_io.run();

    // Requests that have begun to arrive are still answered, for five seconds at most.
    m_acceptor.close();
    m_connections.CloseIdle();
    for (const auto end = std::chrono::steady_clock::now() + 5s;
         !m_connections.IsEmpty() && std::chrono::steady_clock::now() < end;) {
        m_connections.CloseLate();
        std::this_thread::sleep_for(10ms);
    }
}

asio::awaitable<void> HttpServer::Accept() {
    for (asio::steady_timer pause(m_io);;) {
        while (m_connections.IsFull()) {
            pause.expires_after(1ms);
            co_await pause.async_wait(use_awaitable);
        }
        const asio::any_io_executor thread = m_threads.front().get_executor();
        tcp::endpoint client;
        error_code error;
        tcp::socket socket =
            co_await m_acceptor.async_accept(thread, client, asio::redirect_error(use_awaitable, error));
        if (!error) {
            if (Connection added; m_connections.Add(std::move(socket), client.address().to_string(), added))
                asio::co_spawn(thread, Serve(added), asio::detached);
            m_threads.splice(m_threads.end(), m_threads, m_threads.begin());  // the next one has another thread
            continue;
        }
        pause.expires_after(100ms);  // the system has no memory or files left for another connection
        co_await pause.async_wait(use_awaitable);
    }
}

asio::awaitable<void> HttpServer::CloseLate() {
    for (asio::steady_timer pause(m_io);;) {
        pause.expires_after(100ms);
        co_await pause.async_wait(use_awaitable);
        m_connections.CloseLate();
    }
}

asio::awaitable<void> HttpServer::Serve(Connection connection) {
    try {
        tcp::socket& socket = connection->socket;
        socket.set_option(tcp::no_delay(true));
        // By default the system would store megabytes for a client that reads nothing.
        socket.set_option(asio::socket_base::send_buffer_size(1 << 16));
        if (m_certificate) {
            TlsStream stream(socket, m_certificate->native_handle());
            const auto handshake = [&stream]() -> asio::awaitable<void> {
                co_await stream.async_handshake(use_awaitable);
            };
            co_await asio::co_spawn(m_handshakes, handshake, use_awaitable);
            co_await AnswerRequests(stream, connection);
            co_await stream.async_shutdown(use_awaitable);
        } else {
            co_await AnswerRequests(socket, connection);
        }
        // The connection counts until the client has read everything and closes it, too.
        socket.shutdown(tcp::socket::shutdown_send);
        char part[1 << 10];
        for (size_t received = 0; received < kLongestBody;)  // the client may still be sending a body
            received += co_await socket.async_read_some(asio::buffer(part), use_awaitable);
    } catch (const std::exception&) {  // the client or the table has closed the connection
    }
    m_connections.End(connection);
}

template<class Stream>
asio::awaitable<void> HttpServer::AnswerRequests(Stream& stream, Connection connection) {
    boost::beast::flat_buffer received;  // may hold the next requests, too
    for (bool isLast = false; !isLast;) {
        if (received.size() == 0) {
            received.commit(co_await stream.async_read_some(received.prepare(1 << 10), use_awaitable));
            m_connections.SetBusy(connection, 0);
        }
        Parser parser;
        parser.body_limit(kLongestBody);
        error_code error;
        co_await http::async_read_header(stream, received, parser, asio::redirect_error(use_awaitable, error));
        if (!error && !HasClearEnd(parser)) error = http::error::bad_method;
        if (!error && !parser.is_done()) {
            const size_t size = size_t(parser.content_length().value_or(0));
            m_connections.SetBytes(connection, size);
            received.reserve(std::min<size_t>(size, 1 << 14));
            co_await http::async_read(stream, received, parser, asio::redirect_error(use_awaitable, error));
        }
        // The server may have closed an idle connection just as this request came. The client repeats it then, but only
        // without a response.
        if (error && !IsMalformed(error)) co_return;

        Response response{HttpStatus::BAD_REQUEST, ""};
        isLast = error || !parser.get().keep_alive();
        const bool hasBody = parser.get().method() != http::verb::head;
        if (!error) response = m_answer(ToRequest(parser.release(), connection->address));
        isLast |= m_connections.IsClosing();
        const std::string text = ToHttpText(response, isLast, hasBody);
        m_connections.SetBusy(connection, text.size());
        co_await asio::async_write(stream, asio::buffer(text), use_awaitable);
        received.shrink_to_fit();
        if (isLast || received.size() == 0) m_connections.SetIdle(connection);
        else m_connections.SetBusy(connection, 0);
    }
}

// Returns the address at which other computers find this one, or "localhost" without a network. Connecting a UDP socket
// sends nothing: the system only chooses the address from which it would.
static std::string FindOwnAddress() {
    try {
        asio::io_context context;
        asio::ip::udp::socket socket(context);
        socket.connect({asio::ip::make_address("203.0.113.1"), 9});  // any address outside the local network
        return socket.local_endpoint().address().to_string();
    } catch (const std::exception&) {
        return "localhost";
    }
}

static std::string HostInUrl(const std::string& host) {
    if (host == "127.0.0.1") return "localhost";
    if (host == "0.0.0.0" || host == "::") return FindOwnAddress();
    return host.find(':') == host.npos ? host : "[" + host + "]";
}

void ServeHttp(const HttpOptions& options, const std::function<Response(Request)>& answer) {
    HttpServer server(options, answer);
    std::cout << "Listening on " << (options.certificate.empty() ? "http" : "https") << "://" << HostInUrl(options.host)
              << ":" << server.Port() << "/" << std::endl;
    server.Run();
}
