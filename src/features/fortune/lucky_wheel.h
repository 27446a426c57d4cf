#pragma once
#include "base/content_check.h"
#include "design/design_table.h"
#include "design/goods/gifts.h"
#include "screens/rewards/reward_item_ui.h"
#include "ui/text.h"

// A segment of the wheel: its gift, and how likely the wheel stops there.
class WheelSegmentUI : public Component {
public:
    Ref<RewardItemUI> gift;
    Ref<Text> chance;
    Ref<Node> wonMark;
    FIELDS(Component, gift, chance, wonMark)
};

// A wheel of gifts that turns below a pointer. It only shows the result: the caller draws the segment before the spin.
class LuckyWheel : public Component {
public:
    Ref<Node> disc;                     // its children are the segments, clockwise from the top
    Vec2 duration{3, 5}, turns{8, 10};  // random between x and y; duration: in seconds
    FIELDS(Component, disc, duration, turns)

    void Show(const Gifts& gifts, const std::vector<double>& weights, const std::vector<int>& won = {});
    void JumpTo(int segment);
    void SpinTo(int segment, const Delegate<>& onStopped);

private:
    void SetAngle(float angle);
    float AngleOf(int segment) const { return 360 * float(segment) / float(std::max<size_t>(m_segments.size(), 1)); }
    std::vector<WheelSegmentUI*> m_segments;
};

// Reports a table that does not have a row for each segment of a screen's wheel, since the wheel then shows no gifts.
//     static const WheelCheck dailyWheelCheck("DailyFortune", dailyWheel);
class WheelCheck : ContentCheck {
public:
    template<class T>
    WheelCheck(const char* screen, const DesignTable<T>& table)
        : ContentCheck(std::string("wheel of ") + screen, [screen, &table](Faults& faults) {
              CheckRowCount(screen, table.file, table.RowsIn(DesignTables::LoadIgnoringFaults()).size(), faults);
          }) {}

private:
    static void CheckRowCount(const char* screen, const std::string& table, size_t rows, Faults& faults);
};
