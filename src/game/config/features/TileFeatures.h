#pragma once
// The kinds of tiles a chart may hold, and how they are read from it.
#include "game/config/features/IFeatureConfig.h"

namespace game {

// Winding tiles and those with arrows. Each kind can be introduced by a short lesson, in which a miss may go on for
// free.
struct WavyAndFlickNoteConfig {
    float FlickNoteDistance = 1;  // how far the finger has to flick
    bool FlickNoteTutSessionRevive = false;
    bool WavyNoteTutSessionRevive = false;
    DESCRIBED(WavyAndFlickNoteConfig, (FlickNoteDistance, "Flick Note"), FlickNoteTutSessionRevive,
              WavyNoteTutSessionRevive)
};

struct AllLaneFlickNoteConfig {
    float FlickDistance = 0.5f;
    bool AllLaneFlickNoteTutSessionRevive = false;
    DESCRIBED(AllLaneFlickNoteConfig, FlickDistance, AllLaneFlickNoteTutSessionRevive)
};

struct AllLaneStrongConfig {
    bool ReplaceStrongNoteWithSingle = true;
    bool CameraShakeEnabled = true;
    float CameraShakeIntensity = 1;
    float CameraShakeDuration = 0.3f;  // seconds
    bool SfxEnabled = true;
    DESCRIBED(AllLaneStrongConfig, (ReplaceStrongNoteWithSingle, "replace_strong_note_with_single"),
              (CameraShakeEnabled, "camera_shake_enabled"), (CameraShakeIntensity, "camera_shake_intensity"),
              (CameraShakeDuration, "camera_shake_duration"), (SfxEnabled, "sfx_enabled"))
};

struct StrongNoteConfig {
    bool IsEnableEffect = true;
    bool IsEnableOverlay = true;
    bool IsEnableSFX = true;
    DESCRIBED(StrongNoteConfig, (IsEnableEffect, "is_enable_effect"), (IsEnableOverlay, "is_enable_overlay"),
              (IsEnableSFX, "is_enable_sfx"))
};

struct TraceNoteConfig {
    bool TraceNoteTutSessionRevive = false;
    DESCRIBED(TraceNoteConfig, (TraceNoteTutSessionRevive, "traceNoteTutSessionRevive"))
};

struct SlideTileConfig {
    bool SlideTileTutSessionRevive = false;
    DESCRIBED(SlideTileConfig, (SlideTileTutSessionRevive, "slideTileTutSessionRevive"))
};

struct SpamNoteConfig {
    int SpamAmount = 2;  // times a spam tile's own number of taps is the most it takes
    bool SpamNoteTutSessionRevive = false;
    // Whether the theme of the action phase has spam tiles of its own.
    bool IsSpecialThemeSong(std::string_view actionPhaseTheme) const;
    DESCRIBED(SpamNoteConfig, SpamAmount, SpamNoteTutSessionRevive)
};

struct NewUIXLongNoteConfig {
    bool BodyObjectEnabled = true;
    bool CameraShakeEnabled = true;
    float CameraShakeIntensity = 1;
    float CameraShakeDuration = 0.3f;
    DESCRIBED(NewUIXLongNoteConfig, (BodyObjectEnabled, "body_object_enabled"),
              (CameraShakeEnabled, "camera_shake_enabled"), (CameraShakeIntensity, "camera_shake_intensity"),
              (CameraShakeDuration, "camera_shake_duration"))
};

// A long tile ticks while it is held.
struct FeatureTileLongHoldTick {
    float TimeTickMultiplier = 2;  // ticks in one tile's time
    bool TapExplosionEnabled = false;
    bool HoldParticleEnabled = false;
    DESCRIBED(FeatureTileLongHoldTick, (TimeTickMultiplier, "note_time_unit_divider"), TapExplosionEnabled,
              HoldParticleEnabled)
};

struct TileColliderSizeConfig {
    float SizeYMultiplier = 0;  // of the touch box's height
    float OffsetYAddition = 0;
    DESCRIBED(TileColliderSizeConfig, SizeYMultiplier, OffsetYAddition)
};

struct MidiParserConfig {
    bool UseLegacyParser = false;
    bool EnableParseComparision = false;  // both parsers run, and their results are compared
    DESCRIBED(MidiParserConfig, UseLegacyParser, EnableParseComparision)
};

}  // namespace game
