/*
 * Gathers the settings of the effects around playing: praise for accuracy and streaks, camera
 * shake, haptics, explosions, mood layers, visualizers and fever mode. Each struct is one
 * feature's settings, with defaults in its fields and a description that ties them to their
 * outside names. The structs hold data and draw nothing; the few methods answer small questions or
 * fall back on built-in values. The two streak features share ThresholdData and start from the
 * same list.
 */
#pragma once
// What the player sees, hears and feels while playing well.
#include "game/config/features/IFeatureConfig.h"
#include "game/config/features/ThemeId.h"

namespace game {

struct AccuracyTextConfig {
    std::string TypeUI = "old";
    std::vector<int> StreakPerfect;  // perfect hits in a row that are praised
    int StreakPerfectLast = 20;
    // Compares the exact text, so anything other than "new", including "New", keeps the old look.
    bool IsNewUI() const { return TypeUI == "new"; }
    // The reference points either to this object's own list or to a shared built-in one, so don't
    // keep it beyond the config's life or past a change of StreakPerfect.
    const std::vector<int>& GetStreakPerfectValidated() const;  // built-in ones when none are set
    // The text in a pair is the field's name in the settings. A member can be renamed freely, but
    // changing the text breaks settings already written with it.
    DESCRIBED(AccuracyTextConfig, (TypeUI, "ui"), (StreakPerfect, "streak_perfect"),
              (StreakPerfectLast, "streak_perfect_last"))
};

struct TapAccuracyVFX {
    float Scale = 0.6f;
    DESCRIBED(TapAccuracyVFX, (Scale, "scale"))
};

// A streak that is called out.
struct ThresholdData {
    int threshold = 0;
    int bonusPoints = 0;
    bool skip = false;
    // Compares all three fields, so two streaks that differ only in skip are not equal.
    friend bool operator==(const ThresholdData&, const ThresholdData&) = default;
    DESCRIBED(ThresholdData, threshold, bonusPoints, skip)
};
// Returns a new list at each call, so that every config owns its copy and can change it alone.
std::vector<ThresholdData> BuiltInThresholds();

struct CallOutTextConfig {
    bool SfxEnabled = true;
    std::vector<ThresholdData> ThresholdDatas = BuiltInThresholds();
    bool UseProgressBar = false;
    // With the built-in list, which ends at 100, the default of 50 puts further stages at 150, 200
    // and so on.
    float HitAfterMaxThreshold = 50;  // hits for each further stage after the last threshold
    // The list starts out filled, hence the Replaced mark: configured thresholds take the place of
    // the built-in ones instead of joining them.
    DESCRIBED(CallOutTextConfig, SfxEnabled, (ThresholdDatas, Mark::Replaced), (UseProgressBar, "use_progress_bar"),
              (HitAfterMaxThreshold, "hit_after_max_threshold"))
};
struct ComboVFXConfig {
    // Starts like the list in CallOutTextConfig but is separate from it; configuring one leaves
    // the other as it was.
    std::vector<ThresholdData> ThresholdDatas = BuiltInThresholds();
    DESCRIBED(ComboVFXConfig, (ThresholdDatas, Mark::Replaced))
};

struct CameraShakeConfig {
    // The two triggers are switched separately but share one strength and length. Both of those
    // start at 0, so a trigger switched on needs them set as well.
    bool MoodChangeEnabled = false;
    bool StreakEnabled = false;
    float Intensity = 0;
    float Duration = 0;  // seconds
    DESCRIBED(CameraShakeConfig, MoodChangeEnabled, StreakEnabled, Intensity, Duration)
};

enum class NoteHapticCondition : int { Off = 0, All = 1, Perfect = 2 };
// Enumerators are listed a second time here for the description, so a new one has to be added in
// both places.
DESCRIBED_ENUM(NoteHapticCondition, Off, All, Perfect)
enum class HapticTypeConfig : int {
    Selection = 0,
    Success = 1,
    Warning = 2,
    Failure = 3,
    LightImpact = 4,
    MediumImpact = 5,
    HeavyImpact = 6,
    RigidImpact = 7,
    SoftImpact = 8,
    // None is 9 and not 0: a zeroed value means Selection, so silence has to be asked for by name.
    None = 9,
};
DESCRIBED_ENUM(HapticTypeConfig, Selection, Success, Warning, Failure, LightImpact, MediumImpact, HeavyImpact,
               RigidImpact, SoftImpact, None)
struct FeatureHapticFeedback {
    // Off for both kinds of note until configured, although the haptic types below already hold
    // Selection.
    NoteHapticCondition HapticShortNote = NoteHapticCondition::Off;
    NoteHapticCondition HapticLongNote = NoteHapticCondition::Off;
    HapticTypeConfig DefaultHapticTypeConfig = HapticTypeConfig::Selection;
    HapticTypeConfig LongTileHoldHapticTypeConfig = HapticTypeConfig::Selection;
    DESCRIBED(FeatureHapticFeedback, HapticShortNote, HapticLongNote, DefaultHapticTypeConfig,
              LongTileHoldHapticTypeConfig)
};

struct LaneTapEffectConfig {
    bool LaneSeparatorsHidden = false;
    DESCRIBED(LaneTapEffectConfig, LaneSeparatorsHidden)
};

// Numbering starts at 1, which leaves 0 free for the unset state in StartExplodeConfig. Code that
// switches over the type has to expect that third value.
enum class StartExplosionType : int { Default = 1, Instant = 2 };
DESCRIBED_ENUM(StartExplosionType, Default, Instant)
struct StartExplodeConfig {
    StartExplosionType ExplosionType = {};  // neither when unset
    DESCRIBED(StartExplodeConfig, ExplosionType)
};

struct ActionPhaseVFXConfig {
    bool IsByDifficultyEnabled = false;
    DESCRIBED(ActionPhaseVFXConfig, IsByDifficultyEnabled)
};
struct MoodChangeVFXConfig {
    bool UseOldSFX = false;
    DESCRIBED(MoodChangeVFXConfig, UseOldSFX)
};
struct DynamicMoodchangeSoundConfig {
    std::string Version;  // the version of the catalogue of sounds
    DESCRIBED(DynamicMoodchangeSoundConfig, Version)
};

// The picture grows with the mood: what moves in front, in the middle, behind and beside.
struct ProgressiveMoodLevelSettings {
    // None and Random have the same numbers in all four layers, but from 2 on each layer has its
    // own meaning: 2 is Triangle on top, DotFadeV1 in the middle, Fire at the bottom and
    // DotFadeSide at the side. Numbers can't be carried from one layer to another.
    enum class TopLayerVFX : int {
        None = 0,
        Random = 1,
        Triangle = 2,
        Wave = 3,
        Star = 4,
        MusicNote = 5,
        Reflective = 6,
    };
    enum class MiddleLayerVFX : int {
        None = 0,
        Random = 1,
        DotFadeV1 = 2,
        DotFadeV2 = 3,
        Mesh = 4,
        Grid = 5,
        Bokeh = 6,
        Geometric = 7,
    };
    enum class BottomLayerVFX : int {
        None = 0,
        Random = 1,
        Fire = 2,
        Aurora = 3,
        Bubble = 4,
        Water = 5,
        Spotlight = 6,
    };
    enum class SideLayerVFX : int { None = 0, Random = 1, DotFadeSide = 2 };

    TopLayerVFX topLayerVFX = TopLayerVFX::None;
    MiddleLayerVFX middleLayerVFX = MiddleLayerVFX::None;
    BottomLayerVFX bottomLayerVFX = BottomLayerVFX::None;
    SideLayerVFX sideLayerVFX = SideLayerVFX::None;
    DESCRIBED(ProgressiveMoodLevelSettings, topLayerVFX, middleLayerVFX, bottomLayerVFX, sideLayerVFX)
};
DESCRIBED_ENUM(ProgressiveMoodLevelSettings::TopLayerVFX, None, Random, Triangle, Wave, Star, MusicNote, Reflective)
DESCRIBED_ENUM(ProgressiveMoodLevelSettings::MiddleLayerVFX, None, Random, DotFadeV1, DotFadeV2, Mesh, Grid, Bokeh,
               Geometric)
DESCRIBED_ENUM(ProgressiveMoodLevelSettings::BottomLayerVFX, None, Random, Fire, Aurora, Bubble, Water, Spotlight)
DESCRIBED_ENUM(ProgressiveMoodLevelSettings::SideLayerVFX, None, Random, DotFadeSide)

struct ProgressiveVFXConfig {
    // Keyed by mood level, and levels may be missing. Look them up with find: operator[] would add
    // an entry with all four layers at None.
    std::map<int, ProgressiveMoodLevelSettings> MoodLevelSettings;
    DESCRIBED(ProgressiveVFXConfig, MoodLevelSettings)
};

enum class AudioVisualizerMode : int { Bottom = 0, SlideWay = 1 };
DESCRIBED_ENUM(AudioVisualizerMode, Bottom, SlideWay)
struct AudioVisualizerConfig {
    AudioVisualizerMode Mode = AudioVisualizerMode::Bottom;
    // No built-in list stands behind this one, unlike StreakPerfect; when nothing is configured it
    // stays empty.
    std::vector<int> Threshold;
    DESCRIBED(AudioVisualizerConfig, Mode, Threshold)
};

struct TapBarVisualizerConfig {
    // The wave and the bottom bar both start on, so settings are needed to turn them off rather
    // than on.
    bool IsWave = true;
    int WaveRange = 20;
    float WaveMaxHeight = 7;
    float WaveMinHeight = 1;
    bool EnableBottomBar = true;
    float IdleOpacity = 0;
    DESCRIBED(TapBarVisualizerConfig, (IsWave, "is_wave"), (WaveRange, "wave_range"),
              (WaveMaxHeight, "wave_max_height"), (WaveMinHeight, "wave_min_height"),
              (EnableBottomBar, "enable_bottom_bar"), (IdleOpacity, "idle_opacity"))
};

struct SongEndEffectConfig {
    bool EnableSFX = false;
    DESCRIBED(SongEndEffectConfig, EnableSFX)
};

struct FeverModeConfig {
    // Eight separate switches, all off at first. None implies another here, so IsEnableEffect
    // alone doesn't turn on the overlay or the sounds.
    bool IsEnableEffect = false;
    bool IsEnableOverlay = false;
    bool IsEnableSFX = false;
    bool IsEnableShort = false;
    bool IsEnableLong = false;
    bool IsEnableBackground = false;
    bool IsEnablePerfectLine = false;
    bool IsEnableScreenEffect = false;
    std::vector<std::string> ExcludedThemeIds;
    // How ids are matched is left to ContainsTheme. The switches above aren't consulted, so a
    // caller has to ask about both.
    bool IsThemeExcluded(std::string_view themeId) const { return ContainsTheme(ExcludedThemeIds, themeId); }
    // ExcludedThemeIds has no second name and is described as it is spelled, unlike the switches
    // with their lower-case names.
    DESCRIBED(FeverModeConfig, (IsEnableEffect, "is_enable_effect"), (IsEnableOverlay, "is_enable_overlay"),
              (IsEnableSFX, "is_enable_sfx"), (IsEnableShort, "is_enable_short"), (IsEnableLong, "is_enable_long"),
              (IsEnableBackground, "is_enable_background"), (IsEnablePerfectLine, "is_enable_perfect_line"),
              (IsEnableScreenEffect, "is_enable_screen_effect"), ExcludedThemeIds)
};

}  // namespace game
