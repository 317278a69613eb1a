#include "engine/sound/BeatClock.h"

#include "SoundTest.h"

namespace engine {
namespace {

TEST_F(SoundTest, BeatsGoByTheMusic) {
    BeatClock& clock = source.Owner().Add<BeatClock>();
    std::string beats;
    clock.beat += [&](int number) { beats += std::to_string(number) + " "; };
    clock.source = source;
    clock.tempo = 120;
    clock.firstBeat = 0.25f;
    source.SetClip(Ramp(2));
    source.SetLoop(true);
    source.Play();
    clock.Restart();
    Run(0.2);
    EXPECT_EQ(beats, "");
    Run(0.6);
    EXPECT_EQ(beats, "0 1 ");
    TheFrameLoop().Run(1.0);  // a long frame leaves none out
    EXPECT_EQ(beats, "0 1 2 3 ");
    Run(0.5);  // into the second loop
    EXPECT_EQ(beats, "0 1 2 3 4 ");
    EXPECT_NEAR(clock.Beat(), (2.3 - 0.25) / 0.5, 1e-3);
    source.Pause();
    Run(1);
    EXPECT_NEAR(clock.Beat(), (2.3 - 0.25) / 0.5, 1e-3);
    EXPECT_EQ(beats, "0 1 2 3 4 ");
}

}  // namespace
}  // namespace engine
