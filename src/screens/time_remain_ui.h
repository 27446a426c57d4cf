#pragma once
#include "ui/countdown.h"

// SHORT is for buttons: hours up to 99, then only days.
enum class TimeRemainFormatType { HHMMSS, DDHHMMSS, SHORT };
ENUM_NAMES(TimeRemainFormatType, HHMMSS, DDHHMMSS, SHORT)

// The remaining time of an offer or event.
class TimeRemainUI : public Countdown {
public:
    // Set by StartCountdown. Only OfferButtonUI keeps the value from the template.
    TimeRemainFormatType formatType = TimeRemainFormatType::HHMMSS;
    // The text colours before and during the last day. If lastDayTint is transparent, the colour never changes.
    Tint normalTint{0, 0, 0, 0}, lastDayTint{0, 0, 0, 0};
    FIELDS(Countdown, formatType, normalTint, lastDayTint)

    void StartCountdown(int64_t seconds, TimeRemainFormatType type = TimeRemainFormatType::HHMMSS);
    // `textKey` is a text with {0} for the time, `endTextKey` the text at the end. Both may be empty.
    void StartCountdown(int64_t seconds, const std::string& textKey, const std::string& endTextKey,
                        TimeRemainFormatType type = TimeRemainFormatType::HHMMSS);

protected:
    void ShowTime(Text& text, double left) override;
};
