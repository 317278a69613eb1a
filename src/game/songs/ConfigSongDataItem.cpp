#include "game/songs/ConfigSongDataItem.h"

#include <charconv>

namespace game {
namespace {

// Numbers between ";" or ","; what is none is left out.
const std::vector<float>& Parse(const std::string& text, std::vector<float>& numbers) {
    if (!numbers.empty()) return numbers;
    const char* at = text.data();
    const char* const end = at + text.size();
    while (at < end) {
        const char* stop = std::find_if(at, end, [](char c) { return c == ';' || c == ','; });
        float number = 0;
        if (const auto [rest, error] = std::from_chars(at, stop, number); error == std::errc() && rest == stop) {
            numbers.push_back(number);
        }
        at = stop + 1;
    }
    return numbers;
}

}  // namespace

const std::vector<float>& ConfigSongDataItem::SongTrackSpeed() const { return Parse(str_SongSpeed, speeds_); }
const std::vector<float>& ConfigSongDataItem::SongTrackClip() const { return Parse(str_SongClip, clips_); }

const std::vector<float>& ConfigSongDataItem::SongTrackClipScaled() const {
    const std::vector<float>&clips = SongTrackClip(), &speeds = SongTrackSpeed();
    if (!clipsScaled_.empty() || clips.empty() || speeds.empty()) return clipsScaled_;
    clipsScaled_.push_back(clips[0]);
    for (std::size_t k = 1; k < speeds.size(); ++k) {
        const float length = clips[std::min(clips.size() - 1, k)] - clips[std::min(clips.size() - 1, k - 1)];
        clipsScaled_.push_back(length / speeds[k - 1] + clipsScaled_[k - 1]);
    }
    return clipsScaled_;
}

}  // namespace game
