#pragma once
#include "base/online/backup_client.h"

#include <functional>

// The question which game to keep: this one, or the newer one of another device.
struct NewerCloudSave {
    SavedCopy copy;
    std::function<void()> onLocalKept = {};
    static constexpr const char* scene = "ChooseFileSaveScene";
};
