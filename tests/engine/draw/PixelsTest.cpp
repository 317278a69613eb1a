#include <SDL_image.h>
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/draw/Pixels.h"
#include "engine/draw/gpu/FreeSpace.h"
#include "engine/draw/gpu/Shelves.h"

#if __has_feature(address_sanitizer)
#include <sanitizer/lsan_interface.h>
using LeaksOfOthers = __lsan::ScopedDisabler;
#else
struct LeaksOfOthers {};
#endif

namespace engine {
namespace {

TEST(PixelsTest, DamagedPicturesAreAbsentAndNamedInTheLog) {
    Pixels pixels(37, 21);
    for (std::size_t i = 0; i < pixels.rgba.size(); ++i) pixels.rgba[i] = static_cast<std::uint8_t>(i * i);
    const std::vector<std::uint8_t> good = pixels.Png();
    const auto again = Pixels::Decode(good, "good");
    ASSERT_TRUE(again);
    EXPECT_EQ(again->rgba, pixels.rgba);
    std::vector<std::uint8_t> photo(100000);
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, 40, 30, 32, SDL_PIXELFORMAT_RGBA32);
    SDL_FillRect(surface, nullptr, SDL_MapRGB(surface->format, 200, 100, 50));
    ASSERT_EQ(IMG_SaveJPG_RW(surface, SDL_RWFromMem(photo.data(), static_cast<int>(photo.size())), 1, 95), 0);
    SDL_FreeSurface(surface);
    const auto decoded = Pixels::Decode(photo, "photo.jpg");
    ASSERT_TRUE(decoded);
    EXPECT_NEAR(decoded->At(39, 29)[0], 200, 3);

    LogCapture log;
    EXPECT_FALSE(Pixels::Decode({}, "empty.png"));
    EXPECT_FALSE(Pixels::Decode(std::span(good).first(20), "short.png"));
    EXPECT_TRUE(log.Has("short.png"));
    for (const std::size_t cut : {33, 41, 45, 60})
        EXPECT_FALSE(Pixels::Decode(std::span(good).first(cut), "cut.png")) << cut;
    std::uint32_t random = 1;
    const auto decodeDamaged = [&random](const std::vector<std::uint8_t>& file) {
        for (int round = 0; round < 200; ++round) {
            auto bad = file;
            for (int i = 0; i < 3; ++i) {
                random = random * 1664525 + 1013904223;
                bad[(random >> 8) % bad.size()] = static_cast<std::uint8_t>(random >> 24);
            }
            Pixels::Decode(bad, "damaged");  // whatever comes of it, it is no crash
        }
    };
    decodeDamaged(good);
    {
        [[maybe_unused]] const LeaksOfOthers ignored;  // SDL_image 2.8 forgets the picture of a JPEG that breaks off
        decodeDamaged({photo.begin(), photo.begin() + 700});
    }
    PerRunBase::EndRun();
}

TEST(PixelsTest, ScalingKeepsColoursAndLeavesClearOnesOut) {
    Pixels pixels(4, 2);
    for (int x = 0; x < 4; ++x) {
        for (int y = 0; y < 2; ++y) {
            const std::uint8_t red[] = {255, 0, 0, 255}, clear[] = {0, 255, 0, 0};
            std::memcpy(pixels.At(x, y), x < 2 ? red : clear, 4);
        }
    }
    const Pixels half = pixels.Scaled(2, 1);
    EXPECT_EQ(half.At(0, 0)[0], 255);
    EXPECT_EQ(half.At(1, 0)[1], 0);
    EXPECT_GT(half.At(0, 0)[3], 200);
    const Pixels part = pixels.Part(1, -1, 2, 2);
    EXPECT_EQ(part.At(0, 1)[0], 255);
    EXPECT_EQ(part.At(0, 0)[3], 0);
}

template <class Space>
void TakeAndGive(const auto& give) {
    Space space(256);
    std::vector<std::uint8_t> taken(256 * 256);
    struct One {
        typename Space::Spot spot;
        int width, height;
    };
    std::vector<One> held;
    std::uint32_t random = 7;
    const auto next = [&random](int below) {
        random = random * 1664525 + 1013904223;
        return static_cast<int>((random >> 8) % static_cast<unsigned>(below));
    };
    const auto mark = [&](const One& one, std::uint8_t as) {
        for (int y = 0; y < one.height; ++y) {
            for (int x = 0; x < one.width; ++x) {
                std::uint8_t& at = taken[static_cast<std::size_t>((one.spot.y + y) * 256 + one.spot.x + x)];
                ASSERT_NE(at, as);
                at = as;
            }
        }
    };
    for (int i = 0; i < 5000; ++i) {
        if (!held.empty() && next(2) == 0) {
            std::swap(held[static_cast<std::size_t>(next(static_cast<int>(held.size())))], held.back());
            mark(held.back(), 0);
            give(space, held.back());
            held.pop_back();
        } else {
            One one{{}, 4 + next(60), 4 + next(40)};
            const auto spot = space.Take(one.width, one.height);
            if (!spot) continue;
            one.spot = *spot;
            mark(one, 1);
            held.push_back(one);
        }
    }
    for (const One& one : held) give(space, one);
    EXPECT_TRUE(space.Take(256, 256));
}
TEST(AtlasTest, RoomIsNeverGivenTwiceAndAlwaysFoundAgain) {
    TakeAndGive<Shelves>([](Shelves& space, const auto& one) { space.Give(one.spot, one.width); });
    TakeAndGive<FreeSpace>([](FreeSpace& space, const auto& one) { space.Give(one.spot); });
}

}  // namespace
}  // namespace engine
