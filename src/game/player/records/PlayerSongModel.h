#pragma once
#include "engine/base/types/Type.h"

namespace game {

// How a song came to be the player's.
struct UNLOCK_METHOD {
    enum : int {
        TRIED = -1,  // it is not the player's: it was played as the song of the day, or on trial
        NORMAL = 0,
        WORD_HUNT = 1,
        MISSION = 2,
        INTERSTITIAL_ADS_REWARD_SONG4 = 3,
        ACTION_REWARD_SONG = 4,
        INTERSTITIAL_ADS_REWARD_SONG3 = 5,
        REWARD_AD = 6,
        WEEKLY_CHALLENGE_REWARD = 7,
        APP_SHORTCUT_RETURN_GIFT = 8,
        APP_SHORTCUT_RETURN_MISSION_REWARD = 9,
        GIVE_AWAY_REWARD = 10,
        NOTE_COLLECTION_REWARD = 11,
        SONG_CHALLENGE = 12,
        COIN = 13,
        LEVEL_REWARD = 14,
        SONG_RACE = 15,
        LAVA_QUEST_REWARD = 16,
        ARTIST_COLLECTION = 17,
        QUICK_PLAY_NORMAL_WITH_ADS = 18,
        QUICK_PLAY_NEXT_WITH_ADS = 19,
        MILESTONE_REWARD = 20,
        SONG_SPIN_REWARD = 21,
        PROMOTION_POPUP = 22,
        FREE_TUTORIAL = 100,
    };
};

// What a song card shows of the player's best play.
class ISongModel {
public:
    virtual ~ISongModel() = default;
    virtual int Star() const = 0;
    virtual int Crown() const = 0;
    virtual int Score() const = 0;
};

// What rankings keep of a song's record.
struct SmallPlayerSongModel {
    int star = 0, crown = 0, score = 0, scoreMult = 0;

    SmallPlayerSongModel() = default;
    SmallPlayerSongModel(int crowns, int stars, int best, int bestMult)
        : star(stars), crown(crowns), score(best), scoreMult(bestMult) {}
    DESCRIBED(SmallPlayerSongModel, star, crown, score, scoreMult)
};

// What the player has reached in one song. That there is a record also says that the song was unlocked, by those
// unlock rules that ask for one.
struct PlayerSongModel : ISongModel {
    static constexpr int kNeverPlayed = -1;  // the score of a song that was never played

    int id = -1;  // below 1 when only the content service knows the song
    int star = 0;
    int crown = 0;
    int score = 0;
    float Accuracy = 0;
    int scoreMult = 0;  // the best score with the multiplier
    int numAdsCheckPoint = 0;
    int unlockMethod = UNLOCK_METHOD::NORMAL;
    std::string songUnlockType;  // for analytics
    std::string zrmId;
    bool isFavourite = false;
    bool isWatchRewarded = false;  // unlocked by a video
    int highScoreCount = 0;        // replays that went beyond the best score
    int playedCount = 0;
    bool played = false;

    PlayerSongModel() = default;
    PlayerSongModel(int songId, int crowns, int stars, int best, int bestMult, bool watched, std::string contentId)
        : id(songId),
          star(stars),
          crown(crowns),
          score(best),
          scoreMult(bestMult),
          zrmId(std::move(contentId)),
          isWatchRewarded(watched) {}

    std::string IdToString() const { return std::to_string(id); }
    std::string GetCorrectId() const { return id < 1 ? zrmId : IdToString(); }  // the key it is kept under
    bool IsOwned() const { return isWatchRewarded || unlockMethod != UNLOCK_METHOD::TRIED; }
    bool IsAdReward() const { return isWatchRewarded || unlockMethod == UNLOCK_METHOD::REWARD_AD; }
    SmallPlayerSongModel MakeSmall() const { return {crown, star, score, scoreMult}; }
    int Star() const override { return star; }
    int Crown() const override { return crown; }
    int Score() const override { return score; }

    DESCRIBED(PlayerSongModel, id, star, crown, score, Accuracy, scoreMult, numAdsCheckPoint, unlockMethod,
              songUnlockType, zrmId, isFavourite, isWatchRewarded, highScoreCount, playedCount, played,
              (IdToString, Sets(&PlayerSongModel::Unread<std::string>), "IdToString", Mark::WriteOnly),
              (Star, Sets(&PlayerSongModel::Unread<int>), "Star", Mark::WriteOnly),
              (Crown, Sets(&PlayerSongModel::Unread<int>), "Crown", Mark::WriteOnly),
              (Score, Sets(&PlayerSongModel::Unread<int>), "Score", Mark::WriteOnly))

private:
    template <class T>
    void Unread(T) {}
};

// A song's record as older versions kept it, in a list.
struct RankPlayerSongModel {
    std::string Key;  // the song's id
    std::shared_ptr<PlayerSongModel> Value;
    DESCRIBED(RankPlayerSongModel, Key, Value)
};

}  // namespace game
