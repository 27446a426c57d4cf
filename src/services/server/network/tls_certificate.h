#pragma once
#include <string>

#include <boost/asio/ssl/context.hpp>

// Reads the PEM files of a server's certificate and its key. Throws an exception that says which file is wrong, and
// why.
boost::asio::ssl::context LoadCertificate(const std::string& certificate, const std::string& key);
