#include "base/online/event_schedule.h"

#include <gtest/gtest.h>

// Whatever the server sends, the events that can be read take place.
TEST(EventList, SkipsUnreadableEntries) {
    struct Case {
        const char* text;
        bool isList;
        std::vector<int> types;
    };
    for (const Case& one : {Case{R"([{"0":"a","1":5,"4":1,"5":9}])", true, {5}},
                            {R"([null,{"0":"a","1":"five"},{"0":"b","1":38}])", true, {38}},
                            {R"([{"0":"a","1":35},{"0":"b","1":35}])", true, {35}},
                            {"{\"error\":1}", false, {35}},
                            {"<html>", false, {35}},
                            {"null", true, {}},
                            {"[]", true, {}}}) {
        EXPECT_EQ(EventSchedule::ReplaceWith(one.text), one.isList) << one.text;
        std::vector<int> types;
        for (const ScheduledEvent& event : EventSchedule::All()) types.push_back(event.type);
        EXPECT_EQ(types, one.types) << one.text;
    }
}
