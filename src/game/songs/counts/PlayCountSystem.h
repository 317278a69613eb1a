#pragma once
#include "engine/base/DateTime.h"

namespace game {

// How the figures follow from a song's place in the list and the day.
struct PlayCountCurve {
    double InitialDecay = 0.3, DecaySlope = 0.05;  // how fast the counts fall from one place to the next
    bool UseSqrtDecay = false;                     // they fall with the square root of the place
    double SqrtDecayA = 0.4;
    double DailyGrowthRate = 0.005, GrowthNonlinearity = 1;
    engine::DateTime StartTime = engine::DateTime::Of(2025, 10, 18, 0, 0, 0, engine::DateKind::Utc);
    float PlayingDecayRate = 0.05f, PlayingRandomMin = 0.8f, PlayingRandomMax = 1.2f;
    int PlayingMinValue = 0;
};

// The play counts that song cards show. Nothing is counted: they follow from a song's place in the main list, the days
// since a fixed date and, for the players of the moment, chance.
struct PlayCountSystem {
    static constexpr float UpdateInterval = 20;  // seconds for which a playing figure stays

    static bool IsEnabled();
    static bool UsesPlaying();  // cards say how many play the song now, not how often it was played
    static PlayCountCurve& Curve();
    static bool IsCacheLoaded();  // the songs' places are known; asking starts their load
    static std::string GetStringPlayCount(int songId);
    static std::int64_t GetPlayCount(int position);  // from 1
    static std::int64_t GetPlayingCount(int position);
    static std::string ToCompactString(std::int64_t number);  // 999, 1.5k, 15k, 84M
};

}  // namespace game
