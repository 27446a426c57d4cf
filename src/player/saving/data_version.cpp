#include "data_version.h"

#include "player/base_user.h"

int DataVersion::GetVersion(int type, const std::string& fileName) const {
    const auto files = m_versions.find(type);
    if (files == m_versions.end()) return 0;
    const auto file = files->second.find(fileName);
    return file == files->second.end() ? 0 : file->second;
}

REGISTER_SECTION(DataVersion, .load = 5)
