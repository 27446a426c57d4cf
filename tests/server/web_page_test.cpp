// The page that a browser shows at the server's address.
#include "server_fixture.h"

#include <curl/curl.h>
#include <gtest/gtest.h>

class ServersPage : public testing::Test {
protected:
    struct Page {
        long status = 0;
        std::string headers, body;
    };
    Page Open(const std::vector<std::string>& headers) const { return Open(headers, server.address); }
    static Page Open(const std::vector<std::string>& headers, const std::string& address) {
        const std::unique_ptr<CURL, void (*)(CURL*)> browser(curl_easy_init(), curl_easy_cleanup);
        const auto append =
            +[](char* data, size_t, size_t size, std::string* text) { return text->append(data, size), size; };
        curl_slist* lines = nullptr;
        for (const std::string& header : headers) lines = curl_slist_append(lines, header.c_str());
        Page page;
        curl_easy_setopt(browser.get(), CURLOPT_URL, address.c_str());
        curl_easy_setopt(browser.get(), CURLOPT_PROXY, "");
        curl_easy_setopt(browser.get(), CURLOPT_HTTPHEADER, lines);
        curl_easy_setopt(browser.get(), CURLOPT_HEADERFUNCTION, append);
        curl_easy_setopt(browser.get(), CURLOPT_HEADERDATA, &page.headers);
        curl_easy_setopt(browser.get(), CURLOPT_WRITEFUNCTION, append);
        curl_easy_setopt(browser.get(), CURLOPT_WRITEDATA, &page.body);
        EXPECT_EQ(curl_easy_perform(browser.get()), CURLE_OK);
        curl_easy_getinfo(browser.get(), CURLINFO_RESPONSE_CODE, &page.status);
        curl_slist_free_all(lines);
        return page;
    }
    const TemporaryFolder folder;
    const ServerProcess server{folder.path};
};

TEST_F(ServersPage, NamesTheAddressThatTheBrowserKnows) {
    const std::pair<std::vector<std::string>, std::string> cases[] = {
        {{"Host: kest.example:81"}, "http://kest.example:81/"},
        {{"Host: [::1]:8080"}, "http://[::1]:8080/"},
        {{"Host: play.example", "X-Forwarded-Proto: https", "X-Forwarded-Prefix: /kest"}, "https://play.example/kest/"},
        {{"Host: localhost:8080", "X-Forwarded-Host: play.example, inner.example"}, "http://play.example/"},
    };
    for (const auto& [headers, address] : cases) {
        const Page page = Open(headers);
        EXPECT_EQ(page.status, 200) << address;
        EXPECT_NE(page.headers.find("Content-Type: text/html; charset=utf-8\r\n"), std::string::npos) << page.headers;
        EXPECT_NE(page.body.find("build/valdric --server " + address + "<"), std::string::npos) << address;
        EXPECT_EQ(page.body.find("{version}"), std::string::npos);
    }
}

// The owner sends friends the address that the server prints.
TEST_F(ServersPage, OpensAtThePrintedAddress) {
    const TemporaryFolder place;
    const ServerProcess forAll(place.path, {"--host", "0.0.0.0"});
    const Page page = Open({}, forAll.address);
    EXPECT_EQ(page.status, 200);
    EXPECT_NE(page.body.find("build/valdric --server " + forAll.address + "<"), std::string::npos);
}

TEST_F(ServersPage, RepeatsNothingThatCouldBeCode) {
    for (const char* text : {"<script>alert(1)</script>", "a\"onclick=\"b", "x;reboot", "$(reboot)", "a&b", "a b"})
        for (const char* header : {"Host: ", "X-Forwarded-Host: ", "X-Forwarded-Proto: ", "X-Forwarded-Prefix: "}) {
            const Page page = Open({std::string(header) + text});
            EXPECT_EQ(page.status, 400) << header << text;
            EXPECT_EQ(page.body, "") << header << text;
        }
}

TEST_F(ServersPage, IsSentAgainOnlyIfItHasChanged) {
    const std::string headers = Open({"Host: kest.example"}).headers;
    const size_t begin = headers.find("ETag: ") + 6;
    const std::string known = "If-None-Match: " + headers.substr(begin, headers.find('\r', begin) - begin);
    const Page again = Open({"Host: kest.example", known});
    EXPECT_EQ(again.status, 304);
    EXPECT_EQ(again.body, "");
    EXPECT_EQ(Open({"Host: other.example", known}).status, 200) << "it names another address";
}

// Otherwise a proxy could give one player the saved game of another.
TEST_F(ServersPage, AnswersToGamesAreNeverStored) {
    const Page answer = Open({}, server.address + "data/load");
    EXPECT_NE(answer.headers.find("Cache-Control: no-store\r\n"), std::string::npos) << answer.headers;
}
