#include "copy_stamp.h"

#include "base/device.h"
#include "base/settings.h"
#include "player/profile.h"

#include <random>

int64_t CopyStamp::Here() {
    constexpr const char* kKey = "device_number";
    Settings& settings = Settings::Get();
    std::random_device dice;
    if (!settings.Has(kKey)) settings.SetLong(kKey, int64_t(dice()) << 31 | int64_t(dice() >> 1));
    return settings.GetLong(kKey);
}

bool CopyStamp::IsFromHere() const { return m_device == Here(); }

std::string CopyStamp::DeviceName() const { return m_deviceModel.empty() ? Device::Name() : m_deviceModel; }

void CopyStamp::SetData(int64_t lastTimeSaved, std::string deviceModel) {
    m_lastTimeSaved = lastTimeSaved;
    m_deviceModel = std::move(deviceModel);
    m_device = Here();
}

REGISTER_SECTION(CopyStamp, .cloud = "11", .load = 230)
