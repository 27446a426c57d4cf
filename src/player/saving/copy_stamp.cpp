#include "copy_stamp.h"

#include "base/device.h"
#include "base/local_storage.h"
#include "player/profile.h"

#include <random>

int64_t CopyStamp::ThisDevice() {
    constexpr const char* kKey = "device_number";
    LocalStorage& settings = LocalStorage::Get();
    std::random_device randomDevice;
    if (!settings.Has(kKey)) settings.SetLong(kKey, int64_t(randomDevice()) << 31 | int64_t(randomDevice() >> 1));
    return settings.GetLong(kKey);
}

bool CopyStamp::IsFromThisDevice() const { return m_device == ThisDevice(); }

std::string CopyStamp::DeviceName() const { return m_deviceModel.empty() ? Device::Name() : m_deviceModel; }

void CopyStamp::SetData(int64_t lastTimeSaved, std::string deviceModel) {
    m_lastTimeSaved = lastTimeSaved;
    m_deviceModel = std::move(deviceModel);
    m_device = ThisDevice();
}

REGISTER_SECTION(CopyStamp, .cloud = "11", .load = 230)
