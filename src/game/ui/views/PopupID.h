#pragma once
#include "engine/base/types/Type.h"
#include "game/kit/screens/Scenes.h"

namespace game {

// Views of the view framework, by the names of their templates.
// clang-format off
enum class PopupID : int {
    AcceptTermsChatPopUp = 0, ApprovalProcessPopup = 1, ATTConsentPromptPopup = 2, BattleRankingPromotePopup = 3,
    BattleRankingRewardPopup = 4, BattleRankingSeasonAvatarPopup = 5, BattleRankingSeasonEndedPopup = 6,
    BattleRankingSeasonRulePopup = 7, BattleRankingTutorial = 8, BoxEventCollecting = 9, ChooseLanguagePopUp = 10,
    CrossPromotionPopup = 11, DailyAchivement = 12, DailyLeaderBoard = 13, DailyRewardPopUp = 14,
    EditAvatarPopUp = 15, EditUserProfilePopUp = 16, InterstitialBreakPopup = 17, FeedbackPopup = 19, GiftPopUp = 20,
    KidModeProfilePopup = 21, LeaderboardPopup = 23, LeaderboardSortSelectionPopup = 24, LevelUpPopup = 25,
    LinkAccountPopup = 26, Loading = 27, LoginMessagePopup = 28, MergeSceneUI_2 = 29, MessageBoxPopup = 30,
    MessageBoxPopupNew = 31, MessageOnlinePopup = 32, MessagePopup = 33, NewConflictDataPopup = 34,
    NotificationsSettingPopup = 35, OnlineSelectSongPopup = 36, OpenMissionGiftBox = 37, PasswordPopup = 38,
    ProfileOnlinePopup = 39, ProfilePopup = 40, PerfectAreaSettingPopup = 42, PerfectAreaOnboardingPopup = 43,
    QuestInfo = 44, QuestNoti = 45, RankingLeaderboardScreen = 46, RequireUpdatePopup = 47, RewardCosmeticShop = 48,
    RewardSongPopup = 49, RewardSongPopup2 = 50, RewardTutorialSong = 51, ShopPopup = 52, SongSuggestionSurvey = 53,
    SongPackReward = 54, SpecialThankPopup = 55, SyncMusicPopup = 57, SwitchModePopup = 58,
    TrackingPermissionPopup = 59, UserProfilerPopup = 60, TournamentPopup = 65, TournamentInfoPopup = 66,
    TournamentRewardPopup = 67, TutorialPopup = 68, UserProfilePopUp = 69, WarningChatFeaturePopup = 70,
    WordHuntInfoPopup = 71, WordHuntRewardPopup = 72, RequestSongPopup = 74, RewardSongPackPopup = 75,
    LevelUpVFXPopup = 76, RateMessagePopup = 77, ChooseDifficultyPopupLegacy = 78, RewardAdUIPopupNew = 79,
    FSProgressionPopup = 80, ChallengePromotePopup = 81, WeeklyChallengeRewardPopup = 82,
    SongChallengeMissionPopup = 83, SongChallengeOnBoardPopup = 84, AppShortcutsReturn_GiftRewardPopup = 85,
    AppShortcutsReturn_MissionPopup = 86, AppShortcutsReturn_MissionRewardPopup = 87, GiveAwayRewardsPopup = 88,
    SingleRewardPopup = 89, NoteCollectionPopup = 90, GlobalRewardPopup = 91, GlobalItemRewardPopup = 92,
    SongRaceTutorialPopup = 93, SongRaceFakeUI = 94, SongRaceResultPopup = 95, SongRaceRankUpPopup = 96,
    SongOfTheDayPopup = 97, GetMoreCoinsPopup = 98, AdvanceTutorialPopup = 99, NewThemeUnlockPopup = 100,
    ChooseDifficultyPopup = 101, LavaQuestPopup = 102, CollectionTutorialPopup = 103,
    CollectionSetCompletePopup = 104, CollectionSetScreen = 105, ArtistFragmentReveal = 106, CollectionScreen = 107,
    CollectionStickerDetailPopup = 108, CollectionAnnouncePopup = 109, SceneLoadingScreen = 110, SongSpinPopup = 111,
    MilestoneRewardPopup = 112, SongSpinNotificationRequestPopup = 113, SongPromotionPopup = 114,
};
DESCRIBED_ENUM(PopupID,
    AcceptTermsChatPopUp, ApprovalProcessPopup, ATTConsentPromptPopup, BattleRankingPromotePopup,
    BattleRankingRewardPopup, BattleRankingSeasonAvatarPopup, BattleRankingSeasonEndedPopup,
    BattleRankingSeasonRulePopup, BattleRankingTutorial, BoxEventCollecting, ChooseLanguagePopUp,
    CrossPromotionPopup, DailyAchivement, DailyLeaderBoard, DailyRewardPopUp, EditAvatarPopUp, EditUserProfilePopUp,
    InterstitialBreakPopup, FeedbackPopup, GiftPopUp, KidModeProfilePopup, LeaderboardPopup,
    LeaderboardSortSelectionPopup, LevelUpPopup, LinkAccountPopup, Loading, LoginMessagePopup, MergeSceneUI_2,
    MessageBoxPopup, MessageBoxPopupNew, MessageOnlinePopup, MessagePopup, NewConflictDataPopup,
    NotificationsSettingPopup, OnlineSelectSongPopup, OpenMissionGiftBox, PasswordPopup, ProfileOnlinePopup,
    ProfilePopup, PerfectAreaSettingPopup, PerfectAreaOnboardingPopup, QuestInfo, QuestNoti,
    RankingLeaderboardScreen, RequireUpdatePopup, RewardCosmeticShop, RewardSongPopup, RewardSongPopup2,
    RewardTutorialSong, ShopPopup, SongSuggestionSurvey, SongPackReward, SpecialThankPopup, SyncMusicPopup,
    SwitchModePopup, TrackingPermissionPopup, UserProfilerPopup, TournamentPopup, TournamentInfoPopup,
    TournamentRewardPopup, TutorialPopup, UserProfilePopUp, WarningChatFeaturePopup, WordHuntInfoPopup,
    WordHuntRewardPopup, RequestSongPopup, RewardSongPackPopup, LevelUpVFXPopup, RateMessagePopup,
    ChooseDifficultyPopupLegacy, RewardAdUIPopupNew, FSProgressionPopup, ChallengePromotePopup,
    WeeklyChallengeRewardPopup, SongChallengeMissionPopup, SongChallengeOnBoardPopup,
    AppShortcutsReturn_GiftRewardPopup, AppShortcutsReturn_MissionPopup, AppShortcutsReturn_MissionRewardPopup,
    GiveAwayRewardsPopup, SingleRewardPopup, NoteCollectionPopup, GlobalRewardPopup, GlobalItemRewardPopup,
    SongRaceTutorialPopup, SongRaceFakeUI, SongRaceResultPopup, SongRaceRankUpPopup, SongOfTheDayPopup,
    GetMoreCoinsPopup, AdvanceTutorialPopup, NewThemeUnlockPopup, ChooseDifficultyPopup, LavaQuestPopup,
    CollectionTutorialPopup, CollectionSetCompletePopup, CollectionSetScreen, ArtistFragmentReveal, CollectionScreen,
    CollectionStickerDetailPopup, CollectionAnnouncePopup, SceneLoadingScreen, SongSpinPopup, MilestoneRewardPopup,
    SongSpinNotificationRequestPopup, SongPromotionPopup)
// clang-format on

struct InfoPrefabs {
    static std::string_view NameOf(PopupID id);
    static std::optional<PopupID> Find(std::string_view name);  // exactly so written
    static std::optional<PopupID> ViewOf(Scenes scene);         // none: it is a scene of the scene stack
    static std::optional<Scenes> SceneOf(std::string_view viewName);
};

}  // namespace game
