#pragma once
#include "backup_client.h"

// Keeps the backup on the game's server, protected by the player's key.
class ServerBackupClient : public BackupClient {
public:
    bool IsSignedIn() const override { return true; }  // the player's key needs no sign-in
    bool IsOnline() const override;
    bool IsLocal() const override;
    std::string ServerName() const override;
    std::string Pack(const std::string& document) const override;
    void Backup(const std::string& packed, const std::string& description, const std::string& known,
                const ReplyCallback& reply) override;
    void Restore(const std::string& known, const CopyCallback& reply) override;
    void RestoreWithKey(const std::string& key, const CopyCallback& reply) override;
};
