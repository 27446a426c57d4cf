// The server with a certificate of its own.
#include "server_fixture.h"

#include <curl/curl.h>
#include <gtest/gtest.h>

class Tls : public testing::Test {
protected:
    Tls() {
        // `other.pem` has another type of key, which OpenSSL does not compare with the certificate by itself.
        const int result = std::system(("cd " + folder.path + R"( && exec 2>errors && echo Hello >text.pem &&
            openssl req -x509 -newkey rsa:2048 -nodes -days 2 -subj /CN=localhost -out certificate.pem -keyout key.pem &&
            openssl pkey -in key.pem -aes128 -passout pass:secret -out locked.pem &&
            openssl ecparam -name prime256v1 -genkey -noout -out other.pem)")
                                           .c_str());
        if (result != 0) throw std::runtime_error("no certificate");
    }
    const TemporaryFolder folder;
};

TEST_F(Tls, IdleConnectionsNeedLittleMemory) {
#ifdef __SANITIZE_ADDRESS__
    GTEST_SKIP() << "the sanitizer needs memory, too";
#endif
    const ServerProcess server(folder.path,
                               {"--certificate", folder.path + "/certificate.pem", "--key", folder.path + "/key.pem"});
    std::vector<std::unique_ptr<CURL, void (*)(CURL*)>> clients;
    const auto countKilobytesWith = [&](size_t connections) {
        while (clients.size() < connections) {
            CURL* const client = clients.emplace_back(curl_easy_init(), curl_easy_cleanup).get();
            curl_easy_setopt(client, CURLOPT_URL, (server.address + "config").c_str());
            curl_easy_setopt(client, CURLOPT_CAINFO, (folder.path + "/certificate.pem").c_str());
            curl_easy_setopt(
                client, CURLOPT_WRITEFUNCTION, +[](char*, size_t, size_t size, void*) { return size; });
            EXPECT_EQ(curl_easy_perform(client), CURLE_OK);
        }
        return server.ResidentKilobytes();
    };
    const size_t before = countKilobytesWith(70);  // each thread has been used then
    EXPECT_LT(countKilobytesWith(170), before + 100 * 50) << "50 KB for each connection";
}

TEST_F(Tls, SaysWhatIsWrongWithACertificate) {
    const std::tuple<const char*, const char*, const char*> mistakes[] = {
        {"missing.pem", "key.pem", "missing.pem cannot be read: No such file"},
        {"certificate.pem", "missing.pem", "missing.pem cannot be read: No such file"},
        {"text.pem", "key.pem", "text.pem contains no usable certificate"},
        {"certificate.pem", "text.pem", "text.pem contains no usable private key"},
        {"certificate.pem", "locked.pem", "locked.pem is protected by a password"},
        {"certificate.pem", "other.pem", "other.pem does not belong to the certificate in certificate.pem"},
    };
    const std::string settings = std::filesystem::absolute("content/server.json").string();
    for (const auto& [certificate, key, message] : mistakes) {
        const std::string command = "cd " + folder.path + " && timeout 10 " SERVER " --port 0 --data . --settings " +
                                    settings + " --certificate " + certificate + " --key " + key + " 2>&1";
        FILE* const server = popen(command.c_str(), "r");
        char output[300] = "";
        output[std::fread(output, 1, sizeof output - 1, server)] = 0;
        EXPECT_EQ(pclose(server), 1 << 8);
        EXPECT_NE(std::string(output).find(message), std::string::npos) << output;
    }
}
