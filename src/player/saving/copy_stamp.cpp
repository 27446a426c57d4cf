#include "copy_stamp.h"

#include "base/device.h"
#include "base/settings.h"
#include "player/profile.h"

#include <random>

// A number that no other device has. It stays when the profile moves.
static int64_t OwnDevice() {
    constexpr const char* kKey = "device_number";
    Settings& settings = Settings::Get();
    std::random_device dice;
    if (!settings.Has(kKey)) settings.SetLong(kKey, int64_t(dice()) << 31 | int64_t(dice() >> 1));
    return settings.GetLong(kKey);
}

bool CopyStamp::IsFromHere() const { return m_device == OwnDevice(); }

std::string CopyStamp::DeviceName() const { return m_deviceModel.empty() ? Device::Model() : m_deviceModel; }

void CopyStamp::SetData(int64_t lastTimeSaved, std::string deviceModel) {
    m_lastTimeSaved = lastTimeSaved;
    m_deviceModel = std::move(deviceModel);
    m_device = OwnDevice();
}

REGISTER_SECTION(CopyStamp, .cloud = "11", .load = 230)
