#pragma once
#include "engine/base/types/Type.h"

namespace game {

// What a quest counts; its number is also its id in analytics.
enum class QuestType : int {
    INVALID = 0,
    CollectCrown = 1,
    CollectStar = 2,
    PlaySong = 3,
    PlaySongCrown = 4,
    PlayNewSong = 5,
    ReachAny3Stars = 6,
    ReachAny3Crowns = 7,
    PlayQuickMatch = 8,
    WinQuickMatch = 9,
    PlayCustomMatch = 10,
    AchieveScore = 11,
    AchieveNewHighscore = 12,
    PerfectStreak = 13,
    HaveSongsInArtistAlbum = 14,
    Wishlist = 15,
    Login = 16,
    PlayNewSongInDays = 17,
    ReachAny3StarsInDays = 18,
    PlayHotTagSong = 19,
    PlayNewTagSong = 20,
    Reach3Stars = 21,
    Reach3Crowns = 22,
};
DESCRIBED_ENUM(QuestType, INVALID, CollectCrown, CollectStar, PlaySong, PlaySongCrown, PlayNewSong, ReachAny3Stars,
               ReachAny3Crowns, PlayQuickMatch, WinQuickMatch, PlayCustomMatch, AchieveScore, AchieveNewHighscore,
               PerfectStreak, HaveSongsInArtistAlbum, Wishlist, Login, PlayNewSongInDays, ReachAny3StarsInDays,
               PlayHotTagSong, PlayNewTagSong, Reach3Stars, Reach3Crowns)

enum class QuestRewardType : int {
    INVALID = 0,
    SONG_SHARD = 1,
    MULTIPLIER = 2,
    CHECKPOINT = 3,
    SHIELD = 4,
    INF_MULTIPLIER = 5,
    INF_CHECKPOINT = 6,
    INF_SHIELD = 7,
    SONGS = 9,
};
DESCRIBED_ENUM(QuestRewardType, INVALID, SONG_SHARD, MULTIPLIER, CHECKPOINT, SHIELD, INF_MULTIPLIER, INF_CHECKPOINT,
               INF_SHIELD, SONGS)

struct QuestReward {
    QuestRewardType type = QuestRewardType::INVALID;
    int quantity = 0;

    void Reward(const std::string& shardSource) const;  // pays it; songs are given elsewhere
    std::string GetName() const;
    std::string GetDescription() const;
    std::string GetRewardTypeEventData() const;  // "song_shard_3"
    DESCRIBED(QuestReward, type, quantity)
};

struct Quest {
    int packId = 0;
    QuestType questType = QuestType::INVALID;
    float requirement = 0;
    std::shared_ptr<QuestReward> rewards;
    float count = 0;
    std::optional<std::string> valueForQuest = {};  // the artist or song it is about

    // Both answer whether they changed anything.
    bool Count(float amount);
    bool Set(float best) { return best > count && Count(best - count); }
    bool IsCompleted() const { return count >= requirement; }
    float GetProgress() const { return IsCompleted() ? 1 : count / requirement; }
    std::string GetProgressText() const;
    std::string GetName(bool colorNumber) const;
    std::string GetDescription() const;
    DESCRIBED(Quest, packId, questType, requirement, rewards, count, valueForQuest)
};

// The quests a player has at one time.
struct QuestPack {
    std::vector<std::shared_ptr<Quest>> quests;
    int previousPack = -1;  // which reward template it was drawn from

    int NumCompleted() const;
    bool IsCompleted() const { return NumCompleted() == std::ssize(quests); }
    float Progress() const {
        return IsCompleted() ? 1 : static_cast<float>(NumCompleted()) / static_cast<float>(quests.size());
    }
    bool RewardsSongs() const;
    std::shared_ptr<QuestPack> Clone() const;
    DESCRIBED(QuestPack, quests, previousPack)
};

}  // namespace game
