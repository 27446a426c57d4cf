#pragma once
#include "wire/http_status.h"

#include <functional>
#include <memory>
#include <string>

// A copy of the profile, as a server has it.
struct SavedCopy {
    std::string document;  // empty: there is no copy
    std::string tag = {};  // names this copy: see HashHelper::EntityTag; empty if the server has not answered
};

// Stores and loads the backup of the player's profile. Callbacks run on the main thread. Unless `status` is
// HttpStatus::OK, the body or document is an error text for the player, or empty.
class BackupClient {
public:
    using ReplyCallback = std::function<void(const std::string& body, int status)>;
    using CopyCallback = std::function<void(const SavedCopy& copy, int status)>;
    static BackupClient& Instance();  // by default a client that is never signed in
    static void SetInstance(std::unique_ptr<BackupClient> client);

    virtual ~BackupClient() = default;
    virtual bool IsSignedIn() const = 0;
    virtual bool IsOnline() const = 0;
    virtual bool IsLocal() const { return false; }         // the backup is on this device and would be lost with it
    virtual std::string ServerName() const { return ""; }  // differs for servers that may have different copies
    static constexpr const char* BY_HAND = "Click back up in Back Up/Restore scene";  // the only such description

    virtual std::string Pack(const std::string& document) const { return document; }  // returns what the server stores
    // Replaces the server's copy if its tag is in the list `known`. Otherwise the status is PRECONDITION_FAILED.
    virtual void Backup(const std::string& packed, const std::string& description, const std::string& known,
                        const ReplyCallback& reply) = 0;
    // The status may be NOT_MODIFIED if the tag of the server's copy is in the list `known`.
    virtual void Restore(const std::string& known, const CopyCallback& reply) = 0;
    // Loads another key's backup, such as from the player's old device. Fails if the client does not support keys.
    virtual void RestoreWithKey(const std::string& key, const CopyCallback& reply);
};

// Keeps the backup in a local file, for development and for players without a server.
class FileBackupClient : public BackupClient {
public:
    explicit FileBackupClient(std::string file) : m_file(std::move(file)) {}
    bool IsSignedIn() const override { return true; }
    bool IsOnline() const override { return true; }
    bool IsLocal() const override { return true; }
    std::string ServerName() const override { return m_file; }
    void Backup(const std::string& packed, const std::string& description, const std::string& known,
                const ReplyCallback& reply) override;
    void Restore(const std::string& known, const CopyCallback& reply) override;

private:
    std::string m_file;
};
