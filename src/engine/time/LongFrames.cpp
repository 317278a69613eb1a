#include "engine/time/LongFrames.h"

#include <fmt/format.h>

#include "engine/host/Journal.h"
#include "engine/time/BusyTime.h"

namespace engine {
namespace {

constexpr double kLong = 1000.0 / 60, kWorthNaming = 0.2;  // milliseconds
constexpr std::size_t kMostNamed = 8;

}  // namespace

LongFrames& TheLongFrames() {
    static PerRun<LongFrames> frames;
    return *frames;
}

void LongFrames::Begin() {
    isWatching_ = TheJournal().On();
    if (!isWatching_) return;
    costs_.clear();
    begun_ = Clock::now();
    busyBefore_ = BusyMilliseconds();
}

void LongFrames::End() {
    if (!std::exchange(isWatching_, false)) return;
    const Milliseconds took = Clock::now() - begun_;
    if (took.count() < kLong) return;
    std::ranges::stable_sort(costs_, std::greater(), &Cost::own);
    std::string line = fmt::format("{:.1f} ms, {:.1f} of them busy", took.count(), BusyMilliseconds() - busyBefore_);
    for (std::size_t i = 0; i < std::min(costs_.size(), kMostNamed); ++i) {
        line += fmt::format("{} {} {:.1f}", i == 0 ? ":" : ",", costs_[i].work, costs_[i].own.count());
    }
    TheJournal().Note("frame", line);
}

void Timed::Begin(std::string_view what, std::string_view which) {
    isOn_ = true;
    what_ = what;
    which_ = which;
    outer_ = std::exchange(TheLongFrames().inner_, this);
    begun_ = LongFrames::Clock::now();
}

void Timed::End() {
    LongFrames& frames = TheLongFrames();
    frames.inner_ = outer_;
    const LongFrames::Milliseconds took = LongFrames::Clock::now() - begun_, own = took - named_;
    const bool isNamed = own.count() >= kWorthNaming;
    if (isNamed) frames.costs_.push_back({fmt::format("{}{}{}", what_, which_.empty() ? "" : " ", which_), own});
    if (outer_) outer_->named_ += isNamed ? took : named_;
}

}  // namespace engine
