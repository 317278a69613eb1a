#include "ChartDrawing.h"

#include <fmt/format.h>

using game::NoteData;
using game::NoteDataType;

namespace {

constexpr float kColumnSeconds = 12;
constexpr float kSecond = 60;  // its height
constexpr float kLane = 22;
constexpr float kColumn = 4 * kLane + 46;
constexpr float kTop = 30, kLeft = 30;
constexpr float kTap = 9;  // the height of a tap

struct Look {
    NoteDataType type;
    const char* color;
    const char* name;
};
constexpr Look kLooks[] = {
    {NoteDataType::Single, "#3DE8FF", "short"},
    {NoteDataType::Multi, "#5B8CFF", "long"},
    {NoteDataType::Dual_Single, "#FF4FA3", "dual short"},
    {NoteDataType::Dual_Multi, "#C04FFF", "dual long"},
    {NoteDataType::Slide, "#FFD166", "slide"},
    {NoteDataType::Dual_Slide, "#FFE29A", "dual slide"},
    {NoteDataType::Single_Flick, "#6DFFB0", "flick"},
    {NoteDataType::Wavy, "#FF8A5B", "wavy"},
    {NoteDataType::Trace_Tile, "#B8FF5B", "trace"},
    {NoteDataType::Spam, "#FF5B5B", "spam"},
    {NoteDataType::All_Lane_Strong, "#FFFFFF", "all-lane strong"},
    {NoteDataType::All_Lane_Flick, "#A8FFE0", "all-lane flick"},
    {NoteDataType::Big_Tile, "#FFB000", "big"},
    {NoteDataType::Multi_Sfx, "#8FA8FF", "repeated"},
    {NoteDataType::Companion_Tile, "#9A8CB8", "companion"},
};

const Look& LookOf(NoteDataType type) {
    const auto* found = std::ranges::find(kLooks, type, &Look::type);
    return found == std::end(kLooks) ? kLooks[0] : *found;
}

bool CoversAllLanes(NoteDataType type) {
    return type == NoteDataType::All_Lane_Flick || type == NoteDataType::All_Lane_Strong ||
           type == NoteDataType::Spam || type == NoteDataType::Big_Tile;
}

class Drawing {
public:
    explicit Drawing(float end) : columns_(static_cast<int>(end / kColumnSeconds) + 1) {}

    // A bar on a lane; it goes on at the foot of the next column.
    void Bar(float lane, float lanes, float from, float to, const char* color, float opacity = 1) {
        while (from < to) {
            const int column = ColumnOf(from);
            const float end = std::min(to, (column + 1) * kColumnSeconds);
            const float height = std::max((end - from) * kSecond - 1, 1.0f);
            out_ += fmt::format(
                "<rect x='{:.1f}' y='{:.1f}' width='{:.1f}' height='{:.1f}' rx='3' fill='{}' opacity='{}'/>\n",
                X(column, lane) + 1.5f, Y(from) - height, lanes * kLane - 3, height, color, opacity);
            if (end <= from) break;
            from = end;
        }
    }
    void Line(float at, const char* color, float width) {
        const int column = ColumnOf(at);
        out_ += fmt::format("<path d='M{:.1f} {:.1f}h{:.1f}' stroke='{}' stroke-width='{}'/>\n", X(column, 0), Y(at),
                            4 * kLane, color, width);
    }
    void Text(float x, float y, std::string_view text, const char* color) {
        out_ += fmt::format("<text x='{:.1f}' y='{:.1f}' fill='{}'>{}</text>\n", x, y, color, text);
    }
    int Columns() const { return columns_; }
    static float X(int column, float lane) { return kLeft + static_cast<float>(column) * kColumn + lane * kLane; }
    static float Y(float at) {
        return kTop + (kColumnSeconds - (at - static_cast<float>(ColumnOf(at)) * kColumnSeconds)) * kSecond;
    }
    static int ColumnOf(float at) { return static_cast<int>(at / kColumnSeconds); }

    std::string Finish() const {
        return fmt::format(
            "<svg xmlns='http://www.w3.org/2000/svg' width='{0}' height='{1}' font-family='Manrope' font-size='11'>\n"
            "<rect width='{0}' height='{1}' fill='#0B0B2B'/>\n{2}</svg>\n",
            kLeft + static_cast<float>(std::max(columns_, 8)) * kColumn, kTop + kColumnSeconds * kSecond + 50, out_);
    }

private:
    int columns_;
    std::string out_;
};

void DrawNote(Drawing& drawing, const NoteData& note) {
    const char* color = LookOf(note.type).color;
    const auto lane = static_cast<float>(note.laneIndex);
    const float start = note.timeAppear;
    const float end = start + std::max(note.duration, kTap / kSecond);
    if (CoversAllLanes(note.type)) return drawing.Bar(0, 4, start, end, color, 0.85f);
    if (!note.segmentLane) return drawing.Bar(lane, 1, start, end, color);

    // A chain is shown as it is held: on its own lane until the first member begins, then on each member's.
    float from = start;
    for (std::size_t stage = 0; stage <= note.segmentLane->size(); stage++) {
        const float length = note.segmentNoteDuration
                                 ? note.segmentNoteDuration->at(stage) * note.speedBegin
                                 : note.duration / static_cast<float>(note.segmentLane->size() + 1);
        const float on = stage == 0 ? lane : static_cast<float>(note.segmentLane->at(stage - 1));
        drawing.Bar(on, 1, from, from + length, color);
        from += length;
    }
}

}  // namespace

std::string DrawChart(const game::MidiNoteParserResult& chart, float secondsPerBeat) {
    float end = 0;
    for (const game::NotePtr& note : chart.NotesList) end = std::max(end, note->timeAppear + note->duration);
    Drawing drawing(end);

    for (int column = 0; column < drawing.Columns(); column++) {
        const float start = static_cast<float>(column) * kColumnSeconds;
        for (int lane = 0; lane < 4; lane++)
            drawing.Bar(static_cast<float>(lane), 1, start, start + kColumnSeconds, lane % 2 ? "#1B1748" : "#171340");
        drawing.Text(Drawing::X(column, 0), kTop + kColumnSeconds * kSecond + 14, fmt::format("{:.0f} s", start),
                     "#8C86C8");
    }
    // The first note stands on a beat.
    const float firstBeat =
        chart.NotesList.empty() ? 0 : std::fmod(chart.NotesList.front()->timeAppear, secondsPerBeat);
    int beat = 0;
    for (float at = firstBeat; at < end && secondsPerBeat > 0.05f;
         at = firstBeat + static_cast<float>(++beat) * secondsPerBeat)
        drawing.Line(at, beat % 4 ? "#2E2A66" : "#5A53A8", beat % 4 ? 0.7f : 1.2f);

    std::map<NoteDataType, int> counts;
    for (const game::NotePtr& note : chart.NotesList) {
        DrawNote(drawing, *note);
        counts[note->type]++;
    }
    if (chart.MoodMap)
        for (const auto& [time, mood] : *chart.MoodMap) {
            drawing.Line(time, "#FFD166", 1.5f);
            drawing.Text(Drawing::X(Drawing::ColumnOf(time), 4) + 2, Drawing::Y(time) + 4, fmt::format("mood {}", mood),
                         "#FFD166");
        }
    float x = kLeft;
    for (const auto& [type, count] : counts) {
        const std::string label = fmt::format("{} {}", count, LookOf(type).name);
        drawing.Text(x, kTop + kColumnSeconds * kSecond + 36, label, LookOf(type).color);
        x += static_cast<float>(label.size()) * 6.5f + 16;
    }
    return drawing.Finish();
}
