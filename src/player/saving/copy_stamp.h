#pragma once
#include "player/section.h"

// When the game in a copy of the profile was last saved, and on which device. It is filled for the copy only.
class CopyStamp : public Section {
public:
    CopyStamp() : Section("") {}
    void DescribeSaved(SavedFields& saved) override {
        saved("00", m_lastTimeSaved), saved("01", m_deviceModel), saved("02", m_device);
    }
    void InitData() override { m_lastTimeSaved = m_device = 0, m_deviceModel.clear(); }

    int64_t LastTimeSaved() const { return m_lastTimeSaved; }
    std::string DeviceName() const;
    bool IsFromThisDevice() const;  // not from another device
    static int64_t ThisDevice();    // this device's number. No other has it, and it stays when the profile moves
    void SetData(int64_t lastTimeSaved, std::string deviceModel);

private:
    int64_t m_lastTimeSaved = 0, m_device = 0;
    std::string m_deviceModel;
};
