#include "game/social/boards/LeaderboardItem.h"

#include "engine/base/text/Format.h"
#include "engine/files/Preferences.h"
#include "engine/scene/Assets.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "game/kit/bus/MessageBus.h"
#include "game/social/profile/AvatarFrameLevelLoader.h"
#include "game/social/profile/UserProfileServices.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/states/VisualState.h"

namespace game {
namespace {

constexpr const char* KeyCurrentSortCriteria = "KeyCurrentLeaderboardSortSelection";
constexpr std::array kIcons{"pictures/marks/star", "pictures/marks/crown", "pictures/marks/cup", "pictures/icons/music",
                            "pictures/parts/experience"};

engine::PerRun<engine::Event<LeaderboardSortCriteria>> criteriaChanged;

BackgroundVisualState BackgroundOf(int rank, bool isSelf, bool isHighlight, bool isWeekly) {
    using enum BackgroundVisualState;
    if (isSelf && isWeekly) return isHighlight ? WeeklyChallengeSeltHighlight : WeeklyChallengeSelt;
    if (isSelf) return isHighlight ? SeltRankUp : SeltHighlight;
    constexpr std::array kUsual{Gold, Silver, Bronze, Normal};
    constexpr std::array kWeekly{WeeklyChallengeGold, WeeklyChallengeSilver, WeeklyChallengeBronze,
                                 WeeklyChallengeNormal};
    return (isWeekly ? kWeekly : kUsual)[rank >= 1 && rank <= 3 ? static_cast<std::size_t>(rank - 1) : 3];
}

}  // namespace

LeaderboardSortCriteria LeaderboardSortSelectionManager::CurrentSortCriteria() {
    using enum LeaderboardSortCriteria;
    const int stored = engine::ThePreferences().Int(KeyCurrentSortCriteria);
    const auto chosen = static_cast<LeaderboardSortCriteria>(stored >= 0 && stored < std::ssize(kIcons) ? stored : 0);
    return chosen == Level && AreLevelsHidden() ? StarCount : chosen;
}

void LeaderboardSortSelectionManager::SetCurrentSortCriteria(LeaderboardSortCriteria criteria) {
    engine::ThePreferences().SetInt(KeyCurrentSortCriteria, static_cast<int>(criteria));
    engine::ThePreferences().Save();
    OnSortCriteriaChanged()(criteria);
}

engine::Event<LeaderboardSortCriteria>& LeaderboardSortSelectionManager::OnSortCriteriaChanged() {
    return *criteriaChanged;
}

engine::Ref<engine::Sprite> LeaderboardSortSelectionManager::IconOf(LeaderboardSortCriteria criteria) {
    return engine::TheAssets().Load<engine::Sprite>(kIcons.at(static_cast<std::size_t>(criteria)));
}

std::string LeaderboardItem::RankText(int rank, float rankPercentage, bool forceRankPercent) {
    if (rank >= 1 && rank <= 999 && !forceRankPercent) return std::to_string(rank);
    const float part = rank > 999 || forceRankPercent ? rankPercentage : 0.99f;
    return LocalizationData::Fill("social.topPart", {{"{0}", engine::FormatNumber(part * 100, "0")}});
}

void LeaderboardItem::Show(const LeaderboardServices::Entry& item, bool isHighlight, LeaderboardSortCriteria criteria) {
    IsSelf = item.firebaseId == UserProfileServices::FirebaseId();
    avatar_.ShowAvatar(_imgAvatar, item.avatar);
    flag_.ShowFlag(_imgFlag, item.region);
    SayName(_txtUsername, item.name);
    Say(_txtRank, RankText(item.rank, item.rankPercentage));
    const int level = item.customInfo.level;
    Say(_txtLevel, AreLevelsHidden() ? "" : LocalizationData::Fill("social.level", {{"{0}", level}}));
    Say(_txtMetric, engine::FormatNumber(item.customInfo.Of(criteria), "N0"));
    if (_imgMetric) _imgMetric->sprite = LeaderboardSortSelectionManager::IconOf(criteria);
    if (_rankBackgroundVisualState) {
        _rankBackgroundVisualState->SetState(
            engine::KeyToText(BackgroundOf(item.rank, IsSelf, isHighlight, IsWeeklyChallenge)));
    }
    const bool isOnPodium = _imgAvatarFrame && item.rank >= 1 && item.rank <= std::ssize(_podiumFrames);
    if (_imgAvatarFrame) _imgAvatarFrame->Owner().SetActive(isOnPodium);
    if (isOnPodium) _imgAvatarFrame->sprite = _podiumFrames[static_cast<std::size_t>(item.rank - 1)];
    if (_avatarFrameLevels) {
        _avatarFrameLevels->Owner().SetActive(!isOnPodium);
        _avatarFrameLevels->LoadSprite(item.customInfo.level);
    }
}

void LeaderboardItem::ShowRewardChest(const RewardChestData& chest) {
    _rewardChestOnClickMessage = chest.OnClickMessage;
    if (!_rewardChestImage) return;
    _rewardChestImage->Owner().SetActive(static_cast<bool>(chest.Sprite));
    _rewardChestImage->sprite = chest.Sprite;
}

void LeaderboardItem::OnRewardChestButtonClick() const {
    if (_rewardChestOnClickMessage) MessageBus::Announce({*_rewardChestOnClickMessage, {}});
}

void LeaderboardItem::SetRankText(int rank) const { Say(_txtRank, std::to_string(rank)); }

void LeaderboardItem::SetContentVisible(bool isVisible) const {
    Owner().GetOrAdd<engine::CanvasGroup>().alpha = isVisible ? 1 : 0;
}

}  // namespace game
