/*
 * Holds the settings of the game's timed events and collections: when they unlock, how long they
 * run and rest, and what they give. Events with a catalogue derive from ICatalogVersionedConfig
 * and hand out their version through it, while the others are plain data. Larger configs are built
 * from the small reward and milestone structs above them. Units and outside names differ from
 * event to event, so check them before carrying a value from one to another.
 */
#pragma once
// The events that come and go.
#include "engine/base/types/Ref.h"
#include "game/config/features/IFeatureConfig.h"

namespace game {

enum class LavaQuestRewardType : int { Coin = 0, Song = 1 };
DESCRIBED_ENUM(LavaQuestRewardType, Coin, Song)
struct LavaQuestRewardData {
    // A reward left unfilled is a coin reward of 0.
    LavaQuestRewardType RewardType = LavaQuestRewardType::Coin;
    int Amount = 0;
    int Id = 0;
    DESCRIBED(LavaQuestRewardData, RewardType, Amount, Id)
};
struct LavaQuestMilestoneRewardData {
    // The index is stored with its rewards, so it doesn't have to be worked out from the position
    // in the list.
    int MilestoneIndex = 0;
    std::vector<LavaQuestRewardData> Rewards;
    DESCRIBED(LavaQuestMilestoneRewardData, MilestoneIndex, Rewards)
};
struct LavaQuestConfig : ICatalogVersionedConfig {
    bool EnablePopup = false;
    // Hours, and fractions are possible: 0.5 is thirty minutes. SongRaceConfig counts whole
    // seconds instead, so one day is 24 here and 86400 there.
    float EventDurationHours = 0;
    float CooldownHours = 0;
    int TotalMilestones = 0;
    int ReviveCoinCost = 0;
    int SongsToUnlockEvent = 0;  // songs started
    int BannerOrder = 0;
    int InitialMilestone = 0;
    std::string SongMetadataUrl;
    std::vector<LavaQuestMilestoneRewardData> MilestoneRewards;
    // Kept apart from MilestoneRewards, so code that goes through that list doesn't meet it. It
    // can hold several rewards and has an index of its own, 0 unless set.
    LavaQuestMilestoneRewardData GrandReward;
    std::string Version;
    // Lets code that knows just the base class read the version without knowing which event it
    // belongs to.
    std::string GetCatalogVersion() const override { return Version; }
    DESCRIBED(LavaQuestConfig, EnablePopup, EventDurationHours, CooldownHours, TotalMilestones, ReviveCoinCost,
              SongsToUnlockEvent, BannerOrder, InitialMilestone, SongMetadataUrl, MilestoneRewards, GrandReward,
              Version)
};

enum class MilestoneRewardProgressType : int { Song = 0, Time = 1 };  // songs started, or seconds online
DESCRIBED_ENUM(MilestoneRewardProgressType, Song, Time)
enum class MilestoneRewardType : int { Currency = 0, Song = 1 };
DESCRIBED_ENUM(MilestoneRewardType, Currency, Song)
struct MilestoneRewardItemConfig {
    MilestoneRewardType Type = MilestoneRewardType::Currency;
    int Amount = 0;
    DESCRIBED(MilestoneRewardItemConfig, (Type, "type"), (Amount, "amount"))
};
struct MilestoneRewardMilestoneConfig {
    int Milestone = 0;
    // Counted in the unit of the config's ProgressType: 300 means 300 songs started for Song, but
    // five minutes online for Time. Changing the type therefore means changing these numbers too.
    int Required = 0;
    std::vector<MilestoneRewardItemConfig> Rewards;
    DESCRIBED(MilestoneRewardMilestoneConfig, (Milestone, "milestone"), (Required, "required"), (Rewards, "rewards"))
};
struct MilestoneRewardRemoteConfig : ICatalogVersionedConfig {
    MilestoneRewardProgressType ProgressType = MilestoneRewardProgressType::Song;
    int LadderStartThreshold = 3;
    std::vector<MilestoneRewardMilestoneConfig> Milestones;
    std::string Version;
    std::string GetCatalogVersion() const override { return Version; }
    // The version is called "catalog_version" in these settings, whereas LavaQuestConfig describes
    // it as "Version".
    DESCRIBED(MilestoneRewardRemoteConfig, (ProgressType, "progress_type"),
              (LadderStartThreshold, "ladder_start_threshold"), (Milestones, "milestones"),
              (Version, "catalog_version"))
};

struct SongRaceConfig : ICatalogVersionedConfig {
    int BeginSongStart = 0;
    // The settings call this "event_duration" and the cooldown "cooldown_duration", without a
    // unit; both are whole seconds, so an hour is written as 3600.
    int EventDurationInSeconds = 0;
    int RequiredStarsForGoal = 0;
    int CooldownDurationInSeconds = 0;
    std::string FakeRacerConfigUrl;
    std::string RewardConfigUrl;
    int BannerOrder = 0;
    bool EnableEventBanner = false;
    std::string Version;
    std::string GetCatalogVersion() const override { return Version; }
    DESCRIBED(SongRaceConfig, (BeginSongStart, "begin_song_start"), (EventDurationInSeconds, "event_duration"),
              (RequiredStarsForGoal, "required_stars_for_goal"), (CooldownDurationInSeconds, "cooldown_duration"),
              (FakeRacerConfigUrl, "fake_racer_config"), (RewardConfigUrl, "reward_config"),
              (BannerOrder, "banner_order"), (EnableEventBanner, "enable_event_banner"), (Version, "catalog_version"))
};

struct SongSpinConfig : ICatalogVersionedConfig {
    // Hours again, unlike the cooldown of SongRaceConfig: 1.5 here equals 5400 there.
    float CooldownHours = 0;
    int BannerOrder = 0;
    int SongStartToUnlocked = 0;
    bool IsEnableNotification = false;
    bool IsEnablePopupHome = false;
    bool IsEnablePopupResult = false;
    std::string Version;
    std::string GetCatalogVersion() const override { return Version; }
    // The outside names mix "is_enable" for the notification with "is_enabled" for the popups.
    // They have to be matched as written, not derived from the members.
    DESCRIBED(SongSpinConfig, (CooldownHours, "cooldown_hours"), (BannerOrder, "banner_order"),
              (SongStartToUnlocked, "song_start_to_unlocked"), (IsEnableNotification, "is_enable_notification"),
              (IsEnablePopupHome, "is_enabled_popup_home"), (IsEnablePopupResult, "is_enabled_popup_result"),
              (Version, "catalog_version"))
};

struct NoteColelctionReward {
    // Plain text rather than an enum as in the events above, so the type itself doesn't limit
    // which kinds can be written.
    std::string Type;
    std::string Id;
    int Duration = 0;
    DESCRIBED(NoteColelctionReward, Type, Id, Duration)
};
struct NoteCollectionMileStone {
    int NoteCount = 0;
    NoteColelctionReward RewardData;
    DESCRIBED(NoteCollectionMileStone, NoteCount, RewardData)
};
struct NoteCollectionConfig {
    bool SpecialNotes = false;
    bool HapticFeedback = false;
    bool ClaimButton = false;
    int MaximumNotes = 0;
    std::vector<NoteCollectionMileStone> MileStones;
    DESCRIBED(NoteCollectionConfig, SpecialNotes, HapticFeedback, ClaimButton, MaximumNotes, MileStones)
};

struct SongFilter {
    int Amount = 0;
    std::string DifficultyTag;
    int Star = 0;
    DESCRIBED(SongFilter, Amount, DifficultyTag, Star)
};
struct SongChallengeRewardMilestone {
    int StarRequirement = 0;
    // The type is written with its namespace because the member has the same name; inside the
    // struct, plain SongFilter then means the member.
    game::SongFilter SongFilter;
    // Stands beside the filter as a second way to name songs; the struct itself doesn't choose
    // between the two.
    std::vector<int> SongIds;
    DESCRIBED(SongChallengeRewardMilestone, StarRequirement, SongFilter, SongIds)
};
struct SongChallengeConfig {
    // Both lists use SongFilter but for different ends: this one is about the challenge's songs,
    // the next about unlocking it.
    std::vector<SongFilter> SongDifficultyFilters;
    std::vector<SongFilter> ChallengeUnlockCondition;
    std::vector<SongChallengeRewardMilestone> SongMilestone;
    int StartHour = 0;
    int Duration = 0;
    // SongMilestone is the one field with a different outside name, beginning with a small letter.
    DESCRIBED(SongChallengeConfig, SongDifficultyFilters, ChallengeUnlockCondition, (SongMilestone, "songMilestone"),
              StartHour, Duration)
};

// Fragments found in a song of each difficulty.
struct NumberOfFragmentByDifficulty {
    // Each difficulty falls back to 5 by itself: settings that give only "hard" as 8 leave the
    // other five at 5.
    int Easy = 5;
    int Normal = 5;
    int Hard = 5;
    int Master = 5;
    int Expert = 5;
    int Hell = 5;
    DESCRIBED(NumberOfFragmentByDifficulty, (Easy, "easy"), (Normal, "normal"), (Hard, "hard"), (Master, "master"),
              (Expert, "expert"), (Hell, "hell"))
};
struct ArtistCollectionConfig {
    int BeginSongStart = 1;
    std::string ArtistConfigLink;
    std::string CollectionSetConfigLink;
    std::string StickerPositionLink;
    float SpawnIntervalStart = 0.3f;
    float SpawnIntervalStop = 0.8f;
    std::string FirstRollArtist = "Ludwig van Beethoven";
    // Null is a state of its own, different from an object with six fives, so test it before use.
    // Copies of the config share the object, and a change made through one copy shows in the
    // others.
    std::shared_ptr<game::NumberOfFragmentByDifficulty> NumberOfFragmentByDifficulty;  // none unless set
    DESCRIBED(ArtistCollectionConfig, (BeginSongStart, "begin_song_start"), (ArtistConfigLink, "artist_config_link"),
              (CollectionSetConfigLink, "collection_set_config_link"), (StickerPositionLink, "sticker_position_link"),
              (SpawnIntervalStart, "spawn_interval_start"), (SpawnIntervalStop, "spawn_interval_stop"),
              (FirstRollArtist, "first_roll_artist"),
              (NumberOfFragmentByDifficulty, "number_of_fragment_by_difficulty"))
};

// What a new feature's settings look like.
struct ExampleNewFeatureConfig {
    bool EnableSpecialEffect = false;
    int MaxAttempts = 0;
    float Multiplier = 0;
    // Fails for a newly made config, whose attempts and multiplier are 0. One attempt with a
    // multiplier of 0.5 passes; no attempts, or a multiplier of 0, fails whatever the other value
    // is. EnableSpecialEffect plays no part.
    bool IsValid() const { return MaxAttempts >= 1 && Multiplier > 0; }
    DESCRIBED(ExampleNewFeatureConfig, EnableSpecialEffect, MaxAttempts, Multiplier)
};
struct GameCustomFeatureConfig {
    // One entry per feature name. The values are held as the common base type so that settings of
    // different types fit in one map; whoever reads an entry has to find out its actual type.
    std::map<std::string, engine::Ref<engine::Object>> CustomFeatures;
    DESCRIBED(GameCustomFeatureConfig, CustomFeatures)
};

}  // namespace game
