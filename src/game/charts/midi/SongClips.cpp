/*
 * Finds a note's clip and converts its time by that clip's speed; a song without clips makes the
 * conversion throw.
 */
#include "game/charts/midi/SongClips.h"

#include "game/charts/ISongData.h"

namespace game::midi {

std::size_t ClipAt(const ISongData& song, float chartTime) {
    const auto& starts = song.SongTrackClip();
    for (std::size_t i = starts.size(); i-- > 0;)
        if (starts[i] <= chartTime) return i;
    return 0;
}

float GetNoteTimeScaled(float chartTime, const ISongData& song) {
    const auto& starts = song.SongTrackClip();
    std::size_t clip = 0;
    for (std::size_t i = 1; i < starts.size(); i++)
        if (chartTime > starts[i]) clip = i;
    const float start = starts.at(clip);
    const float speed = song.SongTrackSpeed().at(clip);
    const auto& scaled = song.SongTrackClipScaled();
    // With a clip that starts at 10, has speed 2 and scaled start 8, time 14 becomes (14 - 10) / 2
    // + 8 = 10.
    return clip < scaled.size() ? (chartTime - start) / speed + scaled[clip] : chartTime;
}

}  // namespace game::midi
