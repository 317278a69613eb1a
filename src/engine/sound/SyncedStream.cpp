#include "engine/sound/SyncedStream.h"

#include <numbers>

#include "engine/sound/Mixer.h"

namespace engine {
namespace {
constexpr double kMostDrift = 0.025 * kSoundRate;    // what is put right at once, even while something sounds
constexpr double kLeastDrift = 0.0015 * kSoundRate;  // what is left as it is
constexpr std::size_t kEnough = 64;                  // blocks that tell how late it is
constexpr std::size_t kAstray = 16;                  // blocks far off, one after the other: more than a busy moment
constexpr int kParts = 512;                          // of a frame: by one for each frame it catches up
constexpr int kReach = 8;                            // frames on either side that tell what is between two
constexpr int kKept = 2 * kReach - 1;

// The sound so many parts after a frame. By a windowed sinc, which up to 15 kHz is at least 54 dB from the truth.
void ReadBetween(const float* frame, int part, float* stereo) {
    if (part == 0) return void(std::copy_n(frame, 2, stereo));
    const float place = static_cast<float>(part) / kParts;
    const float sine = std::sin(std::numbers::pi_v<float> * place) / std::numbers::pi_v<float>;
    stereo[0] = stereo[1] = 0;
    for (int i = 1 - kReach; i <= kReach; ++i) {
        const float away = place - static_cast<float>(i), edge = 1 - away * away / (kReach * kReach);
        const float weight = (i % 2 == 0 ? sine : -sine) / away * edge * edge;
        stereo[0] += frame[i * 2] * weight;
        stereo[1] += frame[i * 2 + 1] * weight;
    }
}
}  // namespace

SyncedStream::SyncedStream(Mixer& mixer) : mixer_(mixer), mixed_(kKept * 2) {}

// By the last so many blocks. Most are asked for late, and now and then one is early, so nearly the least of many tells
// the truth.
double SyncedStream::Late(std::size_t blocks) const {
    std::array<double, std::tuple_size_v<decltype(due_)>> due;
    for (std::size_t i = 0; i < blocks; ++i) due[i] = due_[(blocks_ - 1 - i) % due_.size()];
    const auto least = due.begin() + static_cast<std::ptrdiff_t>(blocks / kEnough);
    std::nth_element(due.begin(), least, due.begin() + static_cast<std::ptrdiff_t>(blocks));
    return *least - static_cast<double>(head_ - taken_);
}

void SyncedStream::Jump(double late) {
    head_ += std::llround(late);
    blocks_ = astray_ = 0;
    toCatchUp_ = 0;
}
void SyncedStream::Follow(double due) {
    due_[blocks_++ % due_.size()] = due - static_cast<double>(taken_);
    const double behind = due - static_cast<double>(head_);
    astray_ = std::abs(behind) > kMostDrift ? astray_ + 1 : 0;
    if (restart_.exchange(false)) return Jump(behind);
    if (astray_ == kAstray) return Jump(Late(kAstray));  // the device or the game stood still for a while
    if (blocks_ < kEnough) return;
    const bool isHeard = std::exchange(isSteady_, true) && mixer_.Count() > 0;
    if (isHeard && toCatchUp_ != 0) return;
    const double late = Late(std::min(blocks_, due_.size()));
    const int whole = std::abs(late) < kLeastDrift ? 0 : static_cast<int>(std::lround(late));
    toCatchUp_ = isHeard ? whole * kParts : 0;
    if (!isHeard) head_ += whole;
}

void SyncedStream::Read(double due, float* stereo, int frames) {
    Follow(due);
    taken_ += frames;
    // All places are in parts of a frame. What is to be caught up with is whole at first, so what is left of it tells
    // how far from a frame this block begins.
    const int begin = -toCatchUp_ & (kParts - 1), caughtUp = std::clamp(toCatchUp_, -frames, frames);
    const int mixed = (begin + frames * kParts + caughtUp) / kParts;
    mixed_.resize(static_cast<std::size_t>(kKept + mixed) * 2);
    if (isSteady_) mixer_.Render(head_, mixed_.data() + kKept * 2, mixed);
    else std::fill(mixed_.begin() + kKept * 2, mixed_.end(), 0.0f);
    head_ += mixed;
    for (int i = 0; i < frames; ++i) {
        const int place = begin + i * kParts + std::clamp(toCatchUp_, -i, i);
        ReadBetween(mixed_.data() + (place / kParts + kReach - 1) * 2, place % kParts, stereo + i * 2);
    }
    toCatchUp_ -= caughtUp;
    std::copy(mixed_.end() - kKept * 2, mixed_.end(), mixed_.begin());
}

}  // namespace engine
