#pragma once
// Dates as saves and tables keep them: 100 ns ticks since year 1, with a note whose time it is.
#include "engine/base/types/Type.h"

namespace engine {

// A length of time.
struct TimeSpan {
    static constexpr std::int64_t kSecond = 10'000'000, kMinute = 60 * kSecond, kHour = 60 * kMinute, kDay = 24 * kHour;
    static TimeSpan FromSeconds(double seconds) { return {static_cast<std::int64_t>(std::llround(seconds * kSecond))}; }
    static TimeSpan FromMinutes(double minutes) { return FromSeconds(minutes * 60); }
    static TimeSpan FromHours(double hours) { return FromSeconds(hours * 3600); }
    static TimeSpan FromDays(double days) { return FromSeconds(days * 86400); }
    static TimeSpan FromText(std::string_view text);  // "1.02:03:04.5"; throws for others

    double TotalSeconds() const { return static_cast<double>(ticks) / kSecond; }
    double TotalMinutes() const { return static_cast<double>(ticks) / kMinute; }
    double TotalHours() const { return static_cast<double>(ticks) / kHour; }
    int Days() const { return static_cast<int>(ticks / kDay); }
    int Hours() const { return static_cast<int>(ticks / kHour % 24); }
    int Minutes() const { return static_cast<int>(ticks / kMinute % 60); }
    int Seconds() const { return static_cast<int>(ticks / kSecond % 60); }
    int Milliseconds() const { return static_cast<int>(ticks / 10'000 % 1000); }

    std::string ToText() const;                         // the form that FromText reads
    std::string ToText(std::string_view format) const;  // hh\:mm\:ss

    std::int64_t ticks = 0;
    friend auto operator<=>(const TimeSpan&, const TimeSpan&) = default;
    friend TimeSpan operator+(TimeSpan a, TimeSpan b) { return {a.ticks + b.ticks}; }
    friend TimeSpan operator-(TimeSpan a, TimeSpan b) { return {a.ticks - b.ticks}; }
    friend TimeSpan operator-(TimeSpan a) { return {-a.ticks}; }
    DESCRIBED(TimeSpan, ticks)
};

enum class DateKind : std::uint8_t { None, Utc, Local };

// Comparing and subtracting look at the ticks alone, whoever's time they are.
struct DateTime {
    static DateTime Now();  // of the run's clock, in its zone
    static DateTime UtcNow();
    static DateTime Of(int year, int month, int day, int hour = 0, int minute = 0, int second = 0,
                       DateKind kind = DateKind::None);  // throws for a day that no calendar has
    static DateTime FromUnix(double seconds);            // UTC

    int Year() const;
    int Month() const;
    int Day() const;
    int DayOfYear() const;
    int DayOfWeek() const;  // from Sunday, 0
    int Hour() const { return Time().Hours(); }
    int Minute() const { return Time().Minutes(); }
    int Second() const { return Time().Seconds(); }
    TimeSpan Time() const { return {ticks % TimeSpan::kDay}; }  // since midnight
    DateTime Date() const { return {ticks - Time().ticks, kind}; }
    DateTime AddMonths(int months) const;  // the 31st becomes the last day of a shorter month
    DateTime AddYears(int years) const { return AddMonths(years * 12); }
    double UnixSeconds() const;  // what is not UTC is taken as local time

    // A date of no kind is taken to be in the other zone.
    DateTime ToLocal() const;
    DateTime ToUtc() const;
    DateTime As(DateKind other) const { return {ticks, other}; }

    // The form of JSON: 2026-12-18T10:51:41.5Z
    std::string ToText() const;
    // A format like "yyyy/MM/dd HH:mm:ss", or a letter: G "12/18/2026 10:51:41 AM", d t its halves, g without seconds,
    // o with all digits, s sortable, R as web servers write it.
    std::string ToText(std::string_view format) const;
    // Most ways to write a date in English or by the standard; what names a zone becomes local time, "Z" stays UTC.
    static std::optional<DateTime> Parse(std::string_view text);
    static std::optional<DateTime> Parse(std::string_view text, std::string_view format);  // exactly so
    static DateTime FromText(std::string_view text);                                       // throws for others

    std::int64_t ticks = 0;
    DateKind kind = DateKind::None;
    friend bool operator==(DateTime a, DateTime b) { return a.ticks == b.ticks; }
    friend auto operator<=>(DateTime a, DateTime b) { return a.ticks <=> b.ticks; }
    friend TimeSpan operator-(DateTime a, DateTime b) { return {a.ticks - b.ticks}; }
    friend DateTime operator+(DateTime a, TimeSpan b);  // throws beyond the years 1 to 9999
    friend DateTime operator-(DateTime a, TimeSpan b) { return a + -b; }
    DESCRIBED(DateTime, ticks)
};

}  // namespace engine
