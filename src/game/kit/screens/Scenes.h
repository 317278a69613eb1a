#pragma once
#include "engine/base/types/Type.h"

namespace game {

// Screens and popups, by the numbers that data and analytics know them by. Each is the scene of its name, or a view of
// the view framework (see PopupID.h).
// clang-format off
enum class Scenes : int {
    IntroScene = 0, ScenesManager = 1, SSEmpty = 2, Loading = 3, ResultUI = 4, SplashScreen = 5, FeedbackPopup = 6,
    MessageBoxPopup = 7, ChooseLanguagePopUp = 8, LevelRanking = 9, MessageInviteFriends = 10, DailyLeaderBoard = 11,
    RateMessagePopup = 12, OnBoarding = 13, LoginMessagePopup = 14, DailyAchivement = 15, ConfirmPermission = 16,
    GotoPermissionSetting = 17, CrossPromotionPopup = 18, DefeatFriendPopup = 19, MessageBuyNewSongPopup = 20,
    SongPurchasedPopup = 21, MainMenu_OP3 = 22, OverloadHardDisk = 23, GiftPopUp = 24, MergeSceneUI_1 = 25,
    MergeSceneUI_3 = 26, MessageBoxPopupNew = 27, ThanksPopUp = 28, ShowImageShare = 29, JoinAndCreateRoomPopUp = 30,
    MessageOnlinePopup = 31, ModeMenu = 32, ProfileOnlinePopup = 33, RoomPlayer = 34, BoxEventCollecting = 35,
    OnboardingOnline = 36, ConflictDataPopUp = 37, DoubleExpRewardPopUp = 38, DailyRewardPopUp = 39,
    ContinuePopupABApr1 = 40, SurvayPopUp = 42, PopularPopup = 43, UnlockPopularPopup = 44, GamePlay = 45,
    GamePlayOnline = 46, PopularSongPopup = 47, AB_Intro4 = 49, Empty = 50, ShopPopup = 51, ProfilePopup = 52,
    MessagePopup = 53, OnlineSelectSongPopup = 54, PasswordPopup = 55, UserProfilerPopup = 59,
    SpecialThankPopup = 60, Lobby = 61, BattleRankingPromotePopup = 62, RankingLeaderboardScreen = 63,
    NewConflictDataPopup = 64, WaitingAdsPopup = 65, BattleRankingRewardPopup = 67,
    BattleRankingSeasonAvatarPopup = 68, BattleRankingSeasonEndedPopup = 69, BattleRankingSeasonRulePopup = 70,
    BattleRankingTutorial = 71, MergeSceneUI_2 = 72, LeaderboardPopup = 74, InterstitialBreakPopup = 75,
    TournamentPopup = 76, TournamentRewardPopup = 77, TournamentInfoPopup = 78, QuestNoti = 79, QuestInfo = 80,
    OpenMissionGiftBox = 81, RewardTutorialSong = 82, NotificationsSettingPopup = 83, RewardSongPopup = 84,
    TutorialPopup = 85, RequireUpdatePopup = 86, SwitchModePopup = 87, KidModeProfilePopup = 88,
    RewardSongPopup2 = 89, KidModeSettingPopup = 90, ATTConsentPromptPopup = 91, PerfectAreaSettingPopup = 93,
    PerfectAreaOnboardingPopup = 94, SyncMusicPopup = 95, ApprovalProcessPopup = 96, RewardCosmeticShop = 97,
    UserProfilePopUp = 100, EditUserProfilePopUp = 101, EditAvatarPopUp = 102, LeaderboardSortSelectionPopup = 103,
    RewardSongPackPopup = 104, RequestSongPopup = 105, LevelUpVFXPopup = 106, RewardAdUIPopup = 107,
    ChallengePromotePopup = 108, WeeklyChallengeRewardPopup = 109, LavaQuest = 110, SafeMode_GameSelection = 111,
    END = 112,
};
DESCRIBED_ENUM(Scenes,
    IntroScene, ScenesManager, SSEmpty, Loading, ResultUI, SplashScreen, FeedbackPopup, MessageBoxPopup,
    ChooseLanguagePopUp, LevelRanking, MessageInviteFriends, DailyLeaderBoard, RateMessagePopup, OnBoarding,
    LoginMessagePopup, DailyAchivement, ConfirmPermission, GotoPermissionSetting, CrossPromotionPopup,
    DefeatFriendPopup, MessageBuyNewSongPopup, SongPurchasedPopup, MainMenu_OP3, OverloadHardDisk, GiftPopUp,
    MergeSceneUI_1, MergeSceneUI_3, MessageBoxPopupNew, ThanksPopUp, ShowImageShare, JoinAndCreateRoomPopUp,
    MessageOnlinePopup, ModeMenu, ProfileOnlinePopup, RoomPlayer, BoxEventCollecting, OnboardingOnline,
    ConflictDataPopUp, DoubleExpRewardPopUp, DailyRewardPopUp, ContinuePopupABApr1, SurvayPopUp, PopularPopup,
    UnlockPopularPopup, GamePlay, GamePlayOnline, PopularSongPopup, AB_Intro4, Empty, ShopPopup, ProfilePopup,
    MessagePopup, OnlineSelectSongPopup, PasswordPopup, UserProfilerPopup, SpecialThankPopup, Lobby,
    BattleRankingPromotePopup, RankingLeaderboardScreen, NewConflictDataPopup, WaitingAdsPopup,
    BattleRankingRewardPopup, BattleRankingSeasonAvatarPopup, BattleRankingSeasonEndedPopup,
    BattleRankingSeasonRulePopup, BattleRankingTutorial, MergeSceneUI_2, LeaderboardPopup, InterstitialBreakPopup,
    TournamentPopup, TournamentRewardPopup, TournamentInfoPopup, QuestNoti, QuestInfo, OpenMissionGiftBox,
    RewardTutorialSong, NotificationsSettingPopup, RewardSongPopup, TutorialPopup, RequireUpdatePopup,
    SwitchModePopup, KidModeProfilePopup, RewardSongPopup2, KidModeSettingPopup, ATTConsentPromptPopup,
    PerfectAreaSettingPopup, PerfectAreaOnboardingPopup, SyncMusicPopup, ApprovalProcessPopup, RewardCosmeticShop,
    UserProfilePopUp, EditUserProfilePopUp, EditAvatarPopUp, LeaderboardSortSelectionPopup, RewardSongPackPopup,
    RequestSongPopup, LevelUpVFXPopup, RewardAdUIPopup, ChallengePromotePopup, WeeklyChallengeRewardPopup, LavaQuest,
    SafeMode_GameSelection)
// clang-format on

}  // namespace game
