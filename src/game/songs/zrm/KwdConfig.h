#pragma once
#include "engine/base/types/Type.h"

namespace game {

// How the game uses the songs of the music content service: from the player's test, else from remote configuration.
struct KwdConfig {
    bool enable = false;  // otherwise nothing else counts

    std::string recommendAPI;
    int limitRecentID = 0;  // how many of the songs played last the service is told of
    int minSongStartForRecommend = 0;
    bool useLongRecommendList = false;

    std::string urlMainSong, urlSongpack, urlArtist, urlTutorial;
    int versionMain = 0, versionPack = 0, versionArtist = 0, versionTutorial = 0;

    std::string songLengthToDisplay;  // "full" or "short": which songs say so in their name
    bool removeTile = false;
    std::string botPos, localizeIntro;
    bool forceMotif = false;

    static const KwdConfig& GetCurrentConfig();  // settled once a run
    DESCRIBED(KwdConfig, enable, recommendAPI, limitRecentID, minSongStartForRecommend, useLongRecommendList,
              urlMainSong, urlSongpack, urlArtist, urlTutorial, versionMain, versionPack, versionArtist,
              versionTutorial, songLengthToDisplay, removeTile, botPos, localizeIntro, forceMotif)
};

// A sheet of songs by decade, to learn the game with.
struct ABDecadeTutorial {
    bool enabled = false;
    std::string url;
    int urlVersion = 0;
    static ABDecadeTutorial GetCurrent();
    DESCRIBED(ABDecadeTutorial, enabled, url, urlVersion)
};

}  // namespace game
