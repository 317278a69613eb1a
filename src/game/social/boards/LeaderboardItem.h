#pragma once
#include "engine/scene/Component.h"
#include "game/kit/bus/MessageBusType.h"
#include "game/social/LeaderboardServices.h"
#include "game/social/SocialHelpers.h"

namespace game {

class AvatarFrameLevelLoader;
class VisualState;

// Keeps by what the player has the leaderboards sorted.
struct LeaderboardSortSelectionManager {
    static LeaderboardSortCriteria CurrentSortCriteria();
    static void SetCurrentSortCriteria(LeaderboardSortCriteria criteria);  // tells, also when it was that already
    static engine::Event<LeaderboardSortCriteria>& OnSortCriteriaChanged();
    static engine::Ref<engine::Sprite> IconOf(LeaderboardSortCriteria criteria);
};

// The states of a row's background, in their order.
enum class BackgroundVisualState : int {
    SeltHighlight = 0,
    Selt = 1,
    Normal = 2,
    Bronze = 3,
    Silver = 4,
    Gold = 5,
    WeeklyChallengeSeltHighlight = 6,
    WeeklyChallengeSelt = 7,
    WeeklyChallengeNormal = 8,
    WeeklyChallengeBronze = 9,
    WeeklyChallengeSilver = 10,
    WeeklyChallengeGold = 11,
    SeltRankUp = 12
};
DESCRIBED_ENUM(BackgroundVisualState, SeltHighlight, Selt, Normal, Bronze, Silver, Gold, WeeklyChallengeSeltHighlight,
               WeeklyChallengeSelt, WeeklyChallengeNormal, WeeklyChallengeBronze, WeeklyChallengeSilver,
               WeeklyChallengeGold, SeltRankUp)

// A chest on a player's row, and the message that a tap on it sends.
struct RewardChestData {
    engine::Ref<engine::Sprite> Sprite;
    std::optional<MessageBusType> OnClickMessage = {};
};

// One player of a leaderboard: a row, or a block of the podium. Whatever part its template lacks is skipped.
class LeaderboardItem : public engine::Component {
public:
    engine::Ref<engine::Image> _imgAvatar, _imgFlag, _imgMetric;
    engine::Ref<engine::Label> _txtRank, _txtUsername, _txtLevel, _txtMetric;
    engine::Ref<VisualState> _rankBackgroundVisualState;  // with the names of BackgroundVisualState
    engine::Ref<AvatarFrameLevelLoader> _avatarFrameLevels;
    engine::Ref<engine::Image> _imgAvatarFrame;              // in place of the level's, for the first three
    std::vector<engine::Ref<engine::Sprite>> _podiumFrames;  // gold, silver, bronze
    engine::Ref<engine::Image> _rewardChestImage;
    bool IsSelf = false;
    bool IsWeeklyChallenge = false;  // its rows have colours of their own

    void Show(const LeaderboardServices::Entry& item, bool isHighlight = false,
              LeaderboardSortCriteria criteria = LeaderboardSortSelectionManager::CurrentSortCriteria());
    void ShowRewardChest(const RewardChestData& chest);
    void OnRewardChestButtonClick() const;
    void SetRankText(int rank) const;
    void SetContentVisible(bool isVisible) const;  // it keeps its place
    static std::string RankText(int rank, float rankPercentage, bool forceRankPercent = false);

    DESCRIBED(LeaderboardItem, _imgAvatar, _imgFlag, _imgMetric, _txtRank, _txtUsername, _txtLevel, _txtMetric,
              _rankBackgroundVisualState, _avatarFrameLevels, _imgAvatarFrame, _podiumFrames, _rewardChestImage,
              IsWeeklyChallenge, OnRewardChestButtonClick)

private:
    std::optional<MessageBusType> _rewardChestOnClickMessage;
    LatePicture avatar_, flag_;
};

}  // namespace game
