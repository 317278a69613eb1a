#pragma once
#include "engine/base/DateTime.h"

namespace game {

// Times as the game stores them, in ticks, and how long it is until they come.
struct TimeHelper {
    static engine::DateTime UnixTimeStampToDateTime(double unixTimeStamp);
    static double DateTimeToUnixTimeStamp(engine::DateTime dt);  // a local time is counted as if it were universal
    static engine::DateTime ParseLongToDateTime(std::int64_t time) { return {time}; }

    static int GetDifferenceDayBetweenTimestampsWithNow(const std::string& oldstring);  // 0 for what is no number
    static int GetDifferenceDayBetweenTimestampsWithNow(std::int64_t longDay);
    static engine::TimeSpan GetDifferenceTimeSpanBetweenTimestampsWithNow(std::int64_t longDay);  // never negative
    // How long it is until that time; negative once it has passed.
    static engine::TimeSpan GetTimeSpanUTCInServer(std::int64_t dateString, int addMoreHours);
    static engine::TimeSpan GetTimeSpanCountDownLocal(std::int64_t dateString, int addMoreMin);
    static bool IsClosingDate(std::int64_t date);  // still to come

    static engine::DateTime ConvertStringToDate(const std::string& s,
                                                char c);                  // 2024/3/5; 1970 for what makes no sense
    static bool IsNextDay(engine::DateTime prev, engine::DateTime next);  // a later day of the calendar
};

}  // namespace game
