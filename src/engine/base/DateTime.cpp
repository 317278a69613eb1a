/*
 * Turns tick counts into calendar dates and texts, and back. Calendar and FromCalendar translate
 * between ticks and year, month and day. Dates are written and read by the same formats: TakePiece
 * cuts off one piece at a time, ToText appends what it stands for, and Parse has a Scanner read it
 * into Parts, whose Make checks the ranges and applies the zone. Shifts between zones stop at the
 * ends of the calendar, while adding to a date throws beyond them.
 */
#include "engine/base/DateTime.h"

#include <charconv>

#include "engine/base/text/Text.h"
#include "engine/time/Clock.h"

namespace engine {
namespace {

// Day 0 is 1 January of year 1, while std::chrono counts from 1970; this is the distance between
// the two.
constexpr std::int64_t kDaysTo1970 = 719162;
constexpr std::int64_t kLastTick = 3652059 * TimeSpan::kDay - 1;  // of the year 9999
constexpr std::string_view kMonths[] = {"January", "February", "March",     "April",   "May",      "June",
                                        "July",    "August",   "September", "October", "November", "December"};
constexpr std::string_view kWeekdays[] = {"Sunday", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday"};

// Tick 0 becomes day -719162 for std::chrono, which is 1 January of year 1. The division drops the
// time of day.
std::chrono::year_month_day Calendar(std::int64_t ticks) {
    return std::chrono::sys_days(std::chrono::days(ticks / TimeSpan::kDay - kDaysTo1970));
}
// The way back from Calendar, with the time of day added in ticks. Empty for years outside 1 to
// 9999, for days like 30 February and for a time outside one day, so a result lies between 0 and
// kLastTick.
std::optional<DateTime> FromCalendar(int year, int month, int day, std::int64_t time, DateKind kind) {
    const auto date = std::chrono::year(year) / month / day;
    if (year < 1 || year > 9999 || !date.ok() || time < 0 || time >= TimeSpan::kDay) return std::nullopt;
    const std::int64_t days = std::chrono::sys_days(date).time_since_epoch().count() + kDaysTo1970;
    return DateTime{days * TimeSpan::kDay + time, kind};
}
// The zone is asked by UTC ticks, but a local date holds local ones. The first answer, asked as if
// they were UTC, gives a close guess of the UTC moment, and the second is asked there: at 12:00 in
// a zone two hours ahead, that is 10:00. A date of no kind counts as local here.
std::int64_t Offset(const DateTime& d) {  // by which its zone is ahead of UTC then
    const auto& zone = TheClock().zoneTicks;
    return d.kind == DateKind::Utc ? 0 : zone(d.ticks - zone(d.ticks));
}
DateTime Clamped(std::int64_t ticks, DateKind kind) { return {std::clamp<std::int64_t>(ticks, 0, kLastTick), kind}; }

// --- formats: runs of one letter stand for a part of the date, everything else for itself
struct Piece {
    char letter = 0;
    std::size_t count = 0;
    std::string_view literal;
};
// Cuts the first piece off format, which must not be empty. "yyyy-MM" gives y with count 4, then
// the literal "-", then M with count 2. A letter of 0 marks a literal, which is a view into the
// format's own text.
Piece TakePiece(std::string_view& format, std::string_view letters) {
    const char c = format[0];
    if (letters.find(c) != letters.npos) {
        const std::size_t end = std::min(format.find_first_not_of(c), format.size());
        format.remove_prefix(end);
        return {c, end, {}};
    }
    std::size_t from = 0, end = 1;
    // A backslash makes the next character literal even if it is a letter of the format; at the
    // very end it stands for itself.
    if (c == '\\' && format.size() > 1) from = 1, end = 2;
    if (c == '\'' || c == '"') {
        from = 1;
        // A quote that is not closed takes in the rest of the format.
        end = std::min(format.find(c, 1), format.size());
    }
    const Piece piece{0, 0, format.substr(from, end - from)};
    // For 'GMT' end is 4, the closing quote, so five characters go while the literal holds three.
    format.remove_prefix(std::min(end + (c == '\'' || c == '"'), format.size()));
    return piece;
}
constexpr std::string_view kDateLetters = "dMyHhmsfFtzK", kSpanLetters = "dhmsfF";

std::string_view WholeFormat(std::string_view format) {
    static constexpr std::pair<char, std::string_view> letters[] = {
        {'G', "M/d/yyyy h:mm:ss tt"},
        {'g', "M/d/yyyy h:mm tt"},
        {'d', "M/d/yyyy"},
        {'t', "h:mm tt"},
        {'T', "h:mm:ss tt"},
        {'s', "yyyy-MM-ddTHH:mm:ss"},
        {'o', "yyyy-MM-ddTHH:mm:ss.fffffffK"},
        {'R', "ddd, dd MMM yyyy HH:mm:ss 'GMT'"},
    };
    if (format.empty()) return letters[0].second;
    for (const auto& [letter, whole] : letters) {
        if (format.size() == 1 && format[0] == letter) return whole;
    }
    // A lone letter from the table means its whole form, so "%d" is how to ask for the number of
    // the day alone.
    return format.size() > 1 && format[0] == '%' ? format.substr(1) : format;
}

// Pads but does not cut: 7 with two digits is 07, 2026 with two stays 2026. A minus would end up
// behind the zeros.
std::string Padded(std::int64_t number, std::size_t digits) {
    const std::string text = std::to_string(number);
    return std::string(digits > text.size() ? digits - text.size() : 0, '0') + text;
}
// Cuts off and does not round: 2'500'000 ticks are "2500000", which three f write as 250 and three
// F as 25. For a whole second F writes nothing.
std::string Fraction(std::int64_t ticks, const Piece& piece) {
    std::string digits = Padded(ticks % TimeSpan::kSecond, 7).substr(0, piece.count);
    while (piece.letter == 'F' && digits.ends_with('0')) digits.pop_back();
    return digits;
}
// For 330 minutes ahead, a count of 1 writes +5, 2 writes +05 and 3 or more +05:30.
std::string Zone(std::int64_t offset, std::size_t count) {
    const std::int64_t minutes = std::abs(offset) / TimeSpan::kMinute;
    const std::string text = (offset < 0 ? "-" : "+") + Padded(minutes / 60, std::min<std::size_t>(count, 2));
    return count > 2 ? text + ":" + Padded(minutes % 60, 2) : text;
}
std::string Named(std::span<const std::string_view> names, int i, std::size_t count) {
    const std::string_view name = names[static_cast<std::size_t>(i)];
    return std::string(count == 3 ? name.substr(0, 3) : name);
}

// Reads a text piece by piece; whatever does not fit makes it bad for good.
class Scanner {
public:
    explicit Scanner(std::string_view text) : rest(text) {}
    // Leaves digits beyond most for the next piece, so yyyyMMdd can read "20261218". Too few make
    // the scan bad but still return a value, 0 if there are none, so isGood has to be checked
    // before the result is used.
    int Number(std::size_t least, std::size_t most) {
        int value = 0;
        const std::size_t taken = std::min(Digits(), most);
        std::from_chars(rest.data(), rest.data() + taken, value);
        isGood &= taken >= least;
        rest.remove_prefix(taken);
        return value;
    }
    // Each digit is worth a tenth of the one before: "25" gives 2 * 1'000'000 + 5 * 100'000 ticks,
    // a quarter of a second. From the eighth digit on worth is 0. Having no digits is no error.
    std::int64_t Fraction(std::size_t most) {
        std::int64_t ticks = 0, worth = TimeSpan::kSecond / 10;
        for (std::size_t i = std::min(Digits(), most); i > 0; --i, worth /= 10) {
            ticks += worth * (rest[0] - '0');
            rest.remove_prefix(1);
        }
        return ticks;
    }
    int Name(std::span<const std::string_view> names) {  // whole or its first three letters
        for (std::size_t i = 0; i < names.size(); ++i) {
            // The whole name goes first: otherwise "January" would match as Jan and leave "uary"
            // to spoil the next piece.
            for (const std::string_view name : {names[i], names[i].substr(0, 3)}) {
                if (Word(name)) return static_cast<int>(i);
            }
        }
        isGood = false;
        return 0;
    }
    // A miss changes nothing, not even isGood, so this also serves to try optional parts.
    bool Word(std::string_view word) {
        if (!SameInAnyCase(rest.substr(0, word.size()), word)) return false;
        rest.remove_prefix(word.size());
        return true;
    }
    std::size_t Digits() const { return std::min(rest.find_first_not_of("0123456789"), rest.size()); }

    std::string_view rest;
    bool isGood = true;
};

// What a text says of a date; what it does not mention stays as it is here.
struct Parts {
    int year = 1, month = 1, day = 1, hour = 0, minute = 0, second = 0;
    std::int64_t fraction = 0;
    std::optional<bool> isAfternoon;
    std::optional<std::int64_t> zone;
    bool isUtc = false;

    // The ranges are checked only here because the format decides the order of the parts: PM may
    // be read before its hour.
    std::optional<DateTime> Make() const {
        int h = hour;
        if (isAfternoon) {
            if (h < 1 || h > 12) return std::nullopt;
            // 12 AM becomes 0 and 12 PM becomes 12, since 12 % 12 is 0; 3 PM becomes 15.
            h = h % 12 + (*isAfternoon ? 12 : 0);
        }
        if (h > 23 || minute > 59 || second > 59) return std::nullopt;
        const std::int64_t time =
            h * TimeSpan::kHour + minute * TimeSpan::kMinute + second * TimeSpan::kSecond + fraction;
        const auto date = FromCalendar(year, month, day, time, zone ? DateKind::Utc : DateKind::None);
        if (!date || !zone || isUtc) return date;
        // The offset says how far the zone is ahead, so it is taken off: 21:05:30+02:00 is
        // 19:05:30 UTC, which then moves to the clock's zone.
        return Clamped(date->ticks - *zone, DateKind::Utc).ToLocal();
    }
    void ReadZone(Scanner& scan) {
        isUtc = scan.Word("Z") || scan.Word("GMT");
        // Set for Z and GMT too, since Make tells by it that a zone was named at all.
        zone = 0;
        if (isUtc) return;
        const bool isWest = scan.Word("-");
        scan.isGood &= isWest || scan.Word("+");
        const std::int64_t hours = scan.Number(1, 2);
        // The colon and the minutes may be absent: +05:30, +0530 and +5 can all be read.
        scan.Word(":");
        const std::int64_t minutes = scan.Digits() ? scan.Number(2, 2) : 0;
        zone = (isWest ? -1 : 1) * (hours * TimeSpan::kHour + minutes * TimeSpan::kMinute);
    }
    void ReadHalf(Scanner& scan) {
        isAfternoon = scan.Word("PM");
        scan.isGood &= *isAfternoon || scan.Word("AM");
    }
    void ReadTime(Scanner& scan) {  // 9:05, 9:05:30.25 PM, 21:05:30+02:00
        hour = scan.Number(1, 2);
        scan.isGood &= scan.Word(":");
        minute = scan.Number(1, 2);
        if (scan.Word(":")) second = scan.Number(1, 2);
        // Takes all the digits, though ticks hold only seven; those left behind would be read as a
        // zone.
        if (scan.Word(".")) fraction = scan.Fraction(scan.Digits());
        scan.Word(" ");
        // The last letter decides, so GMT, Z and offsets go on to ReadZone.
        if (scan.rest.ends_with('M') || scan.rest.ends_with('m')) ReadHalf(scan);
        if (!scan.rest.empty()) ReadZone(scan);
        scan.isGood &= scan.rest.empty();
    }
};

}  // namespace

TimeSpan TimeSpan::FromText(std::string_view text) {
    Scanner scan(text);
    const bool isNegative = scan.Word("-");
    std::int64_t days = 0, hours = scan.Number(1, 8), minutes = 0, seconds = 0, fraction = 0;
    // The first number counts as hours until a dot shows that it was days: in "1.02:03:04.5" the 1
    // moves to days and 02 is read as the hours.
    if (scan.Word(".")) {
        days = hours;
        hours = scan.Number(1, 2);
    }
    if (scan.Word(":")) {
        minutes = scan.Number(1, 2);
        if (scan.Word(":")) seconds = scan.Number(1, 2);
        if (scan.Word(".")) fraction = scan.Fraction(7);
    } else {  // a number alone counts days
        days = hours;
        hours = 0;
    }
    // Hours over 23 have to be written as days: "25:00" throws, "1.01:00" is read. An eighth digit
    // of the fraction is still in rest here and throws too.
    if (!scan.isGood || !scan.rest.empty() || hours > 23 || minutes > 59 || seconds > 59) {
        throw std::invalid_argument("not a length of time: " + std::string(text));
    }
    const std::int64_t ticks = days * kDay + hours * kHour + minutes * kMinute + seconds * kSecond + fraction;
    return {isNegative ? -ticks : ticks};
}
// Sign and days are added here because the format writes its parts without a sign: minus 36 hours
// gives "-1.12:00:00".
std::string TimeSpan::ToText() const {
    const std::string sign = ticks < 0 ? "-" : "", days = Days() != 0 ? std::to_string(std::abs(Days())) + "." : "";
    return sign + days + ToText(ticks % kSecond == 0 ? R"(hh\:mm\:ss)" : R"(hh\:mm\:ss\.fffffff)");
}
std::string TimeSpan::ToText(std::string_view format) const {
    std::string text;
    if (format.size() > 1 && format[0] == '%') format.remove_prefix(1);
    while (!format.empty()) {
        const Piece piece = TakePiece(format, kSpanLetters);
        switch (piece.letter) {
            case 'd': text += Padded(std::abs(Days()), piece.count); break;
            case 'h': text += Padded(std::abs(Hours()), piece.count); break;
            case 'm': text += Padded(std::abs(Minutes()), piece.count); break;
            case 's': text += Padded(std::abs(Seconds()), piece.count); break;
            case 'f':
            case 'F': text += Fraction(std::abs(ticks), piece); break;
            default: text += piece.literal;
        }
    }
    return text;
}

DateTime DateTime::Now() { return UtcNow().ToLocal(); }
DateTime DateTime::UtcNow() { return {TheClock().UtcTicks(), DateKind::Utc}; }
DateTime DateTime::Of(int year, int month, int day, int hour, int minute, int second, DateKind kind) {
    const std::int64_t time = hour * TimeSpan::kHour + minute * TimeSpan::kMinute + second * TimeSpan::kSecond;
    const auto date = FromCalendar(year, month, day, time, kind);
    // The total alone would let minute 90 pass as half past one, so the parts are checked as well.
    if (!date || hour > 23 || minute > 59 || second > 59) throw std::out_of_range("no calendar has that day");
    return *date;
}
DateTime DateTime::FromUnix(double seconds) {
    return DateTime{kDaysTo1970 * TimeSpan::kDay, DateKind::Utc} + TimeSpan::FromSeconds(seconds);
}
double DateTime::UnixSeconds() const { return TimeSpan{ToUtc().ticks - kDaysTo1970 * TimeSpan::kDay}.TotalSeconds(); }

int DateTime::Year() const { return static_cast<int>(Calendar(ticks).year()); }
int DateTime::Month() const { return static_cast<int>(static_cast<unsigned>(Calendar(ticks).month())); }
int DateTime::Day() const { return static_cast<int>(static_cast<unsigned>(Calendar(ticks).day())); }
int DateTime::DayOfYear() const { return (Date() - Of(Year(), 1, 1)).Days() + 1; }
// Day 0 was a Monday, so one is added to make Sunday 0.
int DateTime::DayOfWeek() const { return static_cast<int>((ticks / TimeSpan::kDay + 1) % 7); }
DateTime DateTime::AddMonths(int months) const {
    auto date = Calendar(ticks) + std::chrono::months(months);
    // Adding months keeps the day as it is, so 31 January plus one gives 31 February, which
    // becomes the 28th or 29th.
    if (!date.ok()) date = date.year() / date.month() / std::chrono::last;
    const int year = static_cast<int>(date.year());
    const auto moved = FromCalendar(year, static_cast<int>(static_cast<unsigned>(date.month())),
                                    static_cast<int>(static_cast<unsigned>(date.day())), Time().ticks, kind);
    if (!moved) throw std::out_of_range("a date beyond the calendar");
    return *moved;
}
DateTime operator+(DateTime a, TimeSpan b) {
    std::int64_t ticks = 0;
    // After an overflow ticks holds a wrapped number that could look valid, so the range alone
    // would not do.
    if (__builtin_add_overflow(a.ticks, b.ticks, &ticks) || ticks < 0 || ticks > kLastTick) {
        throw std::out_of_range("a date beyond the calendar");
    }
    return {ticks, a.kind};
}
DateTime DateTime::ToLocal() const {
    // A local date must not be shifted a second time. ToUtc needs no such test, as Offset is 0 for
    // UTC.
    if (kind == DateKind::Local) return *this;
    return Clamped(ticks + TheClock().zoneTicks(ticks), DateKind::Local);
}
DateTime DateTime::ToUtc() const { return Clamped(ticks - Offset(*this), DateKind::Utc); }

std::string DateTime::ToText() const {
    // F drops zeros at the end but the dot before it is a literal, so whole seconds take the
    // format without one.
    return ToText(ticks % TimeSpan::kSecond == 0 ? "yyyy-MM-ddTHH:mm:ssK" : "yyyy-MM-ddTHH:mm:ss.FFFFFFFK");
}
std::string DateTime::ToText(std::string_view format) const {
    std::string text;
    format = WholeFormat(format);
    while (!format.empty()) {
        const Piece piece = TakePiece(format, kDateLetters);
        const std::size_t count = piece.count;
        switch (piece.letter) {
            case 'y': text += Padded(count < 3 ? Year() % 100 : Year(), count); break;
            case 'M': text += count < 3 ? Padded(Month(), count) : Named(kMonths, Month() - 1, count); break;
            case 'd': text += count < 3 ? Padded(Day(), count) : Named(kWeekdays, DayOfWeek(), count); break;
            case 'H': text += Padded(Hour(), count); break;
            // Midnight and noon both give 12, and 13 gives 1.
            case 'h': text += Padded((Hour() + 11) % 12 + 1, count); break;
            case 'm': text += Padded(Minute(), count); break;
            case 's': text += Padded(Second(), count); break;
            case 'f':
            case 'F': text += Fraction(ticks, piece); break;
            case 't': text += std::string_view(Hour() < 12 ? "AM" : "PM").substr(0, count); break;
            case 'z': text += Zone(Offset(*this), count); break;
            // A date of no kind writes nothing, so it reads back without a zone.
            case 'K':
                if (kind == DateKind::Utc) text += 'Z';
                if (kind == DateKind::Local) text += Zone(Offset(*this), 3);
                break;
            default: text += piece.literal;
        }
    }
    return text;
}

std::optional<DateTime> DateTime::Parse(std::string_view text, std::string_view format) {
    Scanner scan(text);
    Parts parts;
    format = WholeFormat(format);
    while (!format.empty() && scan.isGood) {
        const Piece piece = TakePiece(format, kDateLetters);
        const std::size_t count = piece.count;
        // A single letter takes one or two digits, a longer run exactly as many as it has letters.
        const auto number = [&] { return scan.Number(count, std::max<std::size_t>(count, 2)); };
        switch (piece.letter) {
            case 'y':
                parts.year = number();
                // 49 becomes 2049 and 50 becomes 1950.
                if (count < 3) parts.year += parts.year < 50 ? 2000 : 1900;
                break;
            case 'M': parts.month = count < 3 ? number() : scan.Name(kMonths) + 1; break;
            case 'd':
                if (count < 3) parts.day = number();
                else scan.Name(kWeekdays);
                break;
            case 'H':
            case 'h': parts.hour = number(); break;
            case 'm': parts.minute = number(); break;
            case 's': parts.second = number(); break;
            case 'f':
            case 'F': parts.fraction = scan.Fraction(count); break;
            case 't': parts.ReadHalf(scan); break;
            case 'K':
                // K may have written nothing, so the text may end here; z demands a zone.
                if (scan.rest.empty()) break;
                [[fallthrough]];
            case 'z': parts.ReadZone(scan); break;
            default: scan.isGood &= scan.Word(piece.literal);
        }
    }
    return scan.isGood && scan.rest.empty() ? parts.Make() : std::nullopt;
}

std::optional<DateTime> DateTime::Parse(std::string_view text) {
    static constexpr std::string_view ways[] = {"yyyy-M-d",        "yyyy/M/d",    "M/d/yyyy",
                                                "M/d/yy",          "M-d-yyyy",    "d MMM yyyy",
                                                "ddd, d MMM yyyy", "MMM d, yyyy", "ddd, MMM d, yyyy"};
    const std::string all = Trim(text);
    std::string_view day = all;
    Parts parts;
    if (const std::size_t colon = all.find(':'); colon != all.npos) {
        // Steps back from the first colon over the digits of the hour: in "2026-12-18T10:51" the T
        // is at 10 and the time starts at 11. If nothing stands before the hour, npos + 1 wraps to
        // 0, and a time without a date is refused.
        const std::size_t time = all.find_last_not_of("0123456789", colon - 1) + 1;
        Scanner scan(day.substr(time));
        parts.ReadTime(scan);
        if (!scan.isGood || time == 0) return std::nullopt;
        day = day.substr(0, time - 1);  // without the blank or T between them
    }
    // The first way that fits wins. 3/4/2026 is 4 March, and as yyyy demands four digits, 3/4/26
    // passes on to M/d/yy.
    for (const std::string_view way : ways) {
        const auto date = Parse(day, way);
        if (!date) continue;
        // The day joins the time already in parts, so Make applies the zone to both together; an
        // offset may carry the date past midnight.
        parts.year = date->Year();
        parts.month = date->Month();
        parts.day = date->Day();
        return parts.Make();
    }
    return std::nullopt;
}
DateTime DateTime::FromText(std::string_view text) {
    const auto date = Parse(text);
    if (!date) throw std::invalid_argument("not a date: " + std::string(text));
    return *date;
}

}  // namespace engine
