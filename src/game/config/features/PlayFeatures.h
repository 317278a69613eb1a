/*
 * Settings records for the course of a play, from the starting screen to replay and revive. Each
 * gives its defaults in the member initialisers and lists its members in DESCRIBED, where a
 * bracketed string is the remote key. Matching ignores letter case but not underscores, so a key
 * such as is_enabled has to be spelled out for IsEnabled.
 */
#pragma once
// How a play begins, goes on after a miss, and ends.
#include "game/config/features/IFeatureConfig.h"

namespace game {

// Nested in ReplayConfig with an IsEnabled of its own, which starts false even when the replay
// feature is on. The count keys carry a song_result_ prefix; NoReviveCount is
// song_result_no_revive_count.
struct SegmentationConfig {
    bool IsEnabled = false;
    int NoReviveCount = 0;
    int SongResultReplayCount = 0;
    DESCRIBED(SegmentationConfig, (IsEnabled, "is_enabled"), (NoReviveCount, "song_result_no_revive_count"),
              (SongResultReplayCount, "song_result_replay_count"))
};
struct ReplayConfig {
    // A count held as a float, so compare it with care against whole numbers.
    float MaximumReplayPerSession = 10;
    float MaxCompletionPercentageForReplay = 10;
    SegmentationConfig Segmentation;
    DESCRIBED(ReplayConfig, (MaximumReplayPerSession, "maximum_replay_per_session"),
              (MaxCompletionPercentageForReplay, "max_completion_percentage_for_replay"),
              (Segmentation, "segmentation_config"))
};

struct ReviveConfig {
    // The rewind through the song and the length of its animation below are separate values; both
    // start at 0.
    float RewindDuration = 0;  // seconds of the song
    bool IsRewindAnimation = false;
    float RewindAnimationDuration = 0;
    DESCRIBED(ReviveConfig, (RewindDuration, "rewind_duration"), (IsRewindAnimation, "is_rewind_animation"),
              (RewindAnimationDuration, "rewind_animation_duration"))
};

enum class ReviveVisual : int { Old = 0, Mascot = 1 };
DESCRIBED_ENUM(ReviveVisual, Old, Mascot)
struct ReviveVisualConfig {
    // The member hides the enum of the same name inside this record, hence the game:: in front of
    // the type.
    game::ReviveVisual ReviveVisual = game::ReviveVisual::Old;
    DESCRIBED(ReviveVisualConfig, (ReviveVisual, "revive_visual"))
};

struct EndlessModeConfig {
    float CountDownDuration = 6;
    // With the defaults, three taps skip 3 x 2 = 6, as much as the whole CountDownDuration.
    float TimeSkipPerPress = 2;  // seconds that a tap skips
    DESCRIBED(EndlessModeConfig, (CountDownDuration, "count_down_duration"), (TimeSkipPerPress, "time_skip_per_press"))
};

enum class StartingScreenType : int { Old = 0, CardVFX = 1 };
DESCRIBED_ENUM(StartingScreenType, Old, CardVFX)
struct GameplayStartingScreenConfig {
    StartingScreenType Type = StartingScreenType::Old;
    bool SkipIntroAnimation = false;
    // No keys are given here, so remote values have to use the member names, in whatever letter
    // case.
    DESCRIBED(GameplayStartingScreenConfig, Type, SkipIntroAnimation)
};

enum class ProgressBarVariant : int { Old = 0, New_DefaultPosition = 1, New_TopBar = 2 };
DESCRIBED_ENUM(ProgressBarVariant, Old, New_DefaultPosition, New_TopBar)
struct NewProgressBarUIConfig {
    ProgressBarVariant Variant = ProgressBarVariant::Old;
    bool enableFillBarParticle = false;
    bool enableStarsAnimation = false;
    // Two spellings meet in one record: enableFillBarParticle goes by its member name, while its
    // neighbour needs enable_stars_animation.
    DESCRIBED(NewProgressBarUIConfig, (Variant, "variant"), enableFillBarParticle,
              (enableStarsAnimation, "enable_stars_animation"))
};

struct OnboardingHintConfig {
    int OnboardingHintType = 0;
    int VideoType = 0;
    DESCRIBED(OnboardingHintConfig, OnboardingHintType, VideoType)
};

struct LoadingScreenVFXConfig {
    bool IsSmallCoversEnabled = false;  // covers of other songs around the loading screen
    bool IsShownOnTutorial = false;
    DESCRIBED(LoadingScreenVFXConfig, IsSmallCoversEnabled, IsShownOnTutorial)
};
struct SplashScreenConfig {
    bool EnableEffect = false;
    DESCRIBED(SplashScreenConfig, (EnableEffect, "enable_effect"))
};

// Has no settings, so the feature's switch alone counts. Being a type of its own, it can gain
// members without a change to FeatureConfig.h.
struct PostGameplayMode {
    DESCRIBED(PostGameplayMode)
};
struct SongLoadingTransitionConfig {
    DESCRIBED(SongLoadingTransitionConfig)
};

}  // namespace game
