#pragma once
// Signals that travel between scenes.
#include "engine/base/math/Math.h"
#include "engine/base/types/Ref.h"

namespace engine {
class Sprite;
}

namespace game {

struct ConfigSongDataItem;

enum class ToastPosition : int { Center = 0, Top = 1, Bottom = 2, Custom = 3 };
struct ToastSignal {
    engine::Ref<engine::Sprite> Icon;
    std::string Message;
    float Duration = 0;  // seconds; the usual time when 0
    ToastPosition Position = ToastPosition::Center;
    engine::Vec3 CustomPositon{0};
};

// A song was played to its end, or given up.
struct SongResultContext {
    std::string SongId;
    int Score = 0;
    float ScoreMultiplier = 0;
    int Star = 0;
    int Crown = 0;
    int NoteTappedCount = 0;
    int ReviveAdsCount = 0;
    DESCRIBED(SongResultContext, SongId, Score, ScoreMultiplier, Star, Crown, NoteTappedCount, ReviveAdsCount)
};
// What the song's result changed for the player.
struct SongResultProcessedData {
    bool IsNewHigh = false;
    bool IsOnlyToday = false;  // a new best only in the day's challenge, not the player's best of all
    int FinalScore = 0;
    float Accuracy = 0;  // percent
    int RepeatedStarCount = 0;
    int NewStarCount = 0;
    int RepeatedCrownCount = 0;
    int NewCrownCount = 0;
    DESCRIBED(SongResultProcessedData, IsNewHigh, IsOnlyToday, FinalScore, Accuracy, RepeatedStarCount, NewStarCount,
              RepeatedCrownCount, NewCrownCount)
};
struct SongResultProcessedSignal {
    SongResultContext ResultContext;
    SongResultProcessedData ProcessedData;
};
struct SongResultReplaySignal {};  // the same song once more, from its result
struct EventSongResultSignal {
    SongResultContext ResultContext;
};
struct SongResultCardOnAnimationComplete {};

enum class VfxId : int {
    TextScoreVFX = 0,
    MoodEffect = 1,
    BGEffect = 2,
    SoundWavePerfectLine = 3,
    GlowPerfectLine = 4,
    TapEffect = 5,
    GreatHitEffect = 6,
};
struct VfxToggleSignal {
    game::VfxId VfxId;
    bool IsActive;
};

struct SongUnlockSignal {
    std::string SongId;
};
struct GetMoreCoinsRewardSignal {};
struct SongCardBackgroundSignal {};
struct GamePlayStartSignal {};
struct ResultNextSongSignal {
    std::shared_ptr<ConfigSongDataItem> NextSong;
};

}  // namespace game
