#pragma once
#include "game/kit/singletons/SingletonOf.h"

namespace engine {
class Sprite;
}  // namespace engine

namespace game {

enum class TYPESCENESHARE : int {
    normalResultScore,
    friendLeaderboard,
    globalLeaderboard,
    friendSongLeaderboard,
    globalSongLeaderboard,
    multiplayerResult,
    rankUp,
    challengeResult
};

DESCRIBED_ENUM(TYPESCENESHARE, normalResultScore, friendLeaderboard, globalLeaderboard, friendSongLeaderboard,
               globalSongLeaderboard, multiplayerResult, rankUp, challengeResult)

struct RawDataUserShare {
    int rank = 0;
    std::optional<std::string> fbId = {};  // the account; given for the player alone
    std::string name = "...";
    int totalCrown = 0, level = 0, score = 0;
    bool me = false;
    DESCRIBED(RawDataUserShare, rank, fbId, name, totalCrown, level, score, me)
};

// The rows and texts from which the share server draws a picture.
struct ShareDataRepones {
    std::string appId = "noctavia", typeScene;
    std::optional<std::string> fbToken, songName;
    int totalFriends = 0, myRank = 0;
    int indexMe = 1;  // which of the three rows is the player's, from 1
    std::vector<RawDataUserShare> rawDataUser;

    explicit ShareDataRepones(TYPESCENESHARE from = {});
    // Takes the player's row of a ranking and two neighbours, whose names are shortened.
    void TakeRowsAround(const std::vector<RawDataUserShare>& ranking, std::size_t own);
    DESCRIBED(ShareDataRepones, appId, typeScene, fbToken, songName, totalFriends, myRank, indexMe, rawDataUser)
};

struct IResultShareRequest {
    std::string image, link, title, description;
    std::shared_ptr<const std::string> file;  // the picture as it came, for the player to keep
    engine::Ref<engine::Sprite> texture;
    DESCRIBED(IResultShareRequest, image, link, title, description)
};

// Has the share server draw a score, and shows the picture. One at a time; what goes wrong is said in a notice.
class SocialPost : public SingletonOf<SocialPost> {
public:
    static constexpr float kPatience = 40;  // seconds
    bool isProcessing = false;

    engine::Task<> ShareScreenshot(ShareDataRepones dataShare);
    void ShareScore(const std::string& songName, int score);
    void ShowpopUpResultShare(const std::string& textKey);
    void EndProgress();
    static std::string ParseNameUserToShare(std::string_view name);

private:
    int share_ = 0;  // counts the shares: an answer to one that was given up is dropped
};

}  // namespace game
