#pragma once
#include <chrono>

#include "engine/base/PerRun.h"

namespace engine {

class Timed;

// Tells developers why a frame came late. While there is a journal, every frame above 1/60 s gets a line in it with the
// work that cost the most, inner work not counted to the outer:
//
//     12.350 frame    41.2 ms, 38.0 of them busy: OnEnabled ThemeShop 22.4, loading themes/THEME_01 9.1, Draw 5.0
class LongFrames {
public:
    void Begin();  // called by the frame loop
    void End();
    bool Watching() const { return isWatching_; }

private:
    friend class Timed;
    using Clock = std::chrono::steady_clock;
    using Milliseconds = std::chrono::duration<double, std::milli>;
    struct Cost {
        std::string work;
        Milliseconds own;
    };
    bool isWatching_ = false;
    Clock::time_point begun_;
    double busyBefore_ = 0;
    std::vector<Cost> costs_;
    Timed* inner_ = nullptr;  // what is under way
};

LongFrames& TheLongFrames();

// One piece of work, for as long as it lives. Costs next to nothing without a journal. What is over quickly is counted
// to the work around it.
class Timed {
public:
    explicit Timed(std::string_view what, std::string_view which = {}) {
        if (TheLongFrames().Watching()) Begin(what, which);
    }
    ~Timed() {
        if (isOn_) End();
    }
    Timed(const Timed&) = delete;
    Timed& operator=(const Timed&) = delete;

private:
    void Begin(std::string_view what, std::string_view which);
    void End();
    bool isOn_ = false;
    std::string_view what_, which_;
    Timed* outer_ = nullptr;
    LongFrames::Clock::time_point begun_;
    LongFrames::Milliseconds named_{0};  // by inner work
};

}  // namespace engine
