#pragma once
// Parts of the remote game configuration about servers, signing in and tracking. Unused in the game.
#include "game/config/remote/ByVersion.h"

namespace game {

struct ServerInfo {
    std::string serverUrl, applicationID, key;
    DESCRIBED(ServerInfo, serverUrl, applicationID, key)
};
struct ServerConfig {
    float timeout = 10;  // seconds
    std::vector<ServerInfo> serverList;
    DESCRIBED(ServerConfig, timeout, serverList)
};

struct SignInWithAppleConfig {
    bool enableSignIn = true;
    bool enableServer = true;
    ServerConfig serverConfig;
    DESCRIBED(SignInWithAppleConfig, enableSignIn, enableServer, serverConfig)
};

// Asking for the right to track, and the song that the player gets for an answer.
struct IDFAConfig {
    BoolConfigByVersion enable;
    int idfaPopupShowTimes = 0;
    int rewardSongToShowPopup = -1;
    std::string notAllowTrackingSongUrl;
    DESCRIBED(IDFAConfig, enable, idfaPopupShowTimes, rewardSongToShowPopup, notAllowTrackingSongUrl)
};

}  // namespace game
