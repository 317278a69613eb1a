/*
 * Fills a new game configuration with its starting values: the supported languages, the
 * advertising and tracker accounts, and the addresses of the data sheets. Accounts come from the
 * engine settings, while sheet addresses are made by giving OnServer a file name. The constructor
 * reads the settings, so they have to be in place before a model is created. The static functions
 * can also be called without a model and work out their result anew each time.
 */
#include "game/config/app/GameConfigModel.h"

#include "engine/base/text/Text.h"
#include "engine/files/Settings.h"

namespace game {
namespace {

// Wraps one address in a link list with a single entry of type DEFAULT. The outer braces build the
// LinkConfig, the next its list and the inner ones the entry.
LinkConfig Everywhere(std::string url) { return {{{std::move(url), LinkConfig::ConfigType::DEFAULT}}}; }

}  // namespace

std::string GameConfigModel::CHECK_GEO_IP_URL() { return engine::TheSettings().Text("geo.url"); }
std::string GameConfigModel::DEFAULT_SONG_URL() { return OnServer("Noctavia_SongData_2019_Jan2.txt"); }
std::string GameConfigModel::DEFAULT_KID_SONG_URL() { return OnServer("kid_songdata.txt"); }
std::string GameConfigModel::DEFAULT_LEVEL_URL() { return OnServer("Noctavia_level_2018_Mar1.txt"); }
std::string GameConfigModel::DEFAULT_SONG_PACK_URL() {
    return engine::Replace(OnServer("Noctavia_Songpack_2019_Apr1.csv"), "https://", "http://");
}
std::string GameConfigModel::DEFAULT_SONG_PACK_KID_URL() { return OnServer("kid_songpack.txt"); }
std::string GameConfigModel::DEFAULT_ARTIST_DICOVERY_URL() { return OnServer("Discovery_mapping_artist.txt"); }
std::string GameConfigModel::DEFAULT_TUTORIAL_SONG_URL() { return OnServer("Noctavia_SongData_Tutorial.txt"); }

// The second text of a pair is not unique, since both kinds of Chinese have "china", so it cannot
// serve as a key to find the language.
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
    // Android and iOS have separate ids, and both are filled in whatever the platform; choosing
    // between them is left to the reader of the model.
    unityAndroidID = settings.Text("ads.gameId");
    unityIOSID = settings.Text("ads.gameIdIos");
    tapStreamAccountName = settings.Text("tracker.account");
    tapStreamSDKSecret = settings.Text("tracker.secret");
    ConfigLevelReward_Link = OnServer("Noctavia_level_reward_mar3.txt");
    ConfigDailyReward_Link = OnServer("Noctavia_DailyReward.txt");
    // Names another file than DEFAULT_SONG_PACK_URL, which fills songPackDataConfigs below, so the
    // two fields do not start with the same sheet.
    configSongPack_url = OnServer("Noctavia_Songpack_2018_May2.csv");
    // The same address also goes into artistDiscoveryConfigs below, as a link list. The two are
    // set separately, so changing one later leaves the other as it was.
    ConfigArtistDiscoveryURL = DEFAULT_ARTIST_DICOVERY_URL();
    // The name is already encoded for an address, with %20 for the space; encoding it again would
    // turn the percent sign into %25 and ask for another file.
    kidModeAvatarConfigs = OnServer("Avt_Kid%20Mode_map.txt");
    songDataConfigs = Everywhere(DEFAULT_SONG_URL());
    songKidDataConfigs = Everywhere(DEFAULT_KID_SONG_URL());
    levelDataConfigs = Everywhere(DEFAULT_LEVEL_URL());
    songPackDataConfigs = Everywhere(DEFAULT_SONG_PACK_URL());
    songPackKidConfigs = Everywhere(DEFAULT_SONG_PACK_KID_URL());
    artistDiscoveryConfigs = Everywhere(DEFAULT_ARTIST_DICOVERY_URL());
    tutorialConfigs = Everywhere(DEFAULT_TUTORIAL_SONG_URL());
}

}  // namespace game
