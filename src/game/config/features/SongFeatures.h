#pragma once
// Which songs are offered, how they are marked and promoted.
#include "game/config/features/IFeatureConfig.h"

namespace game {

struct AdCampaignSongListEntry {
    std::string CampaignId;
    std::string CampaignName;
    std::string MasterUrl;
    std::string SongListUrl;
    DESCRIBED(AdCampaignSongListEntry, CampaignId, CampaignName, MasterUrl, SongListUrl)
};
struct AdCampaignSongListConfig {
    std::vector<AdCampaignSongListEntry> Entries;
    DESCRIBED(AdCampaignSongListConfig, Entries)
};

// Colours are "#RRGGBB".
struct SongTagDifficultyConfigData {
    std::string title;
    std::string titleColor;
    std::string backgroundColor;
    std::vector<std::string> gradientColors;
    DESCRIBED(SongTagDifficultyConfigData, title, titleColor, backgroundColor, (gradientColors, Mark::Replaced))
};
enum class SongTagFontStyle : int { Normal = 0, Bold = 1, Italic = 2, BoldAndItalic = 3 };
DESCRIBED_ENUM(SongTagFontStyle, Normal, Bold, Italic, BoldAndItalic)
struct SongDifficultyConfig {
    std::map<std::string, SongTagDifficultyConfigData> songTagConfigDataDict = BuiltInTags();
    SongTagFontStyle songTagFontStyle = SongTagFontStyle::Bold;
    bool IsShowAtTutorial = false;
    static std::map<std::string, SongTagDifficultyConfigData> BuiltInTags();
    DESCRIBED(SongDifficultyConfig, songTagConfigDataDict, songTagFontStyle, IsShowAtTutorial)
};

enum class DifficultyUnlockMethod : int { PlayingEasierDifficulty = 0, RewardedAds = 1, PlayingEasiestDifficulty = 2 };
DESCRIBED_ENUM(DifficultyUnlockMethod, PlayingEasierDifficulty, RewardedAds, PlayingEasiestDifficulty)
struct MultiDifficultyConfig {
    DifficultyUnlockMethod UnlockMethod = DifficultyUnlockMethod::PlayingEasierDifficulty;
    int StarsRequiredToUnlock = 0;
    int SongStartUnlock = 0;  // songs started before other difficulties are offered
    DESCRIBED(MultiDifficultyConfig, UnlockMethod, StarsRequiredToUnlock, SongStartUnlock)
};

struct PromoteNewSongsConfig {
    int Index = 0;  // where unplayed songs are moved to
    DESCRIBED(PromoteNewSongsConfig, Index)
};

struct CategoryTabInfo {
    int InsertPosition = 0;
    std::string ID;
    std::string DisplayText;
    DESCRIBED(CategoryTabInfo, InsertPosition, ID, DisplayText)
};
struct DynamicCategoryTabConfig {
    bool HideCategoryBar = false;
    std::vector<CategoryTabInfo> CategoryTabs;
    bool IsEmpty() const { return CategoryTabs.empty(); }
    DESCRIBED(DynamicCategoryTabConfig, HideCategoryBar, CategoryTabs)
};

enum class CustomSongCategory : int { None = 0, Suggested = 1, YourSong = 2 };  // a set of bits
DESCRIBED_ENUM(CustomSongCategory, None, Suggested, YourSong)
struct CustomSongCategoryConfig {
    int SongStartRequirement = 0;
    CustomSongCategory CustomCategories = CustomSongCategory::None;
    DESCRIBED(CustomSongCategoryConfig, SongStartRequirement, CustomCategories)
};

struct SongPromoteData {
    std::string CountryCode;
    std::vector<std::string> SongIds;
    std::string ToString() const;
    DESCRIBED(SongPromoteData, CountryCode, SongIds)
};
struct SongPromotionConfig {
    int Position = 0;  // among the suggestions
    std::vector<SongPromoteData> SongPromoteDatas;
    std::string PromoteSongListURL;
    std::string ToString() const;
    DESCRIBED(SongPromotionConfig, Position, SongPromoteDatas, PromoteSongListURL)
};

struct VideoSongPromoteData {
    static constexpr const char* parentFolder = "VideoSongPromotionConfig";
    std::string VideoUrl;
    std::string SongId;
    std::string VideoIndex;
    // Where the video is kept. Throws when the song's id would lead out of the folder.
    std::string GetLocalVideoFileName() const;
    std::string ToString() const;
    DESCRIBED(VideoSongPromoteData, (VideoUrl, "video_url"), (SongId, "song_id"), (VideoIndex, "video_index"))
};
struct VideoSongPromotionConfig {
    std::vector<VideoSongPromoteData> VideoSongPromotionDatas;
    std::string ToString() const;
    DESCRIBED(VideoSongPromotionConfig, VideoSongPromotionDatas)
};

struct SongBannerPromotionData {
    std::string Destination;
    std::string BannerUrl;
    int Position = 0;
    std::string Id;
    DESCRIBED(SongBannerPromotionData, (Destination, "destination"), (BannerUrl, "banner_url"), (Position, "position"),
              (Id, "id"))
};
struct SongBannerPromotionConfig {
    std::vector<SongBannerPromotionData> SongBannerPromotionDatas;
    DESCRIBED(SongBannerPromotionConfig, SongBannerPromotionDatas)
};

struct SongPromotionPopupConfig {
    int ReOpenTrigger = 0;
    int ReOpenInterval = 0;
    std::string CoverUrl;
    std::string Destination;
    std::string Id;
    DESCRIBED(SongPromotionPopupConfig, (ReOpenTrigger, "re_open_trigger"), (ReOpenInterval, "re_open_interval"),
              (CoverUrl, "coverUrl"), (Destination, "destination"), (Id, "id"))
};

struct SongOfTheDayConfig {
    int TimesPerDay = 0;
    DESCRIBED(SongOfTheDayConfig, (TimesPerDay, "times_per_day"))
};
struct DailySongChoiceSOTDConfig {
    DESCRIBED(DailySongChoiceSOTDConfig)
};

struct PlayCountConfigValue {
    bool UsePlaying = false;
    double TopPlayCount = 88'000'000;  // the most that is shown
    double TopPlaying = 1000;
    DESCRIBED(PlayCountConfigValue, UsePlaying, TopPlayCount, TopPlaying)
};
struct PlayCountConfig {
    PlayCountConfigValue ConfigValue;
    DESCRIBED(PlayCountConfig, ConfigValue)
};

struct SegmentAfterTutorial {
    int FailTimeTrigger = 0;
    float MissingPercentTrigger = 0;
    std::string SegmentSongListUrl;
    DESCRIBED(SegmentAfterTutorial, (FailTimeTrigger, "fail_time_trigger"),
              (MissingPercentTrigger, "missing_percent_trigger"), (SegmentSongListUrl, "segment_song_list_url"))
};

struct TutorialConfig {
    int AutoPlaySongId = 0;
    bool UseRemoteConfig = false;
    std::string RemoteConfigUrl;  // where the list of songs to learn with is
    bool TurnOffLoseConditions = false;
    bool AutoPlayNextSong = false;
    float AutoPlayNextSongTimer = 0;  // seconds until the next song starts
    float AutoPlayNextSongDelay = 0;  // seconds until that timer starts
    DESCRIBED(TutorialConfig, (AutoPlaySongId, "auto_play_song_id"), (UseRemoteConfig, "use_remote_config"),
              (RemoteConfigUrl, "remote_config_url"), TurnOffLoseConditions, AutoPlayNextSong, AutoPlayNextSongTimer,
              AutoPlayNextSongDelay)
};
struct TutorialCachingConfig {
    bool IsSkipped = false;
    std::vector<int> CachedSongIds;
    DESCRIBED(TutorialCachingConfig, (IsSkipped, "is_skipped"), (CachedSongIds, "cached_song_ids"))
};

}  // namespace game
