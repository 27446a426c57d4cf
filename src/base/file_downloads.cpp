#include "base/online/web_request.h"
#include "engine/hash.h"
#include "files.h"
#include "log.h"

// The bundle's file in the download cache. Depends only on URL and hash.
static std::string BundleCachePath(const std::string& url, const std::string& hash) {
    const std::string text = url + "\n" + hash;
    return Files::bundleFolder + std::to_string(Engine::HashBytes(text.data(), text.size()));
}

std::optional<std::string> Files::LoadCachedBundle(const std::string& url, const std::string& hash) {
    const std::string cachePath = BundleCachePath(url, hash);
    if (std::optional<std::string> bundle = SafeReadAllBytes(cachePath)) return bundle;
    std::optional<std::string> bundle = DownloadBundle(url);
    if (bundle) SafeWriteAllBytes(cachePath, *bundle);
    return bundle;
}

std::optional<std::string> Files::DownloadBundle(const std::string& url) {
    WebRequest request(url);
    request.Wait();
    if (request.Error().empty()) return request.Bytes();
    Log::Error("Load asset bundle " + url + " failed: " + request.Error());
    return std::nullopt;
}

// Reports an exception of the success callback through onFailed, so that it does not end the calling routine.
template<class Receive>
static void CallReceiver(const Receive& receive, const Files::OnFailed& onFailed) {
    try {
        receive();
    } catch (const std::exception& error) {
        if (onFailed) onFailed(error.what());
    }
}

Engine::Routine Files::DownloadingBundle(Engine::Component&, int index, std::string url, std::string hash,
                                         std::function<void(int)> onSuccess, OnFailed onFailed) {
    const std::string cachePath = BundleCachePath(url, hash);
    if (!SafeReadAllBytes(cachePath)) {
        WebRequest request(url);
        co_await Engine::Until([waiting = &request] { return waiting->IsDone(); });
        if (!request.Error().empty() || !SafeWriteAllBytes(cachePath, request.Bytes())) {
            if (onFailed) onFailed("Download Error: " + url);
            co_return;
        }
    }
    CallReceiver(
        [&] {
            if (onSuccess) onSuccess(index);
        },
        onFailed);
}

Engine::Routine Files::DownloadingFile(Engine::Component&, std::string url,
                                       std::function<void(const std::string&)> onSuccess, OnFailed onFailed) {
    WebRequest request(url);
    co_await Engine::Until([waiting = &request] { return waiting->IsDone(); });
    if (request.Error().empty())
        CallReceiver(
            [&] {
                if (onSuccess) onSuccess(request.Bytes());
            },
            onFailed);
    else if (onFailed) onFailed(request.Error());
}
