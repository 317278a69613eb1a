#pragma once
#include <chrono>

namespace engine {

// When the next picture is due for a graphics card's display. Few drivers make the game wait for each refresh; most do
// so only once several pictures queue, which are then seen late. So the game waits by itself, a little longer than a
// refresh takes.
class PicturePace {
public:
    using Seconds = std::chrono::duration<double>;
    using Instant = std::chrono::time_point<std::chrono::steady_clock, Seconds>;

    void Keep(int rate);  // pictures a second
    Instant Due() const { return due_; }
    void Begin(Instant now);  // a picture
    void End(Instant now);    // the driver has taken it

private:
    int rate_ = 0;
    Seconds length_{0};  // of a picture
    Instant due_;
    int held_ = 0;  // pictures in a row that the driver took only when the next one was due
    Instant heldSince_;
    bool hasDrained_ = false;  // the driver was given time to empty its queue, and has held every picture since
};

}  // namespace engine
