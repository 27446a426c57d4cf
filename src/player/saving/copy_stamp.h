#pragma once
#include "player/section.h"

// When and on which device the game in a backup was last saved. Only filled when a backup is made.
class CopyStamp : public Section {
public:
    CopyStamp() : Section("") {}
    void DescribeSaved(SavedFields& saved) override {
        saved("00", m_lastTimeSaved), saved("01", m_deviceModel), saved("02", m_device);
    }
    void InitData() override { m_lastTimeSaved = m_device = 0, m_deviceModel.clear(); }

    int64_t LastTimeSaved() const { return m_lastTimeSaved; }
    std::string DeviceName() const;
    bool IsFromThisDevice() const;
    static int64_t ThisDevice();  // a random id, which stays on this device when the profile moves to another
    void SetData(int64_t lastTimeSaved, std::string deviceModel);

private:
    int64_t m_lastTimeSaved = 0, m_device = 0;
    std::string m_deviceModel;
};
