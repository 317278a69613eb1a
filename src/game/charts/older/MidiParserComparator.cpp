/*
 * Runs two parsers on the same chart and logs how their results differ. CompareParsers runs A,
 * then B, each through RunParser, which records result, error, time and heap use. When both have a
 * result, CompareResults adds totals, note differences and map differences to one Report, which
 * LogChunked writes out in pieces. Both runs share the file object, so whatever the first leaves
 * in it is there for the second.
 */
#include "game/charts/older/MidiParserComparator.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "engine/base/Log.h"
#include "engine/host/Memory.h"
#include "game/charts/Elapsed.h"
#include "game/charts/midi/IMidiNoteParser.h"

namespace game::midi {

namespace {

constexpr std::size_t kMaxLogLength = 14000;
// An absolute tolerance for times, durations and speeds; integers must match exactly.
constexpr float kSame = 0.0001f;

struct Run {
    std::string parser;
    std::optional<MidiNoteParserResult> result;
    std::string error;
    double milliseconds = 0, kilobytes = 0;
};

Run RunParser(const ISongData& song, engine::MidiFile& file, const ChartTracks& tracks, IMidiNoteParser& parser) {
    Run run;
    run.parser = parser.Name();
    // The result is copied, since the reference is only sure to hold during the callback. Both
    // callbacks write into the local run, so they must not be called after this function returns.
    const ChartCallbacks callbacks{
        .OnComplete = [&](const MidiNoteParserResult& result) { run.result = result; },
        .OnError = [&](const MidiNoteParserError& error) { run.error = error.Reason; },
    };
    const auto before = static_cast<double>(engine::MeasureHeap().used);
    const Elapsed elapsed;
    try {
        // An exception becomes the run's error, replacing one reported through OnError, so a
        // failing parser does not stop the comparison.
        parser.ParseDataME(song, file, tracks, callbacks);
    } catch (const std::exception& failure) { run.error = failure.what(); }
    run.milliseconds = elapsed.Milliseconds();
    // Computed as double because the heap may have shrunk meanwhile, which gives a negative
    // figure.
    run.kilobytes = (static_cast<double>(engine::MeasureHeap().used) - before) / 1024;
    return run;
}

class Report {
public:
    template <class... A>
    void Line(fmt::format_string<A...> format, A&&... values) {
        fmt::format_to(std::back_inserter(text_), format, std::forward<A>(values)...);
        text_ += '\n';
    }
    const std::string& Text() const { return text_; }

private:
    std::string text_;
};

bool Same(float a, float b) { return std::abs(a - b) <= kSame; }
bool Same(int a, int b) { return a == b; }
std::string Shown(float value) { return fmt::format("{:.2f}", value); }
std::string Shown(int value) { return fmt::format("{}", value); }

// A missing map has no entries, and yet is not the same as an empty one.
template <class V>
struct MapComparison {
    using Map = std::optional<std::vector<std::pair<float, V>>>;
    const char* name;
    // A's value comes first, B's second. Keys are compared exactly: times that differ by a hair
    // make two entries, each with one side missing, even though they print alike.
    std::map<float, std::pair<std::optional<V>, std::optional<V>>> values;
    // Counts entries, not distinct times, so a repeated time counts twice although its last value
    // replaces the earlier one.
    std::size_t countA = 0, countB = 0;
    bool matches = true;

    MapComparison(const char* mapName, const Map& a, const Map& b) : name(mapName) {
        if (a)
            for (const auto& [time, value] : *a) values[time].first = value, countA++;
        if (b)
            for (const auto& [time, value] : *b) values[time].second = value, countB++;
        // If one map is missing and the other empty, the counts are both 0 and yet the verdict is
        // that values differ.
        matches = a.has_value() == b.has_value();
        for (const auto& [time, pair] : values) matches &= IsSame(pair);
    }
    static bool IsSame(const std::pair<std::optional<V>, std::optional<V>>& pair) {
        return pair.first && pair.second && Same(*pair.first, *pair.second);
    }
    void Summarise(Report& report) const {
        const char* verdict = matches ? "✓" : countA == countB ? "✗ values differ" : "✗ count differs";
        report.Line("{}: [A]={}  [B]={}  {}", name, countA, countB, verdict);
    }
    void List(Report& report) const {
        if (matches) return;
        report.Line("{} Diffs:", name);
        const auto shown = [](const std::optional<V>& value) { return value ? Shown(*value) : "—"; };
        for (const auto& [time, pair] : values)
            if (!IsSame(pair)) report.Line("  key={:.2f}  [A]={}  [B]={}", time, shown(pair.first), shown(pair.second));
    }
};

// Empty when the notes agree, which CompareNotes relies on. Times are compared more finely than
// they are printed, so 1.001 against 1.002 is listed as 1.00/1.00.
std::string Differences(const NoteData& a, const NoteData& b) {
    std::vector<std::string> found;
    if (a.type != b.type) found.push_back(fmt::format("type={}/{}", ToString(a.type), ToString(b.type)));
    if (a.laneIndex != b.laneIndex) found.push_back(fmt::format("lane={}/{}", a.laneIndex, b.laneIndex));
    if (!Same(a.timeAppear, b.timeAppear)) found.push_back(fmt::format("t={:.2f}/{:.2f}", a.timeAppear, b.timeAppear));
    if (!Same(a.duration, b.duration)) found.push_back(fmt::format("dur={:.2f}/{:.2f}", a.duration, b.duration));
    if (a.mood != b.mood) found.push_back(fmt::format("mood={}/{}", a.mood, b.mood));
    return fmt::format("{}", fmt::join(found, " | "));
}

// Notes are paired by position, not by time: one extra note near the start of a list shifts all
// those after it and can make them all count as different. Lines are gathered apart because the
// heading needs their number.
void CompareNotes(const NoteList& a, const NoteList& b, Report& report) {
    Report lines;
    int count = 0;
    for (std::size_t i = 0; i < std::max(a.size(), b.size()); i++) {
        if (i < a.size() && i < b.size()) {
            const std::string differences = Differences(*a[i], *b[i]);
            if (differences.empty()) continue;
            lines.Line("  #{} type=[A]{}/[B]{} midiTimeOn=[A]{:.2f}/[B]{:.2f}  diff: {}", i, ToString(a[i]->type),
                       ToString(b[i]->type), static_cast<float>(a[i]->midiTimeOn), static_cast<float>(b[i]->midiTimeOn),
                       differences);
        } else {
            const bool onlyA = i < a.size();
            const NoteData& note = onlyA ? *a[i] : *b[i];
            lines.Line("  #{} only in {}: type={} midiTimeOn={:.2f}", i, onlyA ? "[A]" : "[B]", ToString(note.type),
                       static_cast<float>(note.midiTimeOn));
        }
        count++;
    }
    if (count == 0) return report.Line("Note Diffs: ✓ none");
    report.Line("Note Diffs ({}):", count);
    // Line adds a newline of its own, so the last one of the collected text is cut off; with a
    // count above 0 the text is not empty.
    report.Line("{}", std::string_view(lines.Text()).substr(0, lines.Text().size() - 1));
}

void CompareResults(const MidiNoteParserResult& a, const MidiNoteParserResult& b, Report& report) {
    const float tiles = std::abs(a.TickPerTile - b.TickPerTile);
    report.Line("TickPerTile: [A]={:.2f}  [B]={:.2f}  {}", a.TickPerTile, b.TickPerTile,
                tiles < 0.001f ? "✓" : fmt::format("✗ Δ{:.2f}", tiles));
    // Sizes are unsigned, so they are cast before subtracting: 97 notes against 100 give -3 and
    // not a huge number.
    const auto more = static_cast<long>(b.NotesList.size()) - static_cast<long>(a.NotesList.size());
    report.Line("Notes: [A]={}  [B]={}  {}", a.NotesList.size(), b.NotesList.size(),
                more == 0 ? "✓" : fmt::format("✗ Δ{}{}", more > 0 ? "+" : "", more));
    const MapComparison<int> moods("MoodMap", a.MoodMap, b.MoodMap);
    const MapComparison<float> speeds("SpeedTempo", a.SpeedTempo, b.SpeedTempo);
    moods.Summarise(report);
    speeds.Summarise(report);
    CompareNotes(a.NotesList, b.NotesList, report);
    moods.List(report);
    speeds.List(report);
    report.Line("==================================");
}

}  // namespace

void CompareParsers(const ISongData& song, engine::MidiFile& file, const ChartTracks& tracks, IMidiNoteParser& a,
                    IMidiNoteParser& b) {
    const Run runA = RunParser(song, file, tracks, a);
    const Run runB = RunParser(song, file, tracks, b);
    Report report;
    report.Line("===== MIDI PARSER COMPARISON =====");
    for (const auto& [label, run] : {std::pair("A", &runA), {"B", &runB}})
        report.Line("[{}] {}  —  {:.2f} ms  |  GC: {:.1f} KB", label, run->parser, run->milliseconds, run->kilobytes);
    if (!runA.error.empty()) report.Line("[!] [A] error: {}", runA.error);
    if (!runB.error.empty()) report.Line("[!] [B] error: {}", runB.error);
    // A run can hold both an error and a result, so this asks for the results and not for the
    // absence of errors.
    if (runA.result && runB.result) CompareResults(*runA.result, *runB.result, report);
    LogChunked(report.Text());
}

// Splits only at line ends. A line longer than the limit is logged whole in a part of its own, and
// the part heading is not counted towards the limit.
void LogChunked(const std::string& text) {
    if (text.size() <= kMaxLogLength) return engine::Log(text);
    std::string chunk;
    int part = 1;
    const auto flush = [&] {
        // Nothing is logged for an empty chunk, as when the very first line is too long, so part
        // numbers have no gaps.
        if (!chunk.empty()) engine::Log(fmt::format("[Part {}]\n{}", part++, chunk));
        chunk.clear();
    };
    for (std::size_t start = 0; start < text.size();) {
        // Without a further newline find gives npos, which the minimum turns into the end of the
        // text.
        const std::size_t end = std::min(text.find('\n', start), text.size());
        // The 1 stands for the newline: 13,990 characters and a line of 20 make 14,011, so the
        // chunk is logged first.
        if (chunk.size() + (end - start) + 1 > kMaxLogLength) flush();
        chunk.append(text, start, end - start) += '\n';
        start = end + 1;
    }
    flush();
}

}  // namespace game::midi
