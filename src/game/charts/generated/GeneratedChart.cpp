#include "game/charts/generated/GeneratedChart.h"

#include <fmt/format.h>

#include "engine/base/math/Numbers.h"
#include "engine/files/Settings.h"
#include "game/charts/ChartSession.h"
#include "game/charts/Elapsed.h"
#include "game/charts/generated/ChartwrightGenerator.h"
#include "game/charts/generated/LaneContour.h"
#include "game/charts/generated/OnsetCombiner.h"
#include "game/charts/generated/TPMSettings.h"

namespace game {

using chartwright::Notes;
using chartwright::NovelSegmentData;

namespace {

constexpr float kMostTaps = 300;  // a minute
constexpr float kOpening = 15;    // seconds without pairs and mood changes
constexpr std::size_t kNone = static_cast<std::size_t>(-1);

struct Timing {
    float speed;        // world units a second
    float tick;         // seconds
    float tickPerTile;  // a whole number
};

// Notes in the order of their times; what goes back in time is dropped.
Notes InOrder(const Notes& targets) {
    Notes ordered;
    float time = 0;
    for (const chartwright::NoteData& note : targets) {
        if (note.Time < time) continue;
        time = note.Time;
        ordered.push_back(note);
    }
    if (ordered.size() < 2) throw std::runtime_error("the song has too few notes");
    return ordered;
}

// Notes that are too short, or that run into the next one while others matter more.
std::set<std::size_t> FindDropped(const Notes& notes) {
    std::set<std::size_t> dropped;
    const auto isCrowding = [&](std::size_t i) {
        return notes[i].End() > notes[i + 1].Time + 0.1f && notes[i].Duration < 0.45f;
    };
    float end = 0;
    for (std::size_t i = 1; i + 1 < notes.size(); i++) {
        const bool givesWay = notes[i].Priority > 1;
        const bool isLate = notes[i].Time < end - 0.1f;
        if ((givesWay && (isLate || isCrowding(i))) || notes[i].Duration < 0.15f) dropped.insert(i);
        else end = notes[i].End();
    }
    // What is left gives way to each other, whatever its priority.
    end = 0;
    for (std::size_t i = 1; i + 1 < notes.size(); i++) {
        if (dropped.contains(i) || dropped.contains(i + 1)) end = notes[i].End();
        else if (notes[i].Time < end - 0.1f || notes[i].Duration < 0.15f || isCrowding(i)) dropped.insert(i);
    }
    return dropped;
}

// 0 for the lowest value, 127 for the highest.
std::vector<int> ToVelocities(const std::vector<float>& values) {
    const auto [low, high] = std::ranges::minmax(values);
    std::vector<int> velocities;
    for (float value : values) velocities.push_back(engine::Truncate32((value - low) / (high - low) * 127));
    return velocities;
}

std::vector<int> ReadMoods(const std::vector<NovelSegmentData>& segments) {
    if (segments.empty()) throw std::runtime_error("the song has no segments");
    std::vector<float> arousals;
    for (const NovelSegmentData& segment : segments) arousals.push_back(segment.Arousal);
    std::vector<int> moods = ToVelocities(arousals);
    for (int& mood : moods) mood = mood < 60 ? 1 : mood < 80 ? 2 : mood < 100 ? 3 : 4;
    return moods;
}

// The one note that is played with both thumbs: the first loud passage that opens a segment.
std::size_t ChoosePair(const Notes& notes, const std::set<std::size_t>& dropped,
                       const std::vector<NovelSegmentData>& segments) {
    std::vector<float> powers;
    for (const chartwright::NoteData& note : notes) powers.push_back(note.Power);
    const std::vector<int> velocities = ToVelocities(powers);
    std::size_t segment = 0;
    for (std::size_t i = 1; i < notes.size(); i++) {
        if (dropped.contains(i) || notes[i].Time <= std::max(kOpening, segments[segment].Time)) continue;
        int loudness = 0;
        for (std::size_t k = i; k < std::min(i + 5, notes.size()); k++) loudness += velocities[k];
        if (loudness > 404) return i;
        if (segment + 1 < segments.size()) segment++;
    }
    return kNone;
}

Timing ReadTiming(const Notes& notes) {
    float gap = notes[1].Time - notes[0].Time;
    for (std::size_t i = 1; i < notes.size(); i++) {
        const float next = notes[i].Time - notes[i - 1].Time;
        if (next != 0 && next < gap) gap = next;
    }
    chartwright::TPMSettings taps(kMostTaps);
    taps.UpdateCalculatedTPMAndAVGTPM(notes);
    if (taps.EffectiveAVG <= 0) throw std::runtime_error("the notes span too short a time");

    Timing timing{};
    timing.speed = std::clamp(4.8f / gap, 10.0f, 25.0f);
    timing.tick = 60 / std::min(taps.EffectiveAVG, 150.0f) / 96;
    timing.tickPerTile = std::ceil(4.8f / timing.speed / timing.tick * 1.75f);
    return timing;
}

class Chart {
public:
    explicit Chart(const Timing& timing) : timing_(timing) {}

    void Add(const chartwright::NoteData& target, std::size_t order, bool isPair) {
        const float nearest = 1.92f / timing_.speed;
        if (!isPair && order != 0 && target.Time <= lastTime_ + nearest) return Lengthen(target.Duration);
        const NotePtr note = MakeNote(target, static_cast<int>(order));
        notes_.push_back(note);
        lastTime_ = note->timeAppear;
        if (!isPair) return;
        note->laneIndex = target.Midi % 4;
        note->type = note->duration > 0 ? NoteDataType::Dual_Multi : NoteDataType::Dual_Single;
        notes_.push_back(note->Clone());
        notes_.back()->laneIndex = (note->laneIndex + 2) % 4;
    }

    NoteList Finish() {
        chartwright::FollowContour(notes_);
        notes_.back()->isLastNote = true;
        return std::move(notes_);
    }

private:
    NotePtr MakeNote(const chartwright::NoteData& target, int order) const {
        auto note = std::make_shared<NoteData>();
        note->nodeID = 98;
        note->indexTrack = 1;
        note->noteOrder = order;
        note->forceLanePos = true;
        note->timeAppear = note->timeAppearScaleApplied = target.Time;
        note->midiTimeOn = engine::Truncate32(target.Time / timing_.tick);
        note->laneIndex = target.Midi;  // still a pitch; the lane is found when all notes are there
        SetLength(*note, target.Duration);
        return note;
    }

    void SetLength(NoteData& note, float seconds) const {
        const bool wasDual = note.IsDual();
        note.realDuration = seconds;
        note.midiDuration = engine::RoundToInt(seconds / timing_.tick);
        note.duration = static_cast<float>(note.midiDuration) > timing_.tickPerTile ? seconds : 0;
        note.durationScaleApplied = note.duration / note.speedBegin;
        if (wasDual) note.type = note.duration > 0 ? NoteDataType::Dual_Multi : NoteDataType::Dual_Single;
        else note.type = note.duration > 0 ? NoteDataType::Multi : NoteDataType::Single;
    }

    // Two notes too close to tell apart are one longer note.
    void Lengthen(float seconds) {
        NoteData& last = *notes_.back();
        SetLength(last, last.realDuration + seconds);
        if (last.IsDual()) SetLength(*notes_[notes_.size() - 2], last.realDuration);
    }

    Timing timing_;
    NoteList notes_;
    float lastTime_ = 0;
};

std::vector<TimedMood> PlaceMoods(const NoteList& notes, const std::vector<NovelSegmentData>& segments,
                                  const std::vector<int>& moods) {
    std::vector<TimedMood> placed;
    for (const NotePtr& note : notes) {
        if (placed.size() == segments.size()) break;
        if (note->timeAppear > kOpening && note->timeAppear >= segments[placed.size()].Time)
            placed.emplace_back(note->timeAppearScaleApplied, moods[placed.size()]);
    }
    return placed;
}

}  // namespace

void GenerateChartwright(std::span<const std::uint8_t> source, ChartSession& session,
                         const GeneratedChartCallbacks& callbacks) {
    engine::Log("Starting GenerateChartwright");
    const Elapsed elapsed;
    const auto fail = [&](const std::string& message) {
        if (callbacks.OnError) callbacks.OnError(message);
    };
    if (source.empty()) return fail("Chartwright: data null");
    try {
        const chartwright::ChartwrightGenerator generator(source, true,
                                                          engine::TheSettings().Text("charts.analysis_key"));
        const Notes targets = InOrder(GetTPMNotes(generator, chartwright::TPMSettings(kMostTaps)));
        const std::vector<NovelSegmentData> segments = generator.NovelSegments();
        const std::vector<int> moods = ReadMoods(segments);
        const Timing timing = ReadTiming(targets);
        const std::set<std::size_t> dropped = FindDropped(targets);
        const std::size_t pair = ChoosePair(targets, dropped, segments);

        Chart chart(timing);
        for (std::size_t i = 0; i < targets.size(); i++)
            if (!dropped.contains(i)) chart.Add(targets[i], i, i == pair);
        const NoteList notes = chart.Finish();
        if (callbacks.OnProgress) callbacks.OnProgress(1, notes);

        notes.front()->noteOrder = 0;
        if (notes.front()->IsDual()) notes[1]->noteOrder = 0;
        ChartFacts::Latest().TickPerTile = timing.tickPerTile;
        session.moodMapListNew = PlaceMoods(notes, segments, moods);
        engine::Log(fmt::format("GenerateChartwright completed successfully in {:.0f}ms - Generated {} notes",
                                elapsed.Milliseconds(), notes.size()));
        if (callbacks.OnComplete) callbacks.OnComplete(notes, timing.speed);
    } catch (const std::exception& failure) { fail(std::string("Chartwright: exception: ") + failure.what()); }
}

}  // namespace game
