#include "backup_client.h"

#include "base/files.h"
#include "base/option.h"
#include "wire/data_encryption.h"

static std::unique_ptr<BackupClient> s_client;

class NoBackupClient : public BackupClient {
    bool IsSignedIn() const override { return false; }
    bool IsOnline() const override { return false; }
    void Backup(const std::string&, const std::string&, const std::string&, const ReplyCallback& reply) override {
        reply("", HttpStatus::SERVER_ERROR);
    }
    void Restore(const std::string&, const CopyCallback& reply) override { reply({}, HttpStatus::SERVER_ERROR); }
};

BackupClient& BackupClient::Instance() {
    if (!s_client) s_client = std::make_unique<NoBackupClient>();
    return *s_client;
}
void BackupClient::SetInstance(std::unique_ptr<BackupClient> client) { s_client = std::move(client); }

void BackupClient::RestoreWithKey(const std::string&, const CopyCallback& reply) {
    reply({}, HttpStatus::SERVER_ERROR);
}

static SavedCopy ReadCopy(const std::string& file) {
    const std::string document = Files::SafeReadAllText(file).value_or("");  // without a file there is no backup yet
    return {document, HashHelper::EntityTag(document)};
}

void FileBackupClient::Backup(const std::string& packed, const std::string&, const std::string& known,
                              const ReplyCallback& reply) {
    if (known.find(ReadCopy(m_file).tag) == known.npos) return reply("", HttpStatus::PRECONDITION_FAILED);
    reply("", Files::SafeWriteAllText(m_file, packed) ? HttpStatus::OK : HttpStatus::SERVER_ERROR);
}

void FileBackupClient::Restore(const std::string& known, const CopyCallback& reply) {
    const SavedCopy copy = ReadCopy(m_file);
    known.find(copy.tag) == known.npos ? reply(copy, HttpStatus::OK) : reply({}, HttpStatus::NOT_MODIFIED);
}

static const Option cloud("--cloud", "FILE", "keeps the player's backup in this file", [](const std::string& file) {
    BackupClient::SetInstance(std::make_unique<FileBackupClient>(file));
    return !file.empty();
});
