#include "game/kit/KeptDate.h"

#include <fmt/format.h>

#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"

namespace game {
namespace {

using engine::DateTime;

constexpr const char* kMended = "mended_dates";  // "NOW=WAS;...", in ticks
constexpr std::size_t kMostKept = 24;

struct Mended {
    std::int64_t now = 0, was = 0;
    // Saves keep a date to the tick, the second or the day, as what it was shows.
    bool Became(std::int64_t ticks) const {
        std::int64_t unit = 1;
        for (const std::int64_t coarser : {engine::TimeSpan::kSecond, engine::TimeSpan::kDay}) {
            if (was % coarser == 0) unit = coarser;
        }
        return ticks == now || ticks == now - now % unit;
    }
};

std::vector<Mended> ReadMended() {
    std::vector<Mended> all;
    for (const std::string& pair : engine::Split(engine::ThePreferences().Text(kMended), ";")) {
        const std::vector<std::string> ticks = engine::Split(pair, "=");
        if (ticks.size() != 2) continue;
        all.push_back({engine::ParseNumber<std::int64_t>(ticks[0]).value_or(0),
                       engine::ParseNumber<std::int64_t>(ticks[1]).value_or(0)});
    }
    return all;
}

void Keep(std::vector<Mended> all) {
    if (all.size() > kMostKept) all.erase(all.begin());
    std::vector<std::string> pairs;
    for (const Mended& one : all) pairs.push_back(fmt::format("{}={}", one.now, one.was));
    engine::ThePreferences().SetText(kMended, engine::Join(pairs, ";"));
    engine::ThePreferences().Save();
}

bool IsAhead(DateTime date, DateTime now) { return date - now > engine::TimeSpan{engine::TimeSpan::kDay}; }

}  // namespace

bool MendPastDate(DateTime& date, DateTime now) {
    std::vector<Mended> all = ReadMended();
    DateTime was = date;
    for (const Mended& one : all) {
        if (one.Became(date.ticks)) was.ticks = one.was;
    }
    if (!IsAhead(was, now)) return std::exchange(date, was).ticks != was.ticks;
    if (!IsAhead(date, now)) return false;
    // A game that was killed has not saved what was mended here. It counts from the first time on, not anew each start.
    for (const Mended& one : all) {
        if (one.was != was.ticks || IsAhead(DateTime{one.now}, now)) continue;
        date.ticks = one.now;
        return true;
    }
    while (std::ranges::count(all, now.ticks, &Mended::now) > 0) ++now.ticks;  // others were mended in this frame
    all.push_back({now.ticks, was.ticks});
    Keep(std::move(all));
    date = now;
    return true;
}

}  // namespace game
