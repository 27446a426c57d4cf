#pragma once
#include <functional>
#include <memory>
#include <string>

// Where the copy of the player's profile lies. Replies come on the main thread; status 200 is success, with any other
// the body is a text for the player, or empty.
class BackupClient {
public:
    using ReplyCallback = std::function<void(const std::string& body, int status)>;
    static BackupClient& Instance();  // nobody is signed in when the program has none
    static void SetInstance(std::unique_ptr<BackupClient> client);

    virtual ~BackupClient() = default;
    virtual bool IsSignedIn() const = 0;
    virtual bool IsOnline() const = 0;
    virtual bool IsLocal() const { return false; }  // the copy is lost with this device
    virtual void Backup(const std::string& document, const std::string& description, const ReplyCallback& reply) = 0;
    virtual void Restore(const ReplyCallback& reply) = 0;
    // The copy that another secret opens. Nobody's, where copies know no secrets.
    virtual void RestoreWithKey(const std::string& secret, const ReplyCallback& reply);
};

// Keeps the copy in a file: for development, and for players without a server.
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
