#pragma once
#include "ui/countdown.h"

// SHORT: on buttons. Hours as far as two digits go, else days alone.
enum class TimeRemainFormatType { HHMMSS, DDHHMMSS, SHORT };
ENUM_NAMES(TimeRemainFormatType, HHMMSS, DDHHMMSS, SHORT)

// How long an offer or an event still lasts, written into the text of its object once a second.
class TimeRemainUI : public Countdown {
public:
    // Whoever starts the clock says it; only the offers on the map leave it to their template.
    TimeRemainFormatType formatType = TimeRemainFormatType::HHMMSS;
    std::string colorFormat;  // put into {1} of the text round the time
    Tint normalTint{0, 0, 0, 0},
        lastDayTint{0, 0, 0, 0};  // its colour until the last day, and then; none: as the text says
    FIELDS(Countdown, formatType, colorFormat, normalTint, lastDayTint)

    void SetTimeRemain(int64_t seconds, TimeRemainFormatType type = TimeRemainFormatType::HHMMSS);
    // With a text round the time, {0}, and another for its end; both are keys and may be empty.
    void SetTimeRemain(int64_t seconds, const std::string& textKey, const std::string& endTextKey,
                       TimeRemainFormatType type = TimeRemainFormatType::HHMMSS, const std::string& color = "");
    void StopUpdateTimeRemain() { Stop(); }

protected:
    void ShowTime(Text& text, double left) override;
};
