/*
 * Fills a new config record with its starting values: the languages on offer, the account settings
 * of the ad and tracking services, and the addresses of the data sheets. The addresses are built
 * from one server base, either as plain text or as a link list with a single default entry.
 * Settings are read at construction, so a later change reaches only records made after it.
 */
#include "game/app/GameConfigModel.h"

#include "engine/files/Settings.h"

namespace game {
namespace {

std::string OnServer(const char* file) {
    // The name is appended as it is, so a base from the settings must end in a slash, and
    // characters such as a space must already be escaped in the name, as in "Kid%20Mode".
    return engine::TheSettings().Text("config.server", "https://config.noctavia.example/ConfigGenenal/") + file;
}
LinkConfig Everywhere(const char* file) { return {{{OnServer(file), LinkConfig::ConfigType::DEFAULT}}}; }

}  // namespace

GameConfigModel::GameConfigModel()
    : supportedLanguages{{"English", "england"},
                         {"French", "france"},
                         {"German", "germany"},
                         {"Spanish", "spain"},
                         {"Portuguese", "portugal"},
                         {"Japanese", "japan"},
                         {"Russian", "russian"},
                         {"Korean", "korean"},
                         {"Italian", "italy"},
                         {"Chinese (Simplified)", "china"},
                         {"Chinese (Traditional)", "china"},
                         {"Indonesian", "indo"},
                         {"Turkish", "turkish"},
                         {"Vietnamese", "vietnam"},
                         {"Hindi", "hindi"},
                         {"Arabic", "arabic"}} {
    const engine::Settings& settings = engine::TheSettings();
    unityAndroidID = settings.Text("ads.gameId");
    unityIOSID = settings.Text("ads.gameIdIos");
    tapStreamAccountName = settings.Text("tracker.account");
    tapStreamSDKSecret = settings.Text("tracker.secret");
    ConfigLevelReward_Link = OnServer("Noctavia_level_reward_mar3.txt");
    ConfigDailyReward_Link = OnServer("Noctavia_DailyReward.txt");
    configSongPack_url = OnServer("Noctavia_Songpack_2018_May2.csv");
    // The same sheet is named again in artistDiscoveryConfigs below, so a new file name has to go
    // into both.
    ConfigArtistDiscoveryURL = OnServer("Discovery_mapping_artist.txt");
    kidModeAvatarConfigs = OnServer("Avt_Kid%20Mode_map.txt");
    songDataConfigs = Everywhere("Noctavia_SongData_2019_Jan2.txt");
    songKidDataConfigs = Everywhere("kid_songdata.txt");
    levelDataConfigs = Everywhere("Noctavia_level_2018_Mar1.txt");
    songPackDataConfigs = Everywhere("Noctavia_Songpack_2019_Apr1.csv");
    songPackKidConfigs = Everywhere("kid_songpack.txt");
    artistDiscoveryConfigs = Everywhere("Discovery_mapping_artist.txt");
    tutorialConfigs = Everywhere("Noctavia_SongData_Tutorial.txt");
}

}  // namespace game
