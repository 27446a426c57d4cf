#include "record_saved_info_data.h"

#include "base/device.h"
#include "player/base_user.h"

std::string RecordSavedInfoData::DeviceName() const { return _deviceModel.empty() ? Device::Model() : _deviceModel; }

void RecordSavedInfoData::SetData(int64_t lastTimeSaved, std::string deviceModel) {
    _lastTimeSaved = lastTimeSaved;
    _deviceModel = std::move(deviceModel);
}

REGISTER_SECTION(RecordSavedInfoData, .cloud = "11", .load = 230)
