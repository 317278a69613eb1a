#include "game/gameplay/engine/ScrollSpeed.h"

#include <fmt/format.h>

#include "engine/base/text/ParseNumber.h"
#include "game/kit/logging/LogV2.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {
namespace {

constexpr float kOldReferenceSpeed = 1900;  // a song of this speed scrolls four tiles a second
constexpr float kBigTileLead = 0.2f;        // seconds by which the field slows down before a big tile is due
constexpr float kBigTilePace = 0.2f;        // of the usual speed

// What is no number counts as 0.
std::vector<float> ReadNumbers(std::string_view text, bool& allRead) {
    std::vector<float> numbers;
    while (!text.empty()) {
        const std::size_t length = std::min(text.find(';'), text.size());
        const auto number = engine::ParseNumber<float>(text.substr(0, length));
        numbers.push_back(number.value_or(0));
        allRead = allRead && number;
        text.remove_prefix(std::min(length + 1, text.size()));
    }
    return numbers;
}

}  // namespace

void ScrollSpeed::SetTracks(std::string_view starts, std::string_view speeds, std::string_view songName) {
    bool read = true;
    const std::vector<float> chartStarts = ReadNumbers(starts, read);
    if (!read) LogV2::LogError(fmt::format("trackDuration:{}:{}", starts, songName));
    speeds_ = ReadNumbers(speeds, read);
    if (speeds_.empty()) speeds_ = {1};

    starts_ = {chartStarts.empty() ? 0 : chartStarts[0]};
    for (std::size_t i = 0; i + 1 < std::min(speeds_.size(), chartStarts.size()); ++i) {
        starts_.push_back(starts_[i] + (chartStarts[i + 1] - chartStarts[i]) / speeds_[i]);
    }
}

void ScrollSpeed::SetBeginSpeed(const ConfigSongDataItem& song, float speed, float tileSizeY) {
    manualContentSpeed_ = song.manualContentSpeed;
    tempo_ = song.speedByTempo;
    nextTempo_ = tempo_.empty() ? 0 : 1;
    if (!tempo_.empty()) base_ = tempo_[0].second;
    else if (song.speedByChartwright > 0) base_ = song.speedByChartwright;
    else base_ = speed / kOldReferenceSpeed * tileSizeY * 4;
}

void ScrollSpeed::FollowTempo(double time) {
    if (nextTempo_ < tempo_.size() && time * scale >= tempo_[nextTempo_].first) base_ = tempo_[nextTempo_++].second;
}

void ScrollSpeed::GoTo(double time) {
    if (tempo_.empty()) return;
    base_ = tempo_[0].second;
    for (nextTempo_ = 1; nextTempo_ < tempo_.size() && time * scale >= tempo_[nextTempo_].first; ++nextTempo_) {
        base_ = tempo_[nextTempo_].second;
    }
}

float ScrollSpeed::GetCorrectSpeedByNoteTime(float noteAppear) const {
    for (std::size_t i = tempo_.size(); i > nextTempo_; --i) {
        if (tempo_[i - 1].first <= noteAppear) return tempo_[i - 1].second;
    }
    return base_;
}

void ScrollSpeed::SetBigTiles(const NoteList& notes) {
    bigTiles_.clear();
    for (const NotePtr& note : notes) {
        if (note->type != NoteDataType::Big_Tile) continue;
        const float due = note->timeAppearScaleApplied;
        bigTiles_.emplace_back(due - kBigTileLead, due + note->durationScaleApplied);
    }
}

std::size_t ScrollSpeed::TrackAt(double playedTime) const {
    const auto next = std::upper_bound(starts_.begin() + 1, starts_.end(), playedTime);
    return static_cast<std::size_t>(next - starts_.begin()) - 1;
}

int ScrollSpeed::GetCurrentTrackIndex(double time) const { return static_cast<int>(TrackAt(time * scale)); }

int ScrollSpeed::GetTrackIndexBaseOnTime(double time) const {
    const auto next = std::lower_bound(starts_.begin() + 1, starts_.end(), time * scale);
    return static_cast<int>(next - starts_.begin()) - 1;
}

float ScrollSpeed::GetCameraSpeed(float beginSpeed, double time) const {
    return speeds_[TrackAt(time * scale)] * beginSpeed * manualContentSpeed_ * scale;
}

// Walks from one change of speed to the next. In played time the round's speed no longer matters.
double ScrollSpeed::Distance(double from, double to) const {
    double at = from * scale, way = 0;
    const double end = to * scale;
    float base = base_;
    for (std::size_t tempo = nextTempo_;;) {
        double next = end;
        const auto changeAt = [&](double change) {
            if (change > at) next = std::min(next, change);
        };
        for (; tempo < tempo_.size() && tempo_[tempo].first <= at; ++tempo) base = tempo_[tempo].second;
        if (tempo < tempo_.size()) changeAt(tempo_[tempo].first);
        const std::size_t track = TrackAt(at);
        if (track + 1 < starts_.size()) changeAt(starts_[track + 1]);
        float pace = 1;
        for (const auto& [start, over] : bigTiles_) {
            if (at >= start && at < over) pace = kBigTilePace;
            changeAt(start);
            changeAt(over);
        }
        way += (next - at) * speeds_[track] * base * pace;
        if (next >= end) return way * manualContentSpeed_;
        at = next;
    }
}

}  // namespace game
