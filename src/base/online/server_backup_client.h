#pragma once
#include "backup_client.h"

// Keeps the copy on the game's server, where the player's secret opens it.
class ServerBackupClient : public BackupClient {
public:
    bool IsSignedIn() const override { return true; }  // the secret is all that it takes
    bool IsOnline() const override;
    bool IsHere() const override;
    void Backup(const std::string& document, const std::string& description, const Reply& reply) override;
    void Restore(const Reply& reply) override;
    void RestoreOf(const std::string& secret, const Reply& reply) override;
};
