#pragma once
#include "wire/http_status.h"

#include <functional>
#include <memory>
#include <string>

// Stores and loads the backup of the player's profile. Callbacks run on the main thread. Unless `status` is
// HttpStatus::OK, the body is an error text for the player, or empty.
class BackupClient {
public:
    using ReplyCallback = std::function<void(const std::string& body, int status)>;
    static BackupClient& Instance();  // by default a client that is never signed in
    static void SetInstance(std::unique_ptr<BackupClient> client);

    virtual ~BackupClient() = default;
    virtual bool IsSignedIn() const = 0;
    virtual bool IsOnline() const = 0;
    virtual bool IsLocal() const { return false; }  // the backup is on this device and would be lost with it
    static constexpr const char* BY_HAND = "Click back up in Back Up/Restore scene";  // the only such description
    virtual void Backup(const std::string& document, const std::string& description, const ReplyCallback& reply) = 0;
    virtual void Restore(const ReplyCallback& reply) = 0;
    // Loads another key's backup, such as from the player's old device. Fails if the client does not support keys.
    virtual void RestoreWithKey(const std::string& key, const ReplyCallback& reply);
};

// Keeps the backup in a local file, for development and for players without a server.
class FileBackupClient : public BackupClient {
public:
    explicit FileBackupClient(std::string file) : m_file(std::move(file)) {}
    bool IsSignedIn() const override { return true; }
    bool IsOnline() const override { return true; }
    bool IsLocal() const override { return true; }
    void Backup(const std::string& document, const std::string& description, const ReplyCallback& reply) override;
    void Restore(const ReplyCallback& reply) override;

private:
    std::string m_file;
};
