#include "engine/time/LongFrames.h"

#include <fmt/format.h>

#include "engine/host/Journal.h"

namespace engine {
namespace {

constexpr double kLong = 1000.0 / 60, kBusy = 8, kWorthNaming = 0.2;  // milliseconds
constexpr std::size_t kMostNamed = 8;

}  // namespace

LongFrames& TheLongFrames() {
    static PerRun<LongFrames> frames;
    return *frames;
}

void LongFrames::Begin() {
    busyBefore_ = BusyMilliseconds();
    isWatching_ = TheJournal().On();
    if (!isWatching_) return;
    costs_.clear();
    painting_ = 0;
    begun_ = std::chrono::steady_clock::now();
}

void LongFrames::End() {
    if (!std::exchange(isWatching_, false)) return;
    const std::chrono::duration<double, std::milli> took = std::chrono::steady_clock::now() - begun_;
    const double busy = Busy() - painting_;
    if (took.count() < kLong && busy < kBusy) return;
    std::ranges::stable_sort(costs_, std::greater(), &Cost::own);
    std::string line = fmt::format("{:.1f} ms, {:.1f} of them busy and {:.1f} painting", took.count(), busy, painting_);
    for (std::size_t i = 0; i < std::min(costs_.size(), kMostNamed) && costs_[i].own >= kWorthNaming; ++i) {
        line += fmt::format("{} {} {:.1f}", i == 0 ? ":" : ",", costs_[i].work, costs_[i].own);
    }
    TheJournal().Note("frame", line);
}

void LongFrames::Add(std::string work, double own) {
    const auto known = std::ranges::find(costs_, work, &Cost::work);
    if (known == costs_.end()) costs_.push_back({std::move(work), own});
    else known->own += own;
}

void Timed::Begin(std::string_view what, std::string_view which) {
    isOn_ = true;
    what_ = what;
    which_ = which;
    outer_ = std::exchange(TheLongFrames().inner_, this);
    begun_ = TheLongFrames().busy_.Now();
}

void Timed::End() {
    LongFrames& frames = TheLongFrames();
    frames.inner_ = outer_;
    const double took = frames.busy_.Now() - begun_, own = took - named_;
    const bool isPainting = what_ == kPainting, isNamed = isPainting || which_.empty() || own >= kWorthNaming;
    if (isPainting) frames.painting_ += own;
    else if (isNamed) frames.Add(which_.empty() ? std::string(what_) : fmt::format("{} {}", what_, which_), own);
    if (outer_) outer_->named_ += isNamed ? took : named_;
}

}  // namespace engine
