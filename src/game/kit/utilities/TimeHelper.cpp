/*
 * Converts between Unix seconds, ticks and dates, and measures spans from now. Whole numbers
 * passed in are ticks of DateTime, not Unix seconds. Some methods take now from DateTime::Now and
 * others from GlobalService, so two of them need not agree on the same moment.
 */
#include "game/kit/utilities/TimeHelper.h"

#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "game/player/GlobalService.h"

namespace game {
using engine::DateTime;
using engine::TimeSpan;

namespace {

const std::int64_t kEpoch = DateTime::Of(1970, 1, 1).ticks;

}  // namespace

DateTime TimeHelper::UnixTimeStampToDateTime(double unixTimeStamp) { return DateTime::FromUnix(unixTimeStamp); }
// One day after the epoch gives 86400.
double TimeHelper::DateTimeToUnixTimeStamp(DateTime dt) { return TimeSpan{dt.ticks - kEpoch}.TotalSeconds(); }

int TimeHelper::GetDifferenceDayBetweenTimestampsWithNow(const std::string& oldstring) {
    const auto ticks = engine::ParseNumber<std::int64_t>(oldstring);
    // Text that is no number gives 0, just like a moment less than a day ago.
    return ticks ? GetDifferenceDayBetweenTimestampsWithNow(*ticks) : 0;
}
int TimeHelper::GetDifferenceDayBetweenTimestampsWithNow(std::int64_t longDay) {
    // Counts spans of 24 hours, not changes of date: from 23:00 to 01:00 is 0 days, though
    // IsNextDay says yes.
    return (DateTime::Now() - DateTime{longDay}).Days();
}
TimeSpan TimeHelper::GetDifferenceTimeSpanBetweenTimestampsWithNow(std::int64_t longDay) {
    // A distance without sign, the same for past and future.
    return {std::abs((GlobalService::Instance().GetCurrentTime() - DateTime{longDay}).ticks)};
}
TimeSpan TimeHelper::GetTimeSpanUTCInServer(std::int64_t dateString, int addMoreHours) {
    // Positive while the end lies ahead and negative afterwards, as it is not held at 0; the added
    // hours put the end off.
    return DateTime{dateString} - GlobalService::Instance().GetCurrentUTCTime() + TimeSpan::FromHours(addMoreHours);
}
TimeSpan TimeHelper::GetTimeSpanCountDownLocal(std::int64_t dateString, int addMoreMin) {
    return DateTime{dateString} - DateTime::Now() + TimeSpan::FromMinutes(addMoreMin);
}
bool TimeHelper::IsClosingDate(std::int64_t date) {
    // True until the date has passed, its very tick included.
    return date >= GlobalService::Instance().GetCurrentUTCTime().ticks;
}

DateTime TimeHelper::ConvertStringToDate(const std::string& s, char c) {
    const std::vector<std::string> parts = engine::Split(s, std::string_view(&c, 1));
    std::array<int, 3> date{1970, 1, 1};
    for (std::size_t i = 0; i < 3; ++i) {
        const auto number = i < parts.size() ? engine::ParseNumber<int>(parts[i]) : std::nullopt;
        // The order is year, month, day. A missing part or one that is no number gives 1970-01-01
        // as a whole; parts behind the third are ignored.
        if (!number) return DateTime::Of(1970, 1, 1);
        date[i] = *number;
    }
    try {
        // Should the numbers make Of throw, the answer is the same fallback.
        return DateTime::Of(date[0], date[1], date[2]);
    } catch (const std::exception&) { return DateTime::Of(1970, 1, 1); }
}

// Compares dates without the time of day: 23:59 to 00:01 counts, and so does a gap of many days.
bool TimeHelper::IsNextDay(DateTime prev, DateTime next) { return next.Date() > prev.Date(); }

}  // namespace game
