#pragma once
#include "player/section.h"

// The versions of the data files that this device has downloaded, by type and name.
class DataVersions : public Section {
public:
    DataVersions() : Section("version_update_data") {}
    void DescribeSaved(SavedFields& saved) override { saved("v", m_versions); }
    void InitData() override { m_versions.clear(); }

    int GetVersion(int type, const std::string& fileName) const;  // 0 for an unknown file
    void SetVersion(int type, const std::string& fileName, int version) { m_versions[type][fileName] = version; }

private:
    std::map<int, std::map<std::string, int>> m_versions;
};
