#pragma once
#include "base/singleton.h"

#include <functional>

// Copies the profile to the server when the player asks for it, and reports the result to the player.
class BackupController : public Singleton<BackupController> {
public:
    void Backup(std::function<void()> onSuccess);

private:
    void Send();
    void OnReply(const std::string& body, int status);
    std::function<void()> m_onSuccess;
};
