/*
 * Holds one list of views, each with a name and a fixed number, and makes both the enum and its
 * table of names from it. POPUP_IDS takes a macro and applies it to each entry, so a view added
 * there gets its enumerator and its name together. InfoPrefabs then leads from id to name, from
 * name to id, and between views and scenes. A view that also stands for a scene must be made known
 * to ViewOf as well, which does not learn of it from this list.
 */
#pragma once
#include "engine/base/types/Type.h"
#include "game/kit/screens/Scenes.h"

namespace game {

// Views of the view framework, by the names of their templates.
// clang-format off
#define POPUP_IDS(m)                                                                                                  \
    m(AcceptTermsChatPopUp, 0) m(ApprovalProcessPopup, 1) m(ATTConsentPromptPopup, 2) m(BattleRankingPromotePopup, 3) \
    m(BattleRankingRewardPopup, 4) m(BattleRankingSeasonAvatarPopup, 5) m(BattleRankingSeasonEndedPopup, 6)           \
    m(BattleRankingSeasonRulePopup, 7) m(BattleRankingTutorial, 8) m(BoxEventCollecting, 9)                           \
    m(ChooseLanguagePopUp, 10) m(CrossPromotionPopup, 11) m(DailyAchivement, 12) m(DailyLeaderBoard, 13)              \
    m(DailyRewardPopUp, 14) m(EditAvatarPopUp, 15) m(EditUserProfilePopUp, 16) m(InterstitialBreakPopup, 17)          \
    m(FeedbackPopup, 19) m(GiftPopUp, 20) m(KidModeProfilePopup, 21) m(LeaderboardPopup, 23)                          \
    m(LeaderboardSortSelectionPopup, 24) m(LevelUpPopup, 25) m(LinkAccountPopup, 26) m(Loading, 27)                   \
    m(LoginMessagePopup, 28) m(MergeSceneUI_2, 29) m(MessageBoxPopup, 30) m(MessageBoxPopupNew, 31)                   \
    m(MessageOnlinePopup, 32) m(MessagePopup, 33) m(NewConflictDataPopup, 34) m(NotificationsSettingPopup, 35)        \
    m(OnlineSelectSongPopup, 36) m(OpenMissionGiftBox, 37) m(PasswordPopup, 38) m(ProfileOnlinePopup, 39)             \
    m(ProfilePopup, 40) m(PerfectAreaSettingPopup, 42) m(PerfectAreaOnboardingPopup, 43) m(QuestInfo, 44)             \
    m(QuestNoti, 45) m(RankingLeaderboardScreen, 46) m(RequireUpdatePopup, 47) m(RewardCosmeticShop, 48)              \
    m(RewardSongPopup, 49) m(RewardSongPopup2, 50) m(RewardTutorialSong, 51) m(ShopPopup, 52)                         \
    m(SongSuggestionSurvey, 53) m(SongPackReward, 54) m(SpecialThankPopup, 55) m(SyncMusicPopup, 57)                  \
    m(SwitchModePopup, 58) m(TrackingPermissionPopup, 59) m(UserProfilerPopup, 60) m(TournamentPopup, 65)             \
    m(TournamentInfoPopup, 66) m(TournamentRewardPopup, 67) m(TutorialPopup, 68) m(UserProfilePopUp, 69)              \
    m(WarningChatFeaturePopup, 70) m(WordHuntInfoPopup, 71) m(WordHuntRewardPopup, 72) m(RequestSongPopup, 74)        \
    m(RewardSongPackPopup, 75) m(LevelUpVFXPopup, 76) m(RateMessagePopup, 77) m(ChooseDifficultyPopupLegacy, 78)      \
    m(RewardAdUIPopupNew, 79) m(FSProgressionPopup, 80) m(ChallengePromotePopup, 81)                                  \
    m(WeeklyChallengeRewardPopup, 82) m(SongChallengeMissionPopup, 83) m(SongChallengeOnBoardPopup, 84)               \
    m(AppShortcutsReturn_GiftRewardPopup, 85) m(AppShortcutsReturn_MissionPopup, 86)                                  \
    m(AppShortcutsReturn_MissionRewardPopup, 87) m(GiveAwayRewardsPopup, 88) m(SingleRewardPopup, 89)                 \
    m(NoteCollectionPopup, 90) m(GlobalRewardPopup, 91) m(GlobalItemRewardPopup, 92) m(SongRaceTutorialPopup, 93)     \
    m(SongRaceFakeUI, 94) m(SongRaceResultPopup, 95) m(SongRaceRankUpPopup, 96) m(SongOfTheDayPopup, 97)              \
    m(GetMoreCoinsPopup, 98) m(AdvanceTutorialPopup, 99) m(NewThemeUnlockPopup, 100) m(ChooseDifficultyPopup, 101)    \
    m(LavaQuestPopup, 102) m(CollectionTutorialPopup, 103) m(CollectionSetCompletePopup, 104)                         \
    m(CollectionSetScreen, 105) m(ArtistFragmentReveal, 106) m(CollectionScreen, 107)                                 \
    m(CollectionStickerDetailPopup, 108) m(CollectionAnnouncePopup, 109) m(SceneLoadingScreen, 110)                   \
    m(SongSpinPopup, 111) m(MilestoneRewardPopup, 112) m(SongSpinNotificationRequestPopup, 113)                       \
    m(SongPromotionPopup, 114)
// clang-format on

enum class PopupID : int {
// The numbers are written out and have gaps, for example 17 is followed by 19, so an id is not a
// position in the list and cannot serve as an index into it. POPUP_ID is undefined after use, as
// NamesOf defines it anew with another body.
#define POPUP_ID(name, number) name = number,
    POPUP_IDS(POPUP_ID)
#undef POPUP_ID
};
// The argument only chooses the overload by its type; its value is not read.
engine::Table<engine::EnumName> NamesOf(PopupID);

struct InfoPrefabs {
    static std::string_view NameOf(PopupID id);
    // The list has both "PopUp" and "Popup" in its names: "GiftPopUp" is found, "GiftPopup" is
    // not.
    static std::optional<PopupID> Find(std::string_view name);  // exactly so written
    // For example, Scenes::GiftPopUp gives PopupID::GiftPopUp, while Scenes::RewardAdUIPopup gives
    // PopupID::RewardAdUIPopupNew.
    static std::optional<PopupID> ViewOf(Scenes scene);         // none: it is a scene of the scene stack
    // None for a view that stands for no scene, such as "LavaQuestPopup", and for a name that is
    // not in the list.
    static std::optional<Scenes> SceneOf(std::string_view viewName);
};

}  // namespace game
