/*
 * Defines the message types once, as a list macro, and lets other code expand that list into the
 * form it needs. MESSAGE_BUS_TYPES takes the name of a helper macro and calls it for each entry
 * with a name and a number. The enum here makes constants of them, and NamesOf, defined in
 * MessageBus.cpp, makes a table of names, so a new entry reaches both without a second edit. The
 * list is one logical line: each line of it except the last needs its closing backslash, and a
 * line comment inside would swallow the entries after it.
 */
#pragma once
#include "engine/base/types/Type.h"

namespace game {

// What a message tells. The numbers are known outside the game, too, so they never change.
// clang-format off
#define MESSAGE_BUS_TYPES(m) \
    m(NONE, 0) m(LogedIntoServer, 1) m(LogedOutServer, 2) m(FinishGetInfoFacebook, 3) m(FinishSyncLevelRanking, 4)    \
    m(FailSyncLevelRanking, 5) m(UserDataChanged, 6) m(FacebookLoginFailed, 7) m(LogedinFBIsNew, 8)                   \
    m(MenuBtnLeaderBoardClick, 9) m(LevelRankingClick, 10) m(LoginParseFailed, 11) m(LocalSongDataChanged, 12)        \
    m(LifeChanged, 13) m(UnlockAllFreeSong, 14) m(DiamondChanged, 15) m(DiamondChangedDelayForMenuShow, 16)           \
    m(CoinChanged, 17) m(UserLevelChanged, 18) m(UserPlayRecordChanged, 19) m(TimeLifeCountDown, 20)                  \
    m(FacebookUserDataReceived, 22) m(NativeAdItemLoaded, 27) m(LanguageChanged, 28) m(NativeAdItemFailedToLoad, 29)  \
    m(OnSelectedOrUnselectedInviteFriend, 31) m(CompletedPostStatusShareFacebook, 32) m(PostingToFacebook, 33)        \
    m(PlaySongAction, 35) m(OnClaimQuest, 36) m(OnMoveMenu, 37) m(CanMoveMenu, 38) m(OnBuySong, 39)                   \
    m(Evt_Room_Join_Status, 201) m(Evt_Room_MoveTo_Gameplay, 202) m(Evt_Room_Sync_Status, 203)                        \
    m(Evt_Room_Error_To_Play, 204) m(Evt_Room_Ready_To_Play, 205) m(Evt_Room_Finish, 206)                             \
    m(Evt_SyncBehaviorToRoom, 207) m(Evt_Room_Chat, 208) m(Evt_Kick_out, 209) m(Evt_Tour_Join_Status, 210)            \
    m(Evt_Set_Auto_Mode, 211) m(Evt_UpdateRoomInfo, 212) m(Evt_HasError, 1000) m(Evt_Online_Disconnect, 2000)         \
    m(OnMeDieOnline, 2001) m(ResetSongsList, 2002) m(OnPlayPreview, 2003) m(OnStopPreview, 2004)                      \
    m(OnProgressPreview, 2005) m(FailToLoadPreview, 2006) m(UnlockSongWithVideo, 2007) m(SharedForAnalytic, 2008)     \
    m(PlayEffectShopBuySong, 2009) m(ButtonCallBack, 2010) m(GachaKeyChange, 2011) m(RewardForContinueGame, 2012)     \
    m(RewardRubyCount, 2013) m(ActionPhaseBG, 2014) m(ChangeTilesThems, 2015) m(finishInitThemes, 2016)               \
    m(ChartNotifySale, 2017) m(DataQuestPopularChange, 2018) m(ClaimLevelReward, 2019) m(fullET, 2020)                \
    m(BuySongPackByET, 2021) m(OnChangePopular, 2022) m(TrialSong, 2023) m(VideoAdsRewarded, 2024)                    \
    m(ShowRewardTimeOut, 2025) m(ShowRewardFail, 2026) m(RewardClose, 2027) m(OnPurchasedAlbum, 2030)                 \
    m(OnConflictDataPopupClosed, 2031)                                                                                \
    m(TicketsChanged, 2032) m(SpecialSongRewarded, 2033) m(WatchRewardAdsToPlayEndless, 2034)                         \
    m(WatchRewardAdsToPlayWeeklyChallenge, 2035) m(WaitForInitAllSong, 2038) m(FavoriteChanged, 2039)                 \
    m(PlayerDataSyncFinished, 2040) m(SyncLineChanged, 2041) m(X2GiftBox, 2042) m(UnlockSelectionThemeV2, 2043)       \
    m(DonePredownloadSong, 2044) m(OnPopupClose, 2046) m(OnPopupOpen, 2047) m(SongRecommendPlayed, 2048)              \
    m(RefreshSongListRecommend, 2049) m(OnClickDailyMixTab, 2050) m(OnRefreshUI, 2051) m(OnChangeScene, 2052)         \
    m(OnSceneLoaded, 2053) m(MenuBtnSettingClick, 2054) m(ProfileSettingClose, 2055) m(UserProfileClose, 2056)        \
    m(OnRefreshSonglist, 2057) m(ProfileLeaderboardOpen, 2058) m(ToggleActiveHomeBtn, 2060)                           \
    m(CallUserProfileShareFacebook, 2061) m(ChangeNumberNotification, 2062) m(GetSeasonData, 2063)                    \
    m(GetTop100, 2064) m(GetUserRank, 2065) m(GetUserSeason, 2066) m(GetUserSeasonReward, 2067)                       \
    m(SetUserAvatar, 2068) m(SetUsername, 2069) m(ChestRankingTap, 2071) m(WaitingAdsCallback, 2072)                  \
    m(WaitingAdsCancel, 2073) m(InhouseVideoAdsShown, 2074) m(RoomPasswordDay, 2075) m(SongChangeDay, 2076)           \
    m(DropItemSelected, 2077) m(OnMinPassAmazon, 2079) m(AmazonClaimReward, 2080) m(LinkAccountChanged, 2081)         \
    m(OnTabSongListChanged, 2082) m(LockSwapMainMenu, 2083) m(SetMainMenuState, 2084) m(OnChangeSceneType, 2085)      \
    m(SetSceneType, 2086) m(CloseMergeScene, 2087) m(OnDiscoverySearch, 2088) m(OnMergeSceneShowLoading, 2089)        \
    m(OnFinishChangeScene, 2090) m(OnHideMergeSceneUI, 2091) m(OnShowMergeSceneUI, 2092) m(JumpToDiscovery, 2093)     \
    m(ShowCategory, 2094) m(ResultSongSuggestion, 2095) m(SplashSceneInited, 2096) m(SplashSceneClose, 2097)          \
    m(RefreshBackfillBanner, 2098) m(FeverModeColor, 2099) m(TopBannerStatus, 2100) m(MoodChange, 2101)               \
    m(AllLaneStrongHit, 2102) m(EndTileLongOverlay, 2103) m(UpdateQuest, 2104) m(LockSongShard, 2105)                 \
    m(StopAllEmotes, 2106) m(HideOnlineResult, 2107) m(FakeLoadingSpectator, 2108) m(FakeDieOnline, 2109)             \
    m(ShowEmo, 2110) m(RewardBoxAnimFinished, 2111) m(SongShardNotiEnable, 2112) m(UpdateHomeTournament, 2113)        \
    m(ReleaseGameplayCore, 2114) m(ShowBattleRankingTut, 2115) m(HideTournamentCard, 2116)                            \
    m(CloseRewardTournament, 2117) m(ClaimWordHunt, 2118) m(DoneRewardInterAds, 2119) m(DoneShowQuestPopup, 2120)     \
    m(UpdateQuestPack, 2122) m(CloseBattleRankingTut, 2123) m(ClearStateDiscovery, 2124) m(ClosePlaylist, 2125)       \
    m(SwitchBackToHome, 2127) m(EndGame, 2128) m(SetVisibilityBotBtn, 2129) m(SwitchGameMode, 2130)                   \
    m(OnSetKidModeAvatar, 2131) m(OnSetKidModeName, 2132) m(ISAdHasReward, 2133) m(CancelSearch, 2134)                \
    m(RemoteConfigFetched, 2135) m(DiscoveryMainMenuState, 2136) m(PrivateRoomOnboarding, 2137)                       \
    m(SkipCheckPointOnboarding, 2138) m(SkipCheckPointOnboardingTooltip, 2139) m(SkipCheckPointOnboardingDone, 2140)  \
    m(DownloadOnboarding, 2141) m(ShopItem, 2143) m(UnlockFreeCosmetic, 2144) m(EquipRewardCosmetic, 2145)            \
    m(DraggingSuggestScroll, 2146) m(DraggingResultSuggestScroll, 2147) m(TryNowPlaylist, 2148)                       \
    m(DoneInappSurvey, 2149) m(DoneWelcomeInappSurvey, 2150) m(ForceBGFromTut, 2151) m(OnPartyStatusChange, 2152)     \
    m(StackViewController_Create, 2153) m(OnMergeSceneOpened, 2154) m(UnlockTheme, 2155) m(UnlockAvatar, 2156)        \
    m(UnlockSongPackReward, 2157) m(ChangeSprite, 2158) m(OnChangeBGGreen, 2159) m(OnActiveClickNativeAds, 2160)      \
    m(OnDeActiveClickNativeAd, 2161) m(RewardForExtraRevivePackage, 2162) m(DoneShowRequestSongPopup, 2163)           \
    m(EndWeeklyChallengeEvent, 2164) m(StartWeeklyChallengeEvent, 2165) m(ShowWeeklyChallengeInfo, 2166)              \
    m(ShowBotButtomNotification, 2167) m(HighlightSongCard, 2168) m(OnClickSongsBanner, 2169)                         \
    m(SongListChanged, 2170) m(AlbumChanged, 2171) m(ShowToolTip, 2172) m(EventShowPopupRating, 2173)                 \
    m(SongStartUpdated, 2174) m(StartSong, 2175) m(UnlockNewSong, 2176) m(ResultSuggestSongStartInit, 2177)           \
    m(GameplaySetupCompleted, 2178) m(GameplayEndlessStart, 2179) m(LoadToGameplay, 2180) m(LoadToResult, 2181)       \
    m(OnMergeSceneNavigate, 2182) m(AnalyticEvent, 2183) m(CreativeThemeChange, 2184) m(TileSpawnEvent, 2185)         \
    m(BonusScore, 2186) m(MoodColorChange, 2187) m(SongPromotion, 2188) m(ChangeTabCategory, 2189)                    \
    m(SongBannerAlbum, 2190) m(SongBannerGenre, 2191) m(SongBannerDifficulty, 2192) m(NavigateDiscoveryTarget, 2193)  \
    m(PerfectLineEnableStateChange, 2194) m(SongUnlockPlayEffect, 2195)
// clang-format on

enum class MessageBusType : int {
// Turns an entry into an enumerator: m(CoinChanged, 17) becomes CoinChanged = 17 and a comma, and
// C++ allows the comma that is left after the last one. The number is written out for each entry,
// so the place in the list does not affect the value, and removing an entry shifts no other. The
// helper has to be undefined after use, because MessageBus.cpp defines the same name with another
// body, which would clash with this one if it were still in force.
#define MESSAGE_BUS_TYPE(name, number) name = number,
    // The numbers have gaps, for example from 20 to 22, from 39 to 201 and from 212 to 1000, so
    // they cannot serve as dense array indexes, and the highest one does not tell how many types
    // there are. Two entries with one number would compile but be the same value: MessageBus keeps
    // its handlers by this value, so subscribers of either would receive both. NONE is 0 and is
    // the type a Message has until it is given another. The enum is scoped, so plain words such as
    // EndGame or StartSong stay out of the namespace.
    MESSAGE_BUS_TYPES(MESSAGE_BUS_TYPE)
#undef MESSAGE_BUS_TYPE
};

// The argument only selects this overload by its type; its value is not read. The definition
// expands the list with a helper that puts the name in quotes, so m(CoinChanged, 17) gives the
// text "CoinChanged" with 17, and renaming an entry changes that text as well. The table refers to
// a static array, which outlives the call. As the underlying type is int, a MessageBusType can
// hold a number that has no entry; code that looks up a name must be ready for null, as
// DispatchMessage is when it writes "?" to the journal.
engine::Table<engine::EnumName> NamesOf(MessageBusType);

}  // namespace game
