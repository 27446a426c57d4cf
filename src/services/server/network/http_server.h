#pragma once
#include "base/online/wire/request.h"

#include <functional>

struct HttpOptions {
    std::string host, port;        // port "0": any free one
    std::string certificate, key;  // PEM files; empty: without TLS
    size_t maxFiles;               // that the process may open at once
};

// Serves HTTP until the process is asked to end. `answer` gets complete requests, whose path is the target of the
// request line, with the parameters, and whose network is the client's address. It may block: it runs on many threads.
void ServeHttp(const HttpOptions& options, const std::function<Response(Request)>& answer);
