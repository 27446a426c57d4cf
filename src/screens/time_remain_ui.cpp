#include "time_remain_ui.h"

#include "base/time_manager.h"

REGISTER_COMPONENT(TimeRemainUI)

void TimeRemainUI::SetTimeRemain(int64_t seconds, TimeRemainFormatType type) { SetTimeRemain(seconds, "", "", type); }

void TimeRemainUI::SetTimeRemain(int64_t seconds, const std::string& details, const std::string& whenEndTime,
                                 TimeRemainFormatType type, const std::string& color) {
    formatType = type;
    colorFormat = color;
    key.name = details;
    zero.name = whenEndTime;
    Begin(double(std::max(seconds, int64_t(0))));
}

void TimeRemainUI::ShowTime(Text& text, double left) {
    const bool isLastDay = left < double(TimeManager::DAY_SECONDS);
    const std::string time =
        formatType == TimeRemainFormatType::HHMMSS || isLastDay
            ? TimeManager::FormatSecondsToHHMMSS(left)
            : TimeManager::FormatSecondsToDDHHMMSS(left, Ui::Get().texts.Get("default/format_day"));
    if (key.name.empty()) text.Write(time);
    else text.Show(key.name, {time, colorFormat});
}
