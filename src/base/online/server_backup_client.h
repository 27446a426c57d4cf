#pragma once
#include "backup_client.h"

// Keeps the backup on the game's server, protected by the player's key.
class ServerBackupClient : public BackupClient {
public:
    bool IsSignedIn() const override { return true; }  // the player's key needs no sign-in
    bool IsOnline() const override;
    bool IsLocal() const override;
    void Backup(const std::string& document, const std::string& description, const ReplyCallback& reply) override;
    void Restore(const ReplyCallback& reply) override;
    void RestoreWithKey(const std::string& key, const ReplyCallback& reply) override;
};
