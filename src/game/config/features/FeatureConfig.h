/*
 * Declares one Feature member per switchable feature, tying its remote key to the record that
 * holds its settings. The struct keyword inside the angle brackets declares that record in
 * namespace game on the spot, so this header includes none of the settings headers; code that
 * reads a setting has to include the header of its group. An initialiser gives the key first,
 * then, where they are stated, a preference flag and the switch. The DESCRIBED list at the end
 * opens the members to the engine's type description, which All() walks to hand them out by member
 * name.
 */
#pragma once
#include "engine/scene/Asset.h"
#include "game/kit/flags/Feature.h"

namespace game {

// Every switchable feature of the game, with the key that remote configuration knows it by. What players get is written
// in resources/config/FeatureConfig.json; the switches here count for a feature that is not named there.
//
// The settings of a feature are a record of their own, in the header named above its group.
class FeatureConfig : public engine::Asset {
public:
    // Defined in the source file, where the settings records are complete. Defaulting it inside
    // the class would let it be generated in places that know the records by name alone.
    FeatureConfig();
    // Every one of them with its name here.
    std::vector<std::pair<std::string_view, const AnyFeature*>> All() const;

    // --- tiles: TileFeatures.h
    Feature<struct WavyAndFlickNoteConfig> WavyAndFlickNote{"feature_wavy_and_flick_note"};
    // Member and record share one name here. The struct keyword makes the compiler look for the
    // type and pass over the member, so it has to stay; the same holds for the other members named
    // like their record.
    Feature<struct TileColliderSizeConfig> TileColliderSizeConfig{"feature_tile_collider_size", kPreferDefault};
    // The record is called FeatureTileLongHoldTick while member and key speak of a long note, so a
    // search for one name does not find the others.
    Feature<struct FeatureTileLongHoldTick> LongNoteHoldTick{"feature_long_note_hold_tick", kPreferDefault};
    Feature<struct StrongNoteConfig> StrongNote{"feature_strong_note", kPreferDefault};
    Feature<struct TraceNoteConfig> TraceNote{"feature_trace_note", kPreferDefault};
    Feature<struct SlideTileConfig> SlideTile{"feature_slide_tile", kPreferDefault};
    // All-lane strong notes and all-lane flick notes have separate switches, keys and records;
    // turning one on leaves the other as it was.
    Feature<struct AllLaneStrongConfig> AllLaneStrongConfig{"feature_all_lane_strong", kPreferDefault};
    Feature<struct SpamNoteConfig> SpamNote{"feature_spam_note", kPreferDefault};
    Feature<struct NewUIXLongNoteConfig> NewUIXLongNote{"feature_new_uix_long_note", kPreferDefault};
    Feature<struct AllLaneFlickNoteConfig> AllLaneFlickNote{"feature_all_lane_flick_note", kPreferDefault};
    // The member is named apart from its record MidiParserConfig, and the key follows the member.
    // All() reports it as MidiParserSettings.
    Feature<struct MidiParserConfig> MidiParserSettings{"feature_midi_parser_settings"};

    // --- judging: JudgingFeatures.h
    Feature<struct PerfectLineGuidelineConfig> PerfectLineGuideline{"feature_perfect_line_guideline"};
    Feature<struct PerfectZoneConfig> PerfectZone{"feature_perfect_zone", kPreferDefault};
    // EmptyFeatureConfig has no members, so being on or off is all that this feature can say. It
    // has its own key and does not follow the PerfectZone switch above.
    Feature<struct EmptyFeatureConfig> SnapPerfectZone{"feature_snap_perfect_zone", kPreferDefault};
    // The factor itself lies in the settings record and starts at 10, so turning this on without
    // remote settings leaves a multiplier of 10, not 1.
    Feature<struct ScoreMultiplierConfig> ScoreMultiplier{"feature_score_multiplier"};

    // --- sights and sounds of playing: EffectFeatures.h
    Feature<struct ComboVFXConfig> ComboVFXConfig{"feature_combo_vfx"};
    // The key says in_game_text where the member says DefaultTextEffect. Remote configuration goes
    // by the key, so renaming the member leaves it alone, but changing the key cuts the feature
    // off from its remote values.
    Feature<struct EmptyFeatureConfig> DefaultTextEffect{"feature_in_game_text", kPreferDefault};
    Feature<struct EmptyFeatureConfig> SimpleTapEffect{"feature_simple_tap_effect", kPreferDefault};
    Feature<struct LaneTapEffectConfig> LaneTapEffect{"feature_lane_tap_effect", kPreferDefault};
    Feature<struct AccuracyTextConfig> AccuracyText{"feature_accuracy_text", kPreferDefault};
    Feature<struct ActionPhaseVFXConfig> ActionPhaseVFX{"feature_action_phase_vfx", kPreferDefault};
    Feature<struct StartExplodeConfig> StartExplode{"feature_start_explode", kPreferDefault};
    Feature<struct MoodChangeVFXConfig> MoodChangeVFX{"feature_moodchange_vfx", kPreferDefault};
    // The spelling FeedBack, with a capital B, is what All() reports, while the record is
    // FeatureHapticFeedback. The DESCRIBED list below must repeat the member's spelling exactly.
    Feature<struct FeatureHapticFeedback> NoteHapticFeedBack{"feature_note_haptic_feedback", kPreferDefault};
    Feature<struct CameraShakeConfig> CameraShake{"feature_camera_shake", kPreferDefault};
    // One of three features that pass kOn, beside SongOfTheDayConfig and FreeSongTutorial; the
    // others leave the switch to the default of Feature.
    Feature<struct FeverModeConfig> FeverMode{"feature_fever_mode", kPreferDefault, kOn};
    Feature<struct ProgressiveVFXConfig> ProgressiveVFX{"feature_progressive_vfx", kPreferDefault};
    Feature<struct CallOutTextConfig> CallOutTextConfig{"feature_call_out_text"};
    // Grouped with the effects rather than the themes, and without settings of its own; the themes
    // group has a separate DefaultThemeSwitch with another key.
    Feature<struct EmptyFeatureConfig> NewDefaultTheme{"feature_new_default_theme", kPreferDefault};
    Feature<struct AudioVisualizerConfig> AudioVisualizer{"feature_audio_visualizer"};
    // The record TapAccuracyVFX has no Config ending and so shares its name with the member, which
    // again makes the struct keyword necessary.
    Feature<struct TapAccuracyVFX> TapAccuracyVFX{"feature_tap_accuracy_vfx"};
    Feature<struct TapBarVisualizerConfig> TapBarVisualizer{"feature_tap_bar_visualizer", kPreferDefault};
    Feature<struct SongEndEffectConfig> SongEndEffect{"feature_song_end_effect"};
    Feature<struct DynamicMoodchangeSoundConfig> DynamicMoodchangeSound{"feature_dynamic_moodchange_sound"};
    Feature<struct EmptyFeatureConfig> SwitchBackgroundAnim{"feature_switch_background_anim"};

    // --- the course of a play: PlayFeatures.h
    Feature<struct SongLoadingTransitionConfig> SongLoadingTransitionConfig{"feature_song_loading_transition"};
    Feature<struct SplashScreenConfig> SplashScreenConfig{"feature_splash_screen", kPreferDefault};
    Feature<struct OnboardingHintConfig> OnboardingHint{"feature_onboarding_hint", kPreferDefault};
    Feature<struct LoadingScreenVFXConfig> LoadingScreenVFX{"feature_loading_screen_vfx", kPreferDefault};
    Feature<struct EndlessModeConfig> EndlessMode{"feature_endless_mode"};
    Feature<struct ReplayConfig> Replay{"feature_replay"};
    Feature<struct NewProgressBarUIConfig> NewProgressBar{"feature_new_progress_bar", kPreferDefault};
    // Inside this class ReviveVisual means this member, although PlayFeatures.h has an enum of
    // that name in the namespace. Code in the class that wants the enum has to write
    // game::ReviveVisual.
    Feature<struct ReviveVisualConfig> ReviveVisual{"feature_revive_visual"};
    // This key and the next two end in _config, unlike most keys here. The ending is part of the
    // key and has to be kept when remote values are written.
    Feature<struct GameplayStartingScreenConfig> GameplayStartingScreen{"feature_gameplay_starting_screen_config"};
    Feature<struct PostGameplayMode> PostGameplayMode{"feature_post_gameplay_mode_config"};
    // Holds how far and how a revive rewinds; which picture is shown belongs to ReviveVisual
    // above, under a key of its own.
    Feature<struct ReviveConfig> ReviveConfig{"feature_revive_config"};

    // --- songs and what promotes them: SongFeatures.h
    Feature<struct AdCampaignSongListConfig> AdCampaignSongList{"feature_ad_campaign_song_list"};
    Feature<struct SegmentAfterTutorial> SegmentAfterTutorial{"feature_segment_after_tutorial"};
    // The preference flag is written out as !kPreferDefault because arguments go by position: kOn
    // is the third, so the second cannot be left out.
    Feature<struct SongOfTheDayConfig> SongOfTheDayConfig{"feature_song_of_the_day", !kPreferDefault, kOn};
    // The one key in this class without the feature_ prefix. Code that builds or filters keys by
    // that prefix would miss it.
    Feature<struct SongPromotionPopupConfig> SongPromotionPopupConfig{"song_promote_popup"};
    Feature<struct SongDifficultyConfig> SongDifficulty{"feature_song_difficulty", kPreferDefault};
    Feature<struct SongPromotionConfig> SongPromotion{"feature_song_promotion", kPreferDefault};
    Feature<struct VideoSongPromotionConfig> VideoSongPromotion{"feature_video_song_promotion"};
    // Carries both kPreferDefault and kOn and has no settings, so the switch is the whole of its
    // state.
    Feature<struct EmptyFeatureConfig> FreeSongTutorial{"feature_free_song_tutorial", kPreferDefault, kOn};
    Feature<struct TutorialConfig> TutorialConfig{"feature_tutorial"};
    Feature<struct PromoteNewSongsConfig> PromoteNewSongs{"feature_promote_new_songs", kPreferDefault};
    Feature<struct EmptyFeatureConfig> WaitForSongListOTA{"feature_songlist_ota_tutorial"};
    Feature<struct DynamicCategoryTabConfig> DynamicCategoryTab{"feature_dynamic_category_tab", kPreferDefault};
    Feature<struct MultiDifficultyConfig> MultiDifficultyConfig{"feature_multi_difficulty", kPreferDefault};
    Feature<struct PlayCountConfig> PlayCount{"feature_play_count"};
    Feature<struct CustomSongCategoryConfig> CustomSongCategory{"feature_custom_song_category"};
    // Three names to keep apart: the record speaks of a daily choice, the key only of
    // feature_song_choice_config, and SongOfTheDayConfig above is a different feature.
    Feature<struct DailySongChoiceSOTDConfig> DailySongChoiceSOTDConfig{"feature_song_choice_config"};
    Feature<struct SongBannerPromotionConfig> SongBannerPromotion{"feature_song_banner_promotion", kPreferDefault};
    Feature<struct EmptyFeatureConfig> AdvanceTutorial{"feature_advance_tutorial"};

    // --- menus: ScreenFeatures.h
    Feature<struct QuickPlayButtonConfig> QuickPlayButton{"feature_quick_play_button"};
    Feature<struct SeasonalUIConfig> SeasonalUIConfig{"feature_seasonal_ui"};
    Feature<struct SongRequestConfig> SongRequest{"feature_song_request", kPreferDefault};
    Feature<struct NewSongsDiscoveryConfig> NewSongsDiscovery{"feature_new_songs_discovery", kPreferDefault};
    // A switch without settings and independent of NewSongsDiscovery; the row order and banner are
    // found in that feature's record, not here.
    Feature<struct EmptyFeatureConfig> DiscoveryV2{"feature_discovery_v2"};
    Feature<struct HideHomeConfig> HideHome{"feature_hide_home"};
    Feature<struct LeaderboardConfig> Leaderboard{"feature_leaderboard"};
    Feature<struct AvatarSetConfig> AvatarSet{"feature_avatar_set", kPreferDefault};
    Feature<struct CustomUIKpopConfig> CustomUIKpop{"feature_custom_ui_kpop"};
    Feature<struct SongResultConfig> SongResult{"feature_song_result"};
    // The member leaves out the word Home that both the record and the key contain.
    Feature<struct DynamicHomeBackgroundConfig> DynamicBackgroundConfig{"feature_dynamic_home_background"};

    // --- themes: ThemeFeatures.h
    Feature<struct DarkThemeConfig> DarkTheme{"feature_dark_theme"};
    Feature<struct NewThemeUnlockConfig> NewThemeUnlock{"feature_new_theme_unlock"};
    Feature<struct ForcedThemeConfig> ForcedTheme{"feature_forced_theme", kPreferDefault};
    Feature<struct CustomAssetVersionConfig> CustomAssetVersion{"feature_custom_asset_version"};
    Feature<struct DefaultThemeSwitchConfig> DefaultThemeSwitch{"feature_default_theme_switch", kPreferDefault};
    Feature<struct ExcludedThemesConfig> ExcludedThemes{"feature_excluded_themes", kPreferDefault};
    Feature<struct ThemeOtaConfig> ThemeOta{"feature_theme_ota", kPreferDefault};
    Feature<struct ThemeVersionConfig> ThemeVersionConfig{"feature_theme_version"};

    // --- coins and rewards: RewardFeatures.h
    Feature<struct PlayerLevelConfig> PlayerLevelConfig{"feature_player_level_config"};
    Feature<struct SongPackRewardConfig> SongPackReward{"feature_song_pack_reward"};
    // Member, record and key put the words in different orders: RatingPopupFeature,
    // PopupRatingConfig and feature_popup_rating.
    Feature<struct PopupRatingConfig> RatingPopupFeature{"feature_popup_rating", kPreferDefault};
    // Its settings are AppShortcutsReturnConfig; RewardFeatures.h also has an AppShortcutConfig,
    // which is a different record with different fields.
    Feature<struct AppShortcutsReturnConfig> AppShortcutsReturn{"feature_app_shortcuts", kPreferDefault};
    Feature<struct GiveAwayRewardsConfig> GiveAwayRewards{"feature_giveaway_rewards", kPreferDefault};
    Feature<struct CurrencyConfig> CurrencyConfig{"feature_currency_config"};
    Feature<struct GlobalRewardPopupConfig> GlobalRewardPopup{"feature_global_reward_popup"};

    // --- events: EventFeatures.h
    Feature<struct ArtistCollectionConfig> ArtistCollection{"feature_artist_collection"};
    Feature<struct ExampleNewFeatureConfig> ExampleNewFeature{"feature_example_new"};
    Feature<struct LavaQuestConfig> LavaQuestConfig{"feature_lava_quest"};
    Feature<struct MilestoneRewardRemoteConfig> MilestoneRewardConfig{"feature_milestone_reward"};
    Feature<struct SongRaceConfig> SongRace{"feature_song_race"};
    Feature<struct SongSpinConfig> SongSpinConfig{"feature_song_spin"};
    Feature<struct NoteCollectionConfig> NoteCollection{"feature_note_collection"};
    Feature<struct SongChallengeConfig> SongChallengeConfig{"feature_song_challenge", kPreferDefault};

    // --- ads: AdFeatures.h
    Feature<struct AdmobAdIdConfig> AdmobAdConfig{"feature_admob_ad_config"};
    Feature<struct AppHarbrConfig> AppHarbrConfig{"feature_appharbr"};
    Feature<struct BannerConfig> Banner{"feature_banner", kPreferDefault};

    // --- safe mode: SafeModeFeatures.h
    Feature<struct SafeModeConfig> SafeModeConfig{"feature_safemode"};

    // A new feature has to be added here as well as declared above, since All() sees described
    // members alone. The order differs from the declarations, so nothing should match the two by
    // position. The names are those of the members, not the remote keys.
    DESCRIBED(FeatureConfig, AdCampaignSongList, AdmobAdConfig, AppHarbrConfig, ArtistCollection, ComboVFXConfig,
              DarkTheme, ExampleNewFeature, LavaQuestConfig, MilestoneRewardConfig, NewThemeUnlock,
              PerfectLineGuideline, PlayerLevelConfig, QuickPlayButton, SeasonalUIConfig, SegmentAfterTutorial,
              SongOfTheDayConfig, SongPromotionPopupConfig, SongRace, SongSpinConfig, SongLoadingTransitionConfig,
              WavyAndFlickNote, SongPackReward, SongDifficulty, DefaultTextEffect, SongPromotion, VideoSongPromotion,
              SongRequest, NewSongsDiscovery, DiscoveryV2, FreeSongTutorial, SimpleTapEffect, LaneTapEffect,
              AccuracyText, RatingPopupFeature, TutorialConfig, SplashScreenConfig, TileColliderSizeConfig,
              OnboardingHint, ActionPhaseVFX, StartExplode, PromoteNewSongs, LoadingScreenVFX, ForcedTheme,
              MoodChangeVFX, WaitForSongListOTA, Banner, DynamicCategoryTab, NoteHapticFeedBack, LongNoteHoldTick,
              CameraShake, StrongNote, TraceNote, SlideTile, AppShortcutsReturn, GiveAwayRewards, HideHome, FeverMode,
              ProgressiveVFX, MultiDifficultyConfig, Leaderboard, NoteCollection, AllLaneStrongConfig,
              CustomAssetVersion, AvatarSet, CallOutTextConfig, PerfectZone, NewDefaultTheme, CustomUIKpop,
              AudioVisualizer, SpamNote, TapAccuracyVFX, PlayCount, SongChallengeConfig, NewUIXLongNote,
              DefaultThemeSwitch, SnapPerfectZone, ScoreMultiplier, TapBarVisualizer, ExcludedThemes, SongEndEffect,
              ThemeOta, SongResult, CustomSongCategory, EndlessMode, DynamicMoodchangeSound, Replay, NewProgressBar,
              CurrencyConfig, SwitchBackgroundAnim, ReviveVisual, GameplayStartingScreen, DailySongChoiceSOTDConfig,
              GlobalRewardPopup, PostGameplayMode, AllLaneFlickNote, SongBannerPromotion, DynamicBackgroundConfig,
              AdvanceTutorial, MidiParserSettings, SafeModeConfig, ReviveConfig, ThemeVersionConfig)
};

}  // namespace game
