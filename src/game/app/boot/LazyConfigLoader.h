#pragma once
#include "game/kit/singletons/SceneSingleton.h"

namespace game {

struct LinkConfig;

// Fetches configuration sheets in the background, and parses them only when the game says that now is a good time: one
// after the other, each from the cache, the game's own copy or the web. A table takes the place of the one in force
// only when its sheet made sense.
//
// Whoever needs the tables waits for them like this:
//
//     if (!sheets.IsUsingLazyConfigLoader) return GoOn();
//     sheets.NextLazyParseConfig += {this, &Screen::GoOn};
//     sheets.StartLazyLoading();
class LazyConfigLoader : public SingletonMonoDontDestroy<LazyConfigLoader> {
public:
    bool IsUsingLazyConfigLoader = false;  // sheets are under way, and somebody has to start their parsing
    engine::Event<> NextLazyParseConfig;   // all are parsed or given up; handlers stay for the next time
    bool IsStartLazyLoading() const { return isStartLazy; }
    void StartLazyLoading() { isStartLazy = true; }

    // For the boot: the game's own level, reward, quest and shop tables (GameCachedData/NAME.tsv) at once, and newer
    // ones in the background where the configuration has a link.
    void LoadRewardTables();
    void SwitchToNormalMode();  // forgets the songs, and fetches them anew
    void LazyDownloadAndParseConfigData();

    void OnStep5_1_ConfigSong_real();
    void OnStep5_2_DownloadConfigCosmeticShop();
    void OnStep5_4_DownloadConfigLevelReward();
    void OnStep5_5_DownloadConfigDailyReward();
    void OnStep5_6_DownloadConfigSongPack();
    void OnStep5_9_DownloadConfigGenreSong();
    void OnStep5_10_DownloadConfigOnlineSongs();
    void OnStep5_13_ArtistDiscoveryConfig();

    // Where a sheet is: the A/B test's data, else the country's link, else the default.
    static std::string GetLinkConfigByCountry(const std::string& countryCode, std::string_view abTestName,
                                              const LinkConfig& countryConfig, std::string defaultURL);
    static std::string GetLocalFileName(std::string_view url, int version);
    static std::optional<std::string> GetLocalData(const std::string& nameFile, const std::string& GM_Name);
    DESCRIBED(LazyConfigLoader)

private:
    struct StepConfig {
        std::string StepName, configURL, localName;
        std::optional<std::string> urlData;  // the text, where the device has it
        std::function<engine::Task<bool>(std::string)>
            parse;                         // reads the text and puts the table in force; false when it makes no sense
        std::string versionNamePref = {};  // of data sheets; a song sheet's name holds its version
        int versionID = 0;
        bool IsSongs() const { return versionNamePref.empty(); }
    };
    struct DataSheet;
    void OnFrame() override;
    void DownloadConfig(DataSheet sheet);
    void DownloadSongConfig(std::string step, std::string url, int version, const char* preference,
                            std::function<void(std::shared_ptr<class ConfigSongData>)> install);
    void Register(StepConfig step);
    engine::Task<> Run(StepConfig step);
    engine::Task<bool> Parse(StepConfig step, std::string text);

    bool isStartLazy = false, isBusyParse = false;
    std::map<std::string, engine::Task<>> listConfig;  // by step
};

}  // namespace game
