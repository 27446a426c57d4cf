#include "record_saved_info_data.h"

#include "base_user.h"
#include "frame/device_utils.h"

std::string RecordSavedInfoData::DeviceName() const {
    return _deviceModel.empty() ? DeviceUtils::Model() : _deviceModel;
}

void RecordSavedInfoData::SetData(int64_t lastTimeSaved, std::string deviceModel) {
    _lastTimeSaved = lastTimeSaved;
    _deviceModel = std::move(deviceModel);
}

REGISTER_SECTION(RecordSavedInfoData, .cloud = "11", .load = 230)
