#pragma once
#include "backup_client.h"

// Keeps the copy on the game's server, where the player's key opens it.
class ServerBackupClient : public BackupClient {
public:
    bool IsSignedIn() const override { return true; }  // the key is all that it takes
    bool IsOnline() const override;
    bool IsLocal() const override;
    void Backup(const std::string& document, const std::string& description, const ReplyCallback& reply) override;
    void Restore(const ReplyCallback& reply) override;
    void RestoreWithKey(const std::string& key, const ReplyCallback& reply) override;
};
