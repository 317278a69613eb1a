#pragma once
#include <chrono>

#include "engine/base/PerRun.h"
#include "engine/time/BusyTime.h"

namespace engine {

class Timed;

// Tells developers why a frame came late. While there is a journal, each frame gets a line in it that took more than
// 1/60 s, or more than 8 ms of processor time without painting (a GPU does that). The line names the work that cost the
// most processor time, inner work not counted to the outer:
//
//     12.350 frame    41.2 ms, 28.0 of them busy and 10.0 painting: OnEnabled ThemeShop 22.4, loading
//     themes/THEME_01 9.1
class LongFrames {
public:
    void Begin();  // called by the frame loop
    void End();
    bool Watching() const { return isWatching_; }
    double Busy() const { return BusyMilliseconds() - busyBefore_; }  // of this frame so far, in milliseconds

private:
    friend class Timed;
    struct Cost {
        std::string work;
        double own;  // milliseconds
    };
    void Add(std::string work, double own);
    bool isWatching_ = false;
    std::chrono::steady_clock::time_point begun_;
    double busyBefore_ = 0, painting_ = 0;
    BusyClock busy_;
    std::vector<Cost> costs_;
    Timed* inner_ = nullptr;  // what is under way
};

LongFrames& TheLongFrames();

// One piece of work, for as long as it lives. Costs next to nothing without a journal. Pieces of the same name are
// added up. What says which one it is and is over quickly is counted to the work around it.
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

    static constexpr std::string_view kPainting = "painting";  // what a GPU would do

private:
    void Begin(std::string_view what, std::string_view which);
    void End();
    bool isOn_ = false;
    std::string_view what_, which_;
    Timed* outer_ = nullptr;
    double begun_ = 0, named_ = 0;  // the latter by inner work
};

}  // namespace engine
