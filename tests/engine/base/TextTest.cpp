#include "engine/base/text/Text.h"

#include <gtest/gtest.h>

#include "engine/base/DateTime.h"
#include "engine/base/json/Json.h"
#include "engine/base/text/Format.h"
#include "engine/base/text/NumberMarks.h"
#include "engine/base/text/Pattern.h"
#include "engine/time/Clock.h"

using namespace engine;

namespace {

TEST(Text, CountsAndCutsInUtf16Units) {
    const std::string text = "Für 🎹 ♪";
    EXPECT_EQ(TextLength(text), 8u);
    EXPECT_EQ(TextPart(text, 1, 2), "ür");
    EXPECT_EQ(TextPart(text, 4, 2), "🎹");
    EXPECT_EQ(TextPart(text, 4, 1), "\uFFFD");
    EXPECT_EQ(TextPart(text, 7), "♪");
    EXPECT_THROW(TextPart(text, 9), std::out_of_range);
    EXPECT_EQ(FromUtf16(ToUtf16(text)), text);
    EXPECT_EQ(FromUtf16(ToUtf16("a\xC3")), "a\uFFFD");
}

TEST(Text, ChangesCaseInEveryScript) {
    EXPECT_EQ(ToUpper("straße é я ω ı"), "STRAßE É Я Ω I");
    EXPECT_EQ(ToLower("ÀÉĐ ЯΩ İX"), "àéđ яω ix");
    EXPECT_TRUE(SameInAnyCase("Đêm", "đÊM"));
    EXPECT_EQ(WithoutAccents("Gymnopédie, Ü, が, й"), "Gymnopedie, U, が, и");
}

TEST(Text, SplitsJoinsAndTrims) {
    EXPECT_EQ(Split("a,,b", ","), (std::vector<std::string>{"a", "", "b"}));
    EXPECT_EQ(Split(",a,,b,", ",", EmptyParts::Drop), (std::vector<std::string>{"a", "b"}));
    EXPECT_EQ(Split("", ","), std::vector<std::string>{""});
    EXPECT_EQ(Replace("aXXbXX", "XX", "-"), "a-b-");
    EXPECT_EQ(Trim(" \t\u00A0 a b\u3000\n"), "a b");
    EXPECT_EQ(Trim("/a/b//", "/"), "a/b");
    EXPECT_EQ(Trim("  "), "");
}

TEST(Format, ShowsNumbersAsPlayersReadThem) {
    struct Case {
        Argument number;
        const char *form, *text;
    };
    const Case cases[] = {
        {1234567, "N0", "1,234,567"},
        {-1234.5, "N1", "-1,234.5"},
        {999.5, "N0", "1,000"},
        {0.125f, "F2", "0.13"},
        {2.675, "F2", "2.68"},
        {0.05, "F1", "0.1"},
        {-0.001, "F2", "0.00"},
        {0.0, "F1", "0.0"},
        {7, "D2", "07"},
        {-7, "D3", "-007"},
        {255, "X", "FF"},
        {10, "X4", "000A"},
        {-1, "X", "FFFFFFFF"},
        {0.1234, "P1", "12.3%"},
        {0.5, "0.#", "0.5"},
        {2.0, "0.#", "2"},
        {0.04, "0.#", "0"},
        {1.5, "0.00", "1.50"},
        {12345.678, "#,##0.0", "12,345.7"},
        {0.5f, "#.#", ".5"},
        {7, "000", "007"},
        {0.256, "0%", "26%"},
        {61.5f, "#0.000s", "61.500s"},
        {12, "Lv 0", "Lv 12"},
        {0.1f, "", "0.1"},
        {1e20, "", "1E+20"},
        {1.5e-7, "", "1.5E-07"},
        {123456789, "", "123456789"},
        {100.0, "", "100"},
        {std::nan(""), "N0", "NaN"},
        {99.99, "F1", "100.0"},
    };
    for (const Case& c : cases) EXPECT_EQ(FormatNumber(c.number, c.form), c.text) << c.form;
}

TEST(Format, GroupsAsTheLanguageDoes) {
    TheNumberMarks() = {'.', ','};
    EXPECT_EQ(Format("{0:N0} {1:#,##0.#} {1}", 12345, 1234.5), "12.345 1.234,5 1234.5");
    TheNumberMarks() = {};
}

TEST(Format, FillsPlaces) {
    EXPECT_EQ(Format("{0} of {1:N0}{{{2,4}|{2,-4}|}}", "A", 5000u, 1.5f), "A of 5,000{ 1.5|1.5 |}");
    EXPECT_EQ(Format("{1}{0}{1}", true, 'x' - 'w'), "1True1");
    EXPECT_THROW(Format("{1}", 1), std::invalid_argument);
    EXPECT_THROW(Format("{", 1), std::invalid_argument);
    EXPECT_THROW(Format("{x}", 1), std::invalid_argument);
}

struct Dates : testing::Test {
    Dates() {
        TheClock().zoneTicks = [](std::int64_t utc) {  // a summer time in July
            return (DateTime{utc}.Month() == 7 ? 2 : 1) * TimeSpan::kHour;
        };
    }
    ~Dates() override { PerRunBase::EndRun(); }
};

TEST_F(Dates, KnowTheCalendar) {
    const DateTime leap = DateTime::Of(2024, 2, 29, 23, 59, 58);
    EXPECT_EQ(leap.ToText("G"), "2/29/2024 11:59:58 PM");
    EXPECT_EQ(leap.DayOfWeek(), 4);
    EXPECT_EQ(leap.DayOfYear(), 60);
    EXPECT_EQ((leap + TimeSpan::FromSeconds(2)).ToText("yyyyMMdd HH:mm:ss"), "20240301 00:00:00");
    EXPECT_EQ(leap.AddYears(1).ToText("yyyy/MM/dd"), "2025/02/28");
    EXPECT_EQ(DateTime::Of(2024, 1, 31).AddMonths(-2).ToText("d"), "11/30/2023");
    EXPECT_EQ(DateTime::FromUnix(1.5).ToText(), "1970-01-01T00:00:01.5Z");
    EXPECT_EQ(DateTime().ToText("o"), "0001-01-01T00:00:00.0000000");
    EXPECT_THROW(DateTime::Of(2023, 2, 29), std::out_of_range);
    EXPECT_THROW(DateTime() - TimeSpan{1}, std::out_of_range);
}

TEST_F(Dates, MoveBetweenZones) {
    const DateTime summer = DateTime::Of(2024, 7, 1, 12, 0, 0, DateKind::Utc);
    EXPECT_EQ(summer.ToLocal().ToText(), "2024-07-01T14:00:00+02:00");
    EXPECT_EQ(summer.ToLocal().ToUtc().ToText(), "2024-07-01T12:00:00Z");
    EXPECT_EQ(summer.ToLocal().ToText("dd/MM/yyyy HH:mm zz"), "01/07/2024 14:00 +02");
    EXPECT_EQ(DateTime::Of(2024, 1, 1, 12).ToUtc().Hour(), 11);
    EXPECT_TRUE(summer == summer.As(DateKind::None));
}

TEST_F(Dates, AreReadInManyForms) {
    struct Case {
        const char *text, *date;
    };
    const Case cases[] = {
        {"2024-07-01T12:00:00.5Z", "2024-07-01T12:00:00.5Z"},
        {"2024-07-01T12:00:00+07:00", "2024-07-01T07:00:00+02:00"},
        {"2024-07-01 9:05", "2024-07-01T09:05:00"},
        {"12/18/2026 10:51:41 AM", "2026-12-18T10:51:41"},
        {"12/18/2026 12:01:00 am", "2026-12-18T00:01:00"},
        {" 1/2/26 ", "2026-01-02T00:00:00"},
        {"Fri, 18 Dec 2026 10:51:41 GMT", "2026-12-18T10:51:41Z"},
        {"December 18, 2026", "2026-12-18T00:00:00"},
        {"2024-13-01", nullptr},
        {"2024-07-01 25:00", nullptr},
        {"soon", nullptr},
        {"", nullptr},
        {":", nullptr},
        {"13:00 PM", nullptr},
    };
    for (const Case& c : cases) {
        const auto date = DateTime::Parse(c.text);
        ASSERT_EQ(date.has_value(), c.date != nullptr) << c.text;
        if (date) EXPECT_EQ(date->ToText(), c.date) << c.text;
    }
    EXPECT_EQ(DateTime::Parse("20261218105141", "yyyyMMddHHmmss")->ToText("s"), "2026-12-18T10:51:41");
    EXPECT_FALSE(DateTime::Parse("2026-12-18", "yyyy/MM/dd"));
}

TEST_F(Dates, LastAndAreStored) {
    EXPECT_EQ(TimeSpan::FromHours(27.5).ToText(R"(hh\:mm\:ss)"), "03:30:00");
    EXPECT_EQ(TimeSpan::FromHours(27.5).ToText(), "1.03:30:00");
    EXPECT_EQ(TimeSpan::FromText("-1.03:30:00.25"), -(TimeSpan::FromHours(27.5) + TimeSpan::FromSeconds(0.25)));
    std::vector<DateTime> dates{DateTime::Of(2024, 7, 1), DateTime::Of(2024, 7, 1, 1, 2, 3, DateKind::Utc)};
    const std::string text = WriteJson(dates);
    EXPECT_EQ(text, R"(["2024-07-01T00:00:00","2024-07-01T01:02:03Z"])");
    EXPECT_EQ(ToText(ReadJson(dates, text, kReplacingJson)), "");
    EXPECT_EQ(WriteJson(dates), text);
}

TEST(Pattern, FindsNamedGroups) {
    const Pattern query(R"([?&](?P<key>\w[\w.]*)=(?P<value>[^?&]+))");
    const std::string text = "app://open?song=12&from.menu=yes&empty=";
    const auto all = query.FindAll(text);
    ASSERT_EQ(all.size(), 2u);
    EXPECT_EQ(all[0]["key"], "song");
    EXPECT_EQ(all[1]["value"], "yes");
    EXPECT_EQ(all[1][1], "from.menu");
    EXPECT_TRUE(Pattern("MENU", Pattern::Case::Any).IsIn(text));
    EXPECT_FALSE(Pattern("MENU").IsIn(text));
    EXPECT_EQ(Pattern("(a)(b)").Replace("abcab", R"(\2\1)"), "bacba");
    EXPECT_EQ(Pattern("x*").FindAll("axx").size(), 3u);
    EXPECT_TRUE(Pattern(Pattern::Escape("a.b")).IsIn("a.b"));
    EXPECT_THROW(Pattern("("), std::invalid_argument);
}

}  // namespace
