#pragma once
#include "engine/scene/Component.h"
#include "game/kit/bus/MessageBusType.h"
#include "game/social/LeaderboardServices.h"
#include "game/social/SocialHelpers.h"

namespace game {

class AvatarFrameLevelLoader;
class VisualState;

// Remembers which count the player sorts the leaderboards by.
struct LeaderboardSortSelectionManager {
    static LeaderboardSortCriteria CurrentSortCriteria();
    static void SetCurrentSortCriteria(LeaderboardSortCriteria criteria);  // raises the event even when nothing changes
    static engine::Event<LeaderboardSortCriteria>& OnSortCriteriaChanged();
    static engine::Ref<engine::Sprite> IconOf(LeaderboardSortCriteria criteria);
};

// The backgrounds of a row, by the names of their visual states.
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
    // The first three have this frame in place of their level's.
    engine::Ref<engine::Image> _imgAvatarFrame;
    std::vector<engine::Ref<engine::Sprite>> _podiumFrames;  // gold, silver, bronze
    engine::Ref<engine::Image> _rewardChestImage;
    bool IsSelf = false;
    bool IsWeeklyChallenge = false;  // its rows have colours of their own

    void Show(const LeaderboardServices::Entry& item, bool isHighlight = false,
              LeaderboardSortCriteria criteria = LeaderboardSortSelectionManager::CurrentSortCriteria());
    void ShowRewardChest(const RewardChestData& chest);
    void OnRewardChestButtonClick() const;
    void SetRankText(int rank) const;
    void SetContentVisible(bool isVisible) const;  // an invisible row keeps its place in the list
    static std::string RankText(int rank, float rankPercentage, bool forceRankPercent = false);

    DESCRIBED(LeaderboardItem, _imgAvatar, _imgFlag, _imgMetric, _txtRank, _txtUsername, _txtLevel, _txtMetric,
              _rankBackgroundVisualState, _avatarFrameLevels, _imgAvatarFrame, _podiumFrames, _rewardChestImage,
              IsWeeklyChallenge, OnRewardChestButtonClick)

private:
    std::optional<MessageBusType> _rewardChestOnClickMessage;
    LatePicture avatar_, flag_;
};

}  // namespace game
