#include "record_saved_info_data.h"

#include "base/device.h"
#include "player/base_user.h"

std::string RecordSavedInfoData::DeviceName() const { return m_deviceModel.empty() ? Device::Model() : m_deviceModel; }

void RecordSavedInfoData::SetData(int64_t lastTimeSaved, std::string deviceModel) {
    m_lastTimeSaved = lastTimeSaved;
    m_deviceModel = std::move(deviceModel);
}

REGISTER_SECTION(RecordSavedInfoData, .cloud = "11", .load = 230)
