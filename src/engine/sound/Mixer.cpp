#include "engine/sound/Mixer.h"

#include "engine/sound/Stretcher.h"

namespace engine {

void Mixer::Add(std::shared_ptr<Take> take) {
    if (take->keepPitch && take->speed > 0 && take->speed != 1) {
        take->mixing.stretcher = std::make_unique<Stretcher>(*take->samples, take->speed, take->loop);
    }
    const std::lock_guard lock(door_);
    takes_.push_back(std::move(take));
}
void Mixer::Tidy(std::int64_t moment) {
    std::vector<std::shared_ptr<Take>> over;  // dropped after the door is open again
    const std::lock_guard lock(door_);
    const auto first = std::partition(takes_.begin(), takes_.end(), [&](const auto& t) {
        return t.use_count() > 1 || !t->Over(moment);  // one that is being mixed just now waits for the next time
    });
    over.assign(std::make_move_iterator(first), std::make_move_iterator(takes_.end()));
    takes_.erase(first, takes_.end());
}
std::size_t Mixer::Count() {
    const std::lock_guard lock(door_);
    return takes_.size();
}

void Mixer::Render(std::int64_t moment, float* stereo, int frames) {
    {
        const std::lock_guard lock(door_);
        mixing_ = takes_;
    }
    const int blocks = (frames + kBlock - 1) / kBlock;  // of one length, as volumes change over the length of each
    for (int i = 0; i < blocks; ++i) {
        const int begin = frames * i / blocks, end = frames * (i + 1) / blocks;
        RenderBlock(moment + begin, stereo + begin * 2, end - begin);
    }
    mixing_.clear();
}

void Mixer::RenderBlock(std::int64_t moment, float* stereo, int frames) {
    std::fill_n(stereo, frames * 2, 0.0f);
    std::array<float, kBlock * 2> sent{};
    for (const auto& take : mixing_) MixIn(*take, moment, stereo, sent.data(), frames);
    room_.Render(std::span(sent).first(static_cast<std::size_t>(frames) * 2), stereo);
    const float goal = volume.load(std::memory_order_relaxed);
    const float rise = (goal - std::exchange(lastVolume_, goal)) / static_cast<float>(frames);
    float now = goal - rise * static_cast<float>(frames), highest = 0;
    for (float* s = stereo; s < stereo + frames * 2; s += 2) {
        now += rise;
        s[0] *= now;
        s[1] *= now;
        highest = std::max({highest, std::abs(s[0]), std::abs(s[1])});
    }
    Limit(stereo, frames, highest);
}

// What is too loud in sum is turned down as a whole, at once, and comes back within a quarter of a second: cutting off
// its peaks would crackle.
void Mixer::Limit(float* stereo, int frames, float highest) {
    constexpr float kRecovery = 0.02f;
    constexpr int kOnset = 32;
    const float before = limit_;
    limit_ = std::min(before + kRecovery, highest > 1 ? 1 / highest : 1.0f);
    if (before == 1 && limit_ == 1) return;
    for (int i = 0; i < frames; ++i) {
        const float gain = std::lerp(before, limit_, std::min(1.0f, static_cast<float>(i) / kOnset));
        for (float* s = stereo + i * 2; s < stereo + i * 2 + 2; ++s) *s = std::clamp(*s * gain, -1.0f, 1.0f);
    }
}

void Mixer::MixIn(Take& take, std::int64_t moment, float* stereo, float* sent, int frames) {
    const std::int64_t end = take.end.load(std::memory_order_relaxed);
    if (moment + frames <= take.start || take.Over(moment)) return;
    auto& notes = take.mixing;
    const float goal = take.volume.load(std::memory_order_relaxed);
    const float roomGoal = take.room.load(std::memory_order_relaxed);
    if (notes.began < 0) {
        notes.began = std::max(moment, take.start);
        notes.volume = goal;
        notes.room = roomGoal;
    }
    const bool fadeIn = take.fadeIn || notes.began > take.start;
    const int skip = static_cast<int>(std::max<std::int64_t>(0, notes.began - moment));
    float sound[kBlock * 2];
    Read(take, moment + skip, sound, frames - skip);

    float volume = notes.volume;
    const float rise = (goal - volume) / static_cast<float>(frames);
    notes.volume = goal;
    float room = notes.room;
    const float roomRise = (roomGoal - room) / static_cast<float>(frames);
    notes.room = roomGoal;
    const bool isSent = room > 0 || roomGoal > 0;
    const float* in = sound;
    for (int i = skip; i < frames; ++i, in += 2) {
        volume += rise;
        float edge = 1;
        const std::int64_t now = moment + i;
        if (fadeIn && now < notes.began + Take::kFade) edge = static_cast<float>(now - notes.began) / Take::kFade;
        if (now >= end) edge *= std::max(0.0f, 1 - static_cast<float>(now - end) / Take::kFade);
        const float left = in[0] * volume * edge, right = in[1] * volume * edge;
        stereo[i * 2] += left;
        stereo[i * 2 + 1] += right;
        if (!isSent) continue;
        room += roomRise;
        sent[i * 2] += left * room;
        sent[i * 2 + 1] += right * room;
    }
}

void Mixer::Read(Take& take, std::int64_t moment, float* stereo, int frames) {
    const double place = take.from + static_cast<double>(moment - take.start) * take.step;
    const bool goesOn = take.mixing.next == moment;
    take.mixing.next = moment + frames;
    if (Stretcher* stretcher = take.mixing.stretcher.get()) {
        if (!goesOn) stretcher->Restart(place);
        return stretcher->Read(stereo, frames);
    }
    take.samples->ReadStereo(place, take.step, take.loop, stereo, frames);
}

}  // namespace engine
