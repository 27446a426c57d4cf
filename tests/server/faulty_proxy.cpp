#include "faulty_proxy.h"

#include <utility>

FaultyProxy::FaultyProxy(FaultChooser choose)
    : address("http://127.0.0.1:" + std::to_string(m_http.bind_to_any_port("127.0.0.1")) + "/"),
      m_chooseFault(std::move(choose)) {
    const auto answer = [this](const httplib::Request& request, httplib::Response& response) {
        HandleRequest(request, response);
    };
    m_http.Get(".*", answer), m_http.Post(".*", answer);
    m_http.set_tcp_nodelay(true);
    m_listenThread = std::jthread([this] { m_http.listen_after_bind(); });
}

FaultyProxy::~FaultyProxy() {
    while (!m_http.is_running()) std::this_thread::yield();
    m_http.stop();
}

void FaultyProxy::SetServer(const std::string& server) {
    const std::lock_guard lock(m_mutex);
    m_server = server.substr(0, server.rfind('/'));
}

httplib::Result FaultyProxy::Forward(const httplib::Request& request) {
    httplib::Result result = SendToServer(request);
    for (int i = 0; i < 100 && !result && waitsForServer; ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
        result = SendToServer(request);
    }
    return result;
}

httplib::Result FaultyProxy::SendToServer(const httplib::Request& request) {
    std::string server;
    {
        const std::lock_guard lock(m_mutex);
        server = m_server;
    }
    httplib::Client client(server);
    client.set_read_timeout(20);
    httplib::Request copy;
    copy.method = request.method, copy.path = request.target, copy.body = request.body;
    for (const auto& [name, value] : request.headers)
        if (name != "Host" && name != "Content-Length" && name != "Connection" && !name.ends_with("_ADDR") &&
            !name.ends_with("_PORT"))
            copy.headers.emplace(name, value);
    return client.send(copy);
}

void FaultyProxy::HandleRequest(const httplib::Request& request, httplib::Response& response) {
    const Fault fault = m_chooseFault(request);
    const auto breakOff = [&response](const std::string& begin) {
        response.set_content_provider(begin.size() + 100, "text/plain",
                                      [begin, isSent = false](size_t, size_t, httplib::DataSink& sink) mutable {
                                          if (!std::exchange(isSent, true))
                                              return sink.write(begin.data(), begin.size());
                                          return false;
                                      });
    };
    if (fault == LOSE_REQUEST) return breakOff("");
    if (fault == CAPTIVE_PORTAL) return response.set_content("<html>Welcome to this hotel</html>", "text/html");
    if (fault == LATE) std::this_thread::sleep_for(std::chrono::milliseconds(300));
    const httplib::Result result = Forward(request);
    if (!result || fault == LOSE_REPLY) return breakOff("");
    if (fault == HALF_REPLY) return breakOff(result->body.substr(0, result->body.size() / 2));
    response.status = fault == FAIL ? 500 : result->status;
    response.set_content(result->body, "text/plain");
}
