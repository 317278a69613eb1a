#include "engine/time/PicturePace.h"

#include <gtest/gtest.h>

#include <random>

using namespace engine;

namespace {

// A display, and a driver that lets so many pictures wait for it. A game plays on it for two minutes, on clocks of its
// own.
struct Display {
    double hertz;
    int mayWait;  // 0: each is waited for until it is seen
    std::vector<double> seen{0};

    double RefreshAfter(double time) const { return (std::floor(time * hertz + 0.001) + 1) / hertz; }
    double Take(double now) {  // answers when the game goes on
        seen.push_back(RefreshAfter(std::max(now, seen.back())));
        const auto waitsFor = std::ssize(seen) - 1 - mayWait;
        return waitsFor < 0 ? now : std::max(now, seen[static_cast<std::size_t>(waitsFor)]);
    }
};

struct Played {
    double late = 0;  // from a picture's beginning until it is seen, in refreshes; the middle one
    int twice = 0;    // how many pictures stood longer than one refresh
};

Played Play(Display display, int told, double hitch = 0) {
    PicturePace pace;
    pace.Keep(told);
    std::minstd_rand dice;
    const auto chance = [&](double most) { return std::uniform_real_distribution<double>(0, most)(dice); };
    std::vector<double> late;
    Played played;
    for (double now = 0.005; now < 120;) {
        const double due = pace.Due().time_since_epoch().count();
        if (now < due) now = due + chance(0.0002);  // sleeps end a little late
        pace.Begin(PicturePace::Instant(PicturePace::Seconds(now)));
        const double begin = now, before = display.seen.back();
        now = display.Take(now + 0.002 + chance(0.001) + (chance(300) < 1 ? hitch : 0));
        pace.End(PicturePace::Instant(PicturePace::Seconds(now)));
        if (begin < 60) continue;  // it may learn first
        late.push_back((display.seen.back() - begin) * display.hertz);
        if (display.seen.back() - before > 1.5 / display.hertz) ++played.twice;
    }
    std::ranges::nth_element(late, late.begin() + std::ssize(late) / 2);
    played.late = late[late.size() / 2];
    return played;
}

TEST(PicturePaceTest, PicturesNeitherQueueNorStandTwiceOnAnyDisplay) {
    struct {
        double hertz;
        int told;
    } constexpr displays[] = {{60, 60}, {59.94, 60}, {59.79, 60}, {74.97, 75}, {144, 144}, {240, 240}};
    for (const auto& [hertz, told] : displays) {
        for (const int mayWait : {0, 1, 2, 3}) {
            const Played played = Play({hertz, mayWait}, told);
            EXPECT_LT(played.late, 1.6) << hertz << " Hz, " << mayWait << " may wait";
            EXPECT_LT(played.twice, 60 * hertz / 500) << hertz << " Hz, " << mayWait << " may wait";
        }
    }
}

TEST(PicturePaceTest, AHitchMakesNoLaterPictureLate) {
    for (const int hertz : {60, 144}) {
        for (const int mayWait : {1, 2, 3}) {
            EXPECT_LT(Play({static_cast<double>(hertz), mayWait}, hertz, 0.03).late, 1.2) << hertz << ' ' << mayWait;
        }
    }
}

}  // namespace
