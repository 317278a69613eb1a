#pragma once
#include "game/config/abtest/SongSuggestionOption.h"
#include "game/kit/screens/MergeSceneType.h"
#include "game/kit/singletons/SceneSingleton.h"
#include "game/songs/table/SongTables.h"

namespace game {

class ConfigArtistAndGenreData;
class ConfigCosmeticsShop;
class ConfigDailyQuest;
class ConfigDailyReward;
class ConfigLevelReward;
class ConfigUserLevel;
struct ABTestSongOfTheDay;
struct GameSpinoffConfig;
struct GameConfigFirebase;
struct GameConfigModel;
struct GameVersionModel;

// Holds the configuration that is in force. What is loaded anew takes the place of the old as a whole: whoever still
// holds that reads on undisturbed.
class ConfigManager : public SingletonMonoDontDestroy<ConfigManager>, public SongTables {
public:
    ConfigManager();

    // game/config/remote/GameConfigFirebase.h; the built-in one until remote configuration has been applied.
    GameConfigFirebase& GameConfigsFrb();
    std::shared_ptr<GameConfigFirebase> configsFrb;

    GameConfigModel& GameConfigs();  // game/config/app/GameConfigModel.h; the built-in one until another is loaded
    std::shared_ptr<GameConfigModel> configs;
    std::shared_ptr<GameVersionModel> versionsData;  // game/config/app/GameVersionModel.h; null until loaded

    std::shared_ptr<GameSpinoffConfig> spinoffConfig;  // null until the start has settled it
    const ABTestSongOfTheDay& configSOTD();            // game/config/remote/ABTestSongOfTheDay.h

    // --- game/config/tables/RewardTables.h; null until their sheet is read, except the shop's
    std::shared_ptr<ConfigCosmeticsShop> CosmeticsShop;
    std::shared_ptr<ConfigLevelReward> config_level_reward;
    std::shared_ptr<ConfigDailyReward> config_daily_reward;
    std::shared_ptr<ConfigDailyQuest> configDailyQuest;
    std::shared_ptr<ConfigUserLevel> configUserLevel;
    const std::shared_ptr<ConfigArtistAndGenreData>& ArtistAndGenreConfigData() const { return artistsAndGenres_; }
    void SetArtistAndGenreConfigData(std::shared_ptr<ConfigArtistAndGenreData> table);

    const game::SongSuggestionOption& SongSuggestionOption();  // settled once a run

    // The menu's tab that is shown, or to return to; songs started from here on count as played from there.
    MergeSceneType CurrentSceneType() const { return currentSceneType_; }
    void SetCurrentSceneType(MergeSceneType type);
    std::string CurrentSearchTxt;
    int CurrentSearchIndex = 0;
    bool IsOpenUserProfile = false;
    int cacheAlbumID = -1;  // the album to jump to

    // Whether effects keep the song's pitch in play: drawn once for each device when the configuration leaves it open.
    bool GetEffectAudio();

    // Whether the phone can follow a held tile with its own pattern, and this player is to feel it.
    bool UseLongNoteHaptic() const;
    bool isLongNoteHapticSupport = false;
    const std::string& LongNoteDefaultAHAP();  // that pattern

    DESCRIBED(ConfigManager)

private:
    std::shared_ptr<ABTestSongOfTheDay> configSOTD_;
    std::shared_ptr<ConfigArtistAndGenreData> artistsAndGenres_;
    std::optional<std::string> longNoteDefaultAHAP_;
    MergeSceneType currentSceneType_ = MergeSceneType::NONE;
    std::optional<game::SongSuggestionOption> songSuggestionOption_;
};

}  // namespace game
