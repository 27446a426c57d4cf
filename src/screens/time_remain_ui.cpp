#include "time_remain_ui.h"

#include "base/game_clock.h"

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
    const bool isLastDay = left < double(GameClock::DAY_SECONDS);
    const std::string time = formatType == TimeRemainFormatType::HHMMSS || isLastDay
                                 ? GameClock::FormatSecondsToHHMMSS(left)
                                 : GameClock::FormatSecondsToDDHHMMSS(left);
    if (key.name.empty()) text.Write(time);
    else text.Show(key.name, {time, colorFormat});
}
