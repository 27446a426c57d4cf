// The server with a certificate of its own.
#include "server_fixture.h"

#include <curl/curl.h>
#include <gtest/gtest.h>
#include <openssl/ssl.h>
#include <sys/socket.h>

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
    using Client = std::unique_ptr<CURL, void (*)(CURL*)>;
    Client Connect(const ServerProcess& server) const {  // has already received a response
        Client client(curl_easy_init(), curl_easy_cleanup);
        curl_easy_setopt(client.get(), CURLOPT_URL, (server.address + "config").c_str());
        curl_easy_setopt(client.get(), CURLOPT_PROXY, "");
        curl_easy_setopt(client.get(), CURLOPT_CAINFO, (folder.path + "/certificate.pem").c_str());
        curl_easy_setopt(
            client.get(), CURLOPT_WRITEFUNCTION, +[](char*, size_t, size_t size, void*) { return size; });
        EXPECT_EQ(curl_easy_perform(client.get()), CURLE_OK);
        return client;
    }
    const TemporaryFolder folder;
    const std::vector<std::string> options = {"--certificate", folder.path + "/certificate.pem", "--key",
                                              folder.path + "/key.pem"};
};

TEST_F(Tls, IdleConnectionsNeedLittleMemory) {
#ifdef __SANITIZE_ADDRESS__
    GTEST_SKIP() << "the sanitizer needs memory, too";
#endif
    const ServerProcess server(folder.path, options);
    std::vector<Client> clients;
    const auto countKilobytesWith = [&](size_t connections) {
        while (clients.size() < connections) clients.push_back(Connect(server));
        return server.ResidentKilobytes();
    };
    const size_t before = countKilobytesWith(70);  // each thread has been used then
    EXPECT_LT(countKilobytesWith(170), before + 100 * 50) << "50 KB for each connection";
}

// A client may change its key as often as it likes. The server needs a second for these changes.
TEST_F(Tls, AClientThatKeepsChangingItsKeyDelaysNoOthers) {
    const ServerProcess server(folder.path, options);
    const std::unique_ptr<SSL_CTX, void (*)(SSL_CTX*)> context(SSL_CTX_new(TLS_client_method()), SSL_CTX_free);
    const std::unique_ptr<BIO, void (*)(BIO*)> attacker(BIO_new_ssl_connect(context.get()), BIO_free_all);
    const int port = std::stoi(server.address.substr(server.address.rfind(':') + 1));
    BIO_set_conn_hostname(attacker.get(), ("127.0.0.1:" + std::to_string(port)).c_str());
    ASSERT_EQ(BIO_do_handshake(attacker.get()), 1);
    SSL* tls = nullptr;
    BIO_get_ssl(attacker.get(), &tls);
    BIO* const prepared = BIO_new(BIO_s_mem());
    SSL_set0_wbio(tls, prepared);
    for (int i = 0; i < 100'000; i++) SSL_key_update(tls, SSL_KEY_UPDATE_NOT_REQUESTED), SSL_do_handshake(tls);
    const std::string request = "GET /config HTTP/1.1\r\n\r\n";
    SSL_write(tls, request.data(), int(request.size()));

    std::vector<Client> others;
    while (others.size() < 70) others.push_back(Connect(server));  // more than the server has threads
    char* data = nullptr;
    const long size = BIO_get_mem_data(prepared, &data);
    const int socket = int(BIO_get_fd(attacker.get(), nullptr));
    EXPECT_EQ(send(socket, data, size_t(size), MSG_NOSIGNAL), size);
    for (const Client& other : others) EXPECT_EQ(curl_easy_perform(other.get()), CURLE_OK);
    char letter = 0;
    BIO_socket_nbio(socket, 1);
    EXPECT_LT(SSL_read(tls, &letter, 1), 0) << "the others had to wait until the attacker was answered";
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
    for (const auto& [certificate, key, message] : mistakes) {
        const std::string error =
            GetStartError(folder.path, std::string("--certificate ") + certificate + " --key " + key);
        EXPECT_NE(error.find(message), std::string::npos) << error;
    }
}
