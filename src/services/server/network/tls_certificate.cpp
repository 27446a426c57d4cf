#include "tls_certificate.h"

#include <cerrno>
#include <cstring>
#include <fstream>

namespace ssl = boost::asio::ssl;

static void RequireReadable(const std::string& file) {
    if (!std::ifstream(file)) throw std::runtime_error(file + " cannot be read: " + std::strerror(errno));
}

ssl::context LoadCertificate(const std::string& certificate, const std::string& key) {
    ssl::context context(ssl::context::tls_server);
    context.set_options(ssl::context::no_tlsv1 | ssl::context::no_tlsv1_1);
    RequireReadable(certificate);
    RequireReadable(key);

    // By default OpenSSL would ask for the password in the terminal, where a service has nobody to answer.
    bool hasPassword = false;
    SSL_CTX_set_default_passwd_cb_userdata(context.native_handle(), &hasPassword);
    SSL_CTX_set_default_passwd_cb(context.native_handle(), [](char*, int, int, void* wasAsked) {
        *static_cast<bool*>(wasAsked) = true;
        return -1;
    });
    // The key comes first: OpenSSL then drops a key that does not belong to the certificate, whatever the types of
    // both.
    boost::system::error_code error;
    context.use_private_key_file(key, ssl::context::pem, error);
    SSL_CTX_set_default_passwd_cb(context.native_handle(), nullptr);
    SSL_CTX_set_default_passwd_cb_userdata(context.native_handle(), nullptr);
    if (hasPassword)
        throw std::runtime_error(key + " is protected by a password. `openssl pkey -in " + key +
                                 "` prints the key without");
    if (error) throw std::runtime_error(key + " contains no usable private key in PEM format: " + error.message());
    context.use_certificate_chain_file(certificate, error);
    if (error)
        throw std::runtime_error(certificate + " contains no usable certificate in PEM format: " + error.message());
    if (SSL_CTX_check_private_key(context.native_handle()) != 1)
        throw std::runtime_error("the key in " + key + " does not belong to the certificate in " + certificate);
    return context;
}
