/*
 * Works out how long an asset plays: `seconds` if above 0, else the latest end of what it holds; a
 * 2 s clip at 1 with 3 rounds ends at 7.
 */
#include "engine/motion/timelines/TimelineAsset.h"

namespace engine {

float TimelineAsset::Length() const {
    if (seconds > 0) return seconds;
    float end = 0;
    for (const TimelineClip& c : clips) end = std::max(end, c.at + c.clip.seconds * static_cast<float>(c.rounds));
    for (const TimelineSound& s : sounds) {
        end = std::max(end, s.at + (s.clip ? static_cast<float>(s.clip->Length()) : 0));
    }
    for (const TimelineActivation& a : activations) end = std::max({end, a.from, a.to});
    for (const ClipMark& c : calls) end = std::max(end, c.at);
    return end;
}

}  // namespace engine
