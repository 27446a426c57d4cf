#include "time_remain_ui.h"

#include "base/game_clock.h"
#include "design/texts/phrases.h"

REGISTER_COMPONENT(TimeRemainUI)

void TimeRemainUI::StartCountdown(int64_t seconds, TimeRemainFormatType type) { StartCountdown(seconds, "", "", type); }

void TimeRemainUI::StartCountdown(int64_t seconds, const std::string& textKey, const std::string& endTextKey,
                                  TimeRemainFormatType type) {
    formatType = type;
    key.name = textKey;
    endKey.name = endTextKey;
    Begin(double(std::max(seconds, int64_t(0))));
}

static std::string WriteRemaining(double left, TimeRemainFormatType type) {
    constexpr double kMostHours = 100 * 3600.0, kDay = double(GameClock::DAY_SECONDS);
    if (type == TimeRemainFormatType::SHORT && left >= kMostHours)
        return Phrases::GetText("default/format_day", {int(left / kDay)});
    return type == TimeRemainFormatType::DDHHMMSS && left >= kDay ? GameClock::FormatSecondsToDDHHMMSS(left)
                                                                  : GameClock::FormatSecondsToHHMMSS(left);
}

void TimeRemainUI::ShowTime(Text& text, double left) {
    if (lastDayTint.a > 0) text.color = left > double(GameClock::DAY_SECONDS) ? normalTint : lastDayTint;
    const std::string time = WriteRemaining(left, formatType);
    if (key.name.empty()) text.SetText(time);
    else text.ShowKey(key.name, {time});
}
