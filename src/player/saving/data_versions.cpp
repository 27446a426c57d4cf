#include "data_versions.h"

#include "player/profile.h"

REGISTER_SECTION(DataVersions, .load = 5)

int DataVersions::GetVersion(int type, const std::string& fileName) const {
    const auto files = m_versions.find(type);
    if (files == m_versions.end()) return 0;
    const auto file = files->second.find(fileName);
    return file == files->second.end() ? 0 : file->second;
}
