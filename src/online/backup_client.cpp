#include "backup_client.h"

#include "app/option.h"

#include <filesystem>
#include <fstream>
#include <iterator>

static std::unique_ptr<BackupClient> s_client;

class NoBackupClient : public BackupClient {
    bool IsSignedIn() const override { return false; }
    bool IsOnline() const override { return false; }
    void Backup(const std::string&, const std::string&, const Reply& reply) override { reply("", 500); }
    void Restore(const Reply& reply) override { reply("", 500); }
};

BackupClient& BackupClient::Instance() {
    if (!s_client) s_client = std::make_unique<NoBackupClient>();
    return *s_client;
}
void BackupClient::Use(std::unique_ptr<BackupClient> client) { s_client = std::move(client); }

void FileBackupClient::Backup(const std::string& document, const std::string&, const Reply& reply) {
    const std::string unfinished = m_file + ".new";
    std::ofstream file(unfinished, std::ios::binary);
    file << document;
    file.close();
    std::error_code error;
    if (file) std::filesystem::rename(unfinished, m_file, error);
    reply("", file && !error ? 200 : 500);
}

void FileBackupClient::Restore(const Reply& reply) {
    std::ifstream file(m_file, std::ios::binary);
    reply(std::string(std::istreambuf_iterator<char>(file), {}), 200);  // without a file: there is no copy yet
}

static const Option cloud("--cloud", "FILE", "the player's copies of his game go to this file",
                          [](const std::string& file) {
                              BackupClient::Use(std::make_unique<FileBackupClient>(file));
                              return !file.empty();
                          });
