#pragma once
#include <chrono>
#include <list>
#include <map>
#include <mutex>
#include <string>

#include <boost/asio/ip/tcp.hpp>

// The open connections of all clients. Closes those that take too long, and beyond its limits also the one that has
// been inactive for the longest time, or the one with the most data. Any thread may call it.
class ConnectionTable {
public:
    struct Connection {
        boost::asio::ip::tcp::socket socket;
        const std::string address, network, site;
        // The rest belongs to the table.
        std::chrono::steady_clock::time_point deadline;
        bool isIdle = true, isAborted = false, hasEnded = false;
        size_t bytes = 0;
    };
    using Place = std::list<Connection>::iterator;  // valid until End

    explicit ConnectionTable(size_t maxConnections);
    // Returns false if the client's network has too many connections already.
    bool Add(boost::asio::ip::tcp::socket socket, const std::string& address, Place& added);
    // Whether connections that were closed to make room still use files. Accept no others until their threads have
    // ended them, or the database would find no free file.
    bool IsFull() const;
    void End(Place);  // the server is done with it, but it counts until the client has received all responses

    void SetBusy(Place, size_t bytes);   // some seconds for the next step of a request, whose data has this size
    void SetBytes(Place, size_t bytes);  // the same without more time
    void SetIdle(Place);                 // the client may begin another request, or close the connection

    void CloseLate();  // must be called regularly
    void CloseIdle();  // also those that become idle later
    void AbortAll();
    bool IsClosing() const;
    bool IsEmpty() const;

private:
    void Renew(Place, bool isIdle);
    void Resize(Place, size_t bytes);
    void Erase(Place);
    bool IsDelivered(Connection&) const;
    void Abort(Place);

    const size_t m_maxConnections;
    mutable std::mutex m_mutex;
    std::list<Connection> m_connections;  // the longest inactive one first
    std::map<std::string, int> m_counts;  // of connections, by network and site
    size_t m_bytes = 0;
    bool m_isClosing = false;
};
