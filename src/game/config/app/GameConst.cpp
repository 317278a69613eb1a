/*
 * Answers the functions of GameConst by asking the settings anew at each call and keeping no copy
 * here, and owns the access to the variables of a run. The short helpers supply an empty text as
 * fallback, or a default server.
 */
#include "game/config/app/GameConst.h"

#include "engine/base/PerRun.h"
#include "engine/files/Settings.h"
#include "game/songs/table/ConfigSongData.h"

namespace game::GameConst {
namespace {

std::string Setting(std::string_view name, std::string fallback = {}) {
    return engine::TheSettings().Text(name, std::move(fallback));
}
std::string OnContentServer(const char* path) {
    // The two parts are joined as they are: the path brings the leading slash, so the setting must
    // not end with one.
    return Setting("content.server", "https://content.noctavia.example") + path;
}

}  // namespace

// Defined here because NONE is known only with the full enum, which the header merely declares.
Variables::Variables() : SONGLIST_CHACHE_TAB(SongListTabType::NONE) {}
Variables& OfRun() {
    // Built once, at the first call; each call then goes through it to reach the variables.
    static const engine::PerRun<Variables> variables;
    return *variables;
}

std::string LINK_FACEBOOK_APP() { return Setting("social.page"); }
std::string APP_ICON_URL() { return Setting("game.icon_url"); }
std::string FACEBOOK_URL() { return Setting("social.domain"); }
std::string FLAG() { return Setting("game.flags_folder"); }
std::string TrackViewName() { return Setting("game.track_view_name"); }
std::string UNITYADS() { return Setting("ads.network_id"); }
std::string formatRankedFrame() { return OnContentServer("/Battle_Mode/RankedFrames/{0}.png"); }
std::string formatAvatar() { return OnContentServer("/Battle_Mode/Avatars/{0}/{1}.png"); }

std::string formatFbAvatar() { return Setting("social.avatar_url"); }
std::string KEY_ZRM_KWD() { return Setting("content.keys.kwd"); }
std::string KEY_ZRM_NORMAL() { return Setting("content.keys.normal"); }
std::string KEY_ZRM_APPROVAL() { return Setting("content.keys.approval"); }
std::string SecretKey() { return Setting("files.key"); }
std::string GetOldEncryptionKey() { return Setting("config.key"); }
std::string GetEncryptionKey() { return Setting("game.key"); }

}  // namespace game::GameConst
