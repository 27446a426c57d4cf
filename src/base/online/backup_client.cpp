#include "backup_client.h"

#include "base/files.h"
#include "base/option.h"

static std::unique_ptr<BackupClient> s_client;

class NoBackupClient : public BackupClient {
    bool IsSignedIn() const override { return false; }
    bool IsOnline() const override { return false; }
    void Backup(const std::string&, const std::string&, const ReplyCallback& reply) override {
        if (reply) reply("", HttpStatus::SERVER_ERROR);
    }
    void Restore(const ReplyCallback& reply) override { reply("", HttpStatus::SERVER_ERROR); }
};

BackupClient& BackupClient::Instance() {
    if (!s_client) s_client = std::make_unique<NoBackupClient>();
    return *s_client;
}
void BackupClient::SetInstance(std::unique_ptr<BackupClient> client) { s_client = std::move(client); }

void BackupClient::RestoreWithKey(const std::string&, const ReplyCallback& reply) {
    reply("", HttpStatus::SERVER_ERROR);
}

void FileBackupClient::Backup(const std::string& document, const std::string&, const ReplyCallback& reply) {
    const int status = Files::SafeWriteAllText(m_file, document) ? HttpStatus::OK : HttpStatus::SERVER_ERROR;
    if (reply) reply("", status);
}

void FileBackupClient::Restore(const ReplyCallback& reply) {
    reply(Files::SafeReadAllText(m_file).value_or(""), HttpStatus::OK);  // without a file there is no backup yet
}

static const Option cloud("--cloud", "FILE", "keeps the player's backup in this file", [](const std::string& file) {
    BackupClient::SetInstance(std::make_unique<FileBackupClient>(file));
    return !file.empty();
});
