#include "engine/sound/SyncedStream.h"

#include <random>

#include "SoundTest.h"
#include "engine/sound/Clip.h"
#include "engine/sound/Mixer.h"

using namespace engine;

namespace {

struct Card {
    const char* name;
    double clock = 0;   // by so many millionths it is too fast
    int block = 256;    // frames
    int atOnce = 1;     // blocks
    double latest = 0;  // seconds: most are asked for a little late
    double dry = 0;     // seconds that it stands still after kDriesAt
};
void PrintTo(const Card& card, std::ostream* out) { *out << card.name; }

struct SyncedStreamTest : SoundTest, testing::WithParamInterface<Card> {
    static constexpr double kSeconds = 60, kSettled = 3, kDriesAt = 20;
    Mixer mixer;
    SyncedStream stream{mixer};
    std::shared_ptr<const Samples> tone = Tone(441, 1, 0.5f).Data();
    std::minstd_rand random;

    // Plays the tone, and hands what the card took to `hear`, with its time on the card.
    template <class F>
    void Play(const Card& card, F hear) {
        const auto take = std::make_shared<Take>();
        take->samples = tone;
        take->loop = true;
        mixer.Add(take);
        std::vector<float> block(static_cast<std::size_t>(card.block) * 2);
        const auto at = [&](std::int64_t frame) {
            const double seconds = static_cast<double>(frame) / kSoundRate / (1 + card.clock * 1e-6);
            return seconds + (seconds > kDriesAt ? card.dry : 0);
        };
        for (std::int64_t taken = 0, n = 0; at(taken) < kSeconds; taken += card.block, ++n) {
            const double late = card.latest * std::pow(std::uniform_real_distribution()(random), 3);
            const double asked = at(taken - n % card.atOnce * card.block) + late;
            stream.Read(asked * kSoundRate, block.data(), card.block);
            hear(at(taken + card.block), block);
        }
    }
};

TEST_P(SyncedStreamTest, StaysInTimeUnheard) {
    const Card card = GetParam();
    const auto isCalm = [&](double now, double wait) {
        return now > kSettled && (card.dry == 0 || now < kDriesAt || now > kDriesAt + wait);
    };
    const float turn = 2 * std::cos(2 * std::numbers::pi_v<float> * 441 / kSoundRate);
    double earliest = 1, latest = -1;
    float before = 0, last = 0, click = 0;
    Play(card, [&](double now, std::span<const float> stereo) {
        for (std::size_t i = 0; i < stereo.size(); i += 2) {
            if (isCalm(now, 0.5)) click = std::max(click, std::abs(stereo[i] + before - turn * last));
            before = std::exchange(last, stereo[i]);
        }
        if (!isCalm(now, 8)) return;
        const double late = now - static_cast<double>(stream.Head()) / kSoundRate;
        earliest = std::min(earliest, late);
        latest = std::max(latest, late);
    });
    EXPECT_LT(latest - earliest, 0.004);
    EXPECT_LT(click, 0.0005f);
}
INSTANTIATE_TEST_SUITE_P(Cards, SyncedStreamTest,
                         testing::Values(Card{"fast", 165}, Card{"slow", -165}, Card{"odd blocks", 165, 441},
                                         Card{"large blocks", -165, 1024}, Card{"several at once", 165, 256, 5},
                                         Card{"busy", -165, 512, 1, 0.02},
                                         Card{"dry for a moment", 0, 256, 1, 0.002, 0.012},
                                         Card{"standing still", 165, 256, 5, 0.002, 0.08}));

TEST_F(SyncedStreamTest, IsHandedOutToTheBitOnceItHasCaughtUp) {
    std::vector<float> heard, mixed(kSoundRate * 4);
    Play({"dry", 0, 441, 1, 0.005, 0.012}, [&](double now, std::span<const float> stereo) {
        if (now > kSeconds - 1) heard.insert(heard.end(), stereo.begin(), stereo.end());
    });
    tone->ReadStereo(0, kSoundRate * 2, true, mixed.data());
    EXPECT_FALSE(std::ranges::search(mixed, heard).empty());
}

}  // namespace
