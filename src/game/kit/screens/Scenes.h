#pragma once
#include "engine/base/types/Type.h"

namespace game {

// Screens and popups, by the numbers that data and analytics know them by. Each is the scene of its name, or a view of
// the view framework (see PopupID.h).
// clang-format off
#define SCENES(m)                                                                                                    \
    m(IntroScene, 0) m(ScenesManager, 1) m(SSEmpty, 2) m(Loading, 3) m(ResultUI, 4) m(SplashScreen, 5)               \
    m(FeedbackPopup, 6) m(MessageBoxPopup, 7) m(ChooseLanguagePopUp, 8) m(LevelRanking, 9)                           \
    m(MessageInviteFriends, 10) m(DailyLeaderBoard, 11) m(RateMessagePopup, 12) m(OnBoarding, 13)                    \
    m(LoginMessagePopup, 14) m(DailyAchivement, 15) m(ConfirmPermission, 16) m(GotoPermissionSetting, 17)            \
    m(CrossPromotionPopup, 18) m(DefeatFriendPopup, 19) m(MessageBuyNewSongPopup, 20) m(SongPurchasedPopup, 21)      \
    m(MainMenu_OP3, 22) m(OverloadHardDisk, 23) m(GiftPopUp, 24) m(MergeSceneUI_1, 25) m(MergeSceneUI_3, 26)         \
    m(MessageBoxPopupNew, 27) m(ThanksPopUp, 28) m(ShowImageShare, 29) m(JoinAndCreateRoomPopUp, 30)                 \
    m(MessageOnlinePopup, 31) m(ModeMenu, 32) m(ProfileOnlinePopup, 33) m(RoomPlayer, 34) m(BoxEventCollecting, 35)  \
    m(OnboardingOnline, 36) m(ConflictDataPopUp, 37) m(DoubleExpRewardPopUp, 38) m(DailyRewardPopUp, 39)             \
    m(ContinuePopupABApr1, 40) m(SurvayPopUp, 42) m(PopularPopup, 43) m(UnlockPopularPopup, 44) m(GamePlay, 45)      \
    m(GamePlayOnline, 46) m(PopularSongPopup, 47) m(AB_Intro4, 49) m(Empty, 50) m(ShopPopup, 51) m(ProfilePopup, 52) \
    m(MessagePopup, 53) m(OnlineSelectSongPopup, 54) m(PasswordPopup, 55) m(UserProfilerPopup, 59)                   \
    m(SpecialThankPopup, 60) m(Lobby, 61) m(BattleRankingPromotePopup, 62) m(RankingLeaderboardScreen, 63)           \
    m(NewConflictDataPopup, 64) m(WaitingAdsPopup, 65) m(BattleRankingRewardPopup, 67)                               \
    m(BattleRankingSeasonAvatarPopup, 68) m(BattleRankingSeasonEndedPopup, 69) m(BattleRankingSeasonRulePopup, 70)   \
    m(BattleRankingTutorial, 71) m(MergeSceneUI_2, 72) m(LeaderboardPopup, 74) m(InterstitialBreakPopup, 75)         \
    m(TournamentPopup, 76) m(TournamentRewardPopup, 77) m(TournamentInfoPopup, 78) m(QuestNoti, 79) m(QuestInfo, 80) \
    m(OpenMissionGiftBox, 81) m(RewardTutorialSong, 82) m(NotificationsSettingPopup, 83) m(RewardSongPopup, 84)      \
    m(TutorialPopup, 85) m(RequireUpdatePopup, 86) m(SwitchModePopup, 87) m(KidModeProfilePopup, 88)                 \
    m(RewardSongPopup2, 89) m(KidModeSettingPopup, 90) m(ATTConsentPromptPopup, 91) m(PerfectAreaSettingPopup, 93)   \
    m(PerfectAreaOnboardingPopup, 94) m(SyncMusicPopup, 95) m(ApprovalProcessPopup, 96) m(RewardCosmeticShop, 97)    \
    m(UserProfilePopUp, 100) m(EditUserProfilePopUp, 101) m(EditAvatarPopUp, 102)                                    \
    m(LeaderboardSortSelectionPopup, 103) m(RewardSongPackPopup, 104) m(RequestSongPopup, 105)                       \
    m(LevelUpVFXPopup, 106) m(RewardAdUIPopup, 107) m(ChallengePromotePopup, 108) m(WeeklyChallengeRewardPopup, 109) \
    m(LavaQuest, 110) m(SafeMode_GameSelection, 111)
// clang-format on

enum class Scenes : int {
#define SCENE(name, number) name = number,
    SCENES(SCENE)
#undef SCENE
        END = 112
};
engine::Table<engine::EnumName> NamesOf(Scenes);

}  // namespace game
