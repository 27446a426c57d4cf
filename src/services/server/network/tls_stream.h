#pragma once
#include <algorithm>
#include <memory>
#include <new>
#include <utility>

#include <openssl/err.h>
#include <openssl/ssl.h>
#include <boost/asio/compose.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/post.hpp>

// The server's side of a TLS connection, for one operation at a time. OpenSSL reads from the socket by itself, and
// frees its buffers while the client is silent. asio::ssl::stream would keep 70 KB for each connection.
class TlsStream {
public:
    using executor_type = boost::asio::ip::tcp::socket::executor_type;

    TlsStream(boost::asio::ip::tcp::socket& socket, SSL_CTX* certificate)
        : m_socket(socket), m_tls(SSL_new(certificate), SSL_free) {
        if (!m_tls || SSL_set_fd(m_tls.get(), socket.native_handle()) != 1) throw std::bad_alloc();
        SSL_set_mode(m_tls.get(),
                     SSL_MODE_RELEASE_BUFFERS | SSL_MODE_ENABLE_PARTIAL_WRITE | SSL_MODE_ACCEPT_MOVING_WRITE_BUFFER);
        // Otherwise one call would read on while a client keeps changing its key, and the thread's other clients wait.
        SSL_clear_mode(m_tls.get(), SSL_MODE_AUTO_RETRY);
        socket.non_blocking(true);
    }
    executor_type get_executor() { return m_socket.get_executor(); }

    template<class Token>
    auto async_handshake(Token&& token) {
        return Run(SSL_accept, std::forward<Token>(token));
    }
    template<class Buffers, class Token>
    auto async_read_some(const Buffers& buffers, Token&& token) {
        return Run([to = First<boost::asio::mutable_buffer>(buffers)](
                       SSL* tls) { return SSL_read(tls, to.data(), Length(to)); },
                   std::forward<Token>(token));
    }
    template<class Buffers, class Token>
    auto async_write_some(const Buffers& buffers, Token&& token) {
        return Run([from = First<boost::asio::const_buffer>(buffers)](
                       SSL* tls) { return SSL_write(tls, from.data(), Length(from)); },
                   std::forward<Token>(token));
    }
    // Tells the client that the last response was complete.
    template<class Token>
    auto async_shutdown(Token&& token) {
        return Run([](SSL* tls) { return SSL_shutdown(tls) < 0 ? -1 : 1; }, std::forward<Token>(token));
    }

private:
    template<class Buffer, class Buffers>
    static Buffer First(const Buffers& buffers) {
        for (auto next = boost::asio::buffer_sequence_begin(buffers); next != boost::asio::buffer_sequence_end(buffers);
             ++next)
            if (const Buffer buffer(*next); buffer.size() > 0) return buffer;
        return {};
    }
    template<class Buffer>
    static int Length(const Buffer& buffer) {
        return int(std::min<size_t>(buffer.size(), 1 << 14));  // the longest piece that TLS sends at once
    }

    // Repeats `step` whenever the socket is ready, until it returns a positive number, which is the operation's result.
    template<class Step, class Token>
    auto Run(Step step, Token&& token) {
        using boost::asio::ip::tcp;
        auto advance = [this, step, hasBegun = false](auto& self, boost::system::error_code error = {}) mutable {
            // The caller must not be continued before it waits.
            if (!std::exchange(hasBegun, true)) return boost::asio::post(std::move(self));
            int result = 0;
            if (!error) {
                ERR_clear_error();
                result = step(m_tls.get());
                switch (result > 0 ? SSL_ERROR_NONE : SSL_get_error(m_tls.get(), result)) {
                    case SSL_ERROR_NONE:
                        break;
                    case SSL_ERROR_WANT_READ:
                        return m_socket.async_wait(tcp::socket::wait_read, std::move(self));
                    case SSL_ERROR_WANT_WRITE:
                        return m_socket.async_wait(tcp::socket::wait_write, std::move(self));
                    default:
                        error = boost::asio::error::eof;
                }
            }
            self.complete(error, size_t(std::max(result, 0)));
        };
        return boost::asio::async_compose<Token, void(boost::system::error_code, size_t)>(std::move(advance), token,
                                                                                          m_socket);
    }

    boost::asio::ip::tcp::socket& m_socket;
    const std::unique_ptr<SSL, void (*)(SSL*)> m_tls;
};
