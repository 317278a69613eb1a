#pragma once
#include "engine/base/types/Type.h"

namespace game {

// What a skin may replace. Asset sets and screens name these; the numbers are those of older asset sets.
// clang-format off
#define CUSTOM_ASSET_KEYS(m) \
    m(PreviewButtonBg, 0) m(AdLockedBtnBg, 1) m(NormalPlayBtnBg, 2) m(UserProfileBg, 5) m(HomeBg, 6)              \
    m(FooterBg, 7) m(TopBg, 8) m(HomeIcon, 9) m(ReplayBtn, 10) m(ResultBtnBg, 11) m(SearchIcon, 12)               \
    m(LeaderboardIcon, 13) m(BattleIcon, 14) m(ProfileIcon, 15) m(SongCardBg, 16) m(SongTypeScrollViewBg, 17)     \
    m(SongTypeScrollViewActiveBg, 18) m(LabelNewRecord, 19) m(EndGameNextBtnBg, 20) m(FooterEndGameBg, 21)        \
    m(EndGameAdIcon, 22) m(EndGameNextBtnNoAdsIcon, 23) m(FooterMenu, 24) m(EndGameNewRecord, 25)                 \
    m(FooterIconActiveBg, 26) m(HomeIconActive, 27) m(SearchIconActive, 28) m(LeaderboardIconActive, 29)          \
    m(BattleIconActive, 30) m(ProfileIconActive, 31) m(Crown, 32) m(Star, 33) m(SongTabDot, 34)                   \
    m(EndGameSongName, 35) m(EndGameAuthorName, 36) m(EndGameScore, 37) m(EndGameBg, 38) m(ResultBg, 39)          \
    m(SongCardBtn, 40) m(LoadingBg, 41) m(MenuBtn, 42) m(MenuBtnBg, 43) m(EndGameNextIcon, 44)                    \
    m(EditProfileBtnBg, 45) m(EditAvatarBtnBg, 46) m(LanguageBtnBg, 47) m(LanguageTopBg, 48)                      \
    m(LanguageItemBg, 49) m(BtnAdIcon, 50) m(NormalBtnPlayTextFont, 51) m(SongCardSotdBg, 52)                     \
    m(SongCardSongNameFont, 53) m(SongCardAuthorNameFont, 54) m(CrownBg, 55) m(StarBg, 56) m(FooterText, 57)      \
    m(NormalBtnPlayTextFontMat, 58) m(AdLockedBtnFont, 61) m(AdLockedBtnFontMat, 62) m(BgVfxGo, 63)               \
    m(UserProfileNameFont, 64) m(EndGameNextTextFontMat, 65) m(EndGameNextTextFont, 66)                           \
    m(UserProfileSliderBg, 67) m(UserProfileLevelBg, 68) m(UserProfileLevelFont, 69) m(DefaultFont, 70)           \
    m(UGUI_ProfileText, 71) m(SongTagBg, 72) m(TopOffset, 73) m(FooterIconNoti, 74) m(SongTypeFont, 75)           \
    m(UserProfileSlider, 76) m(LeaderboardSortByBtnBg, 77) m(SplashScreenIdleObject, 78)                          \
    m(SplashScreenBgEffect, 79) m(SplashScreenImage, 80) m(SplashLoadingBg, 81) m(SplashLoadingFrontGround, 82)   \
    m(UGUI_DiscoveryMainText, 83) m(UGUI_DiscoverySubText, 84) m(LoadingTextFont, 85) m(RewardAdLockedBtnBg, 86)  \
    m(RewardAdLockedBtnIcon, 87) m(BtnAdIcon2, 88) m(BottomBarButtonIcon, 89) m(SongCardSotdForeground, 90)       \
    m(SongCardMultiDiffBg, 91) m(CommercialBreak, 92) m(CommercialBreakBG, 93) m(SongCoverBg, 94)                 \
    m(SongCoverMask, 95) m(SongCoverOffSetMax, 96) m(SongCoverOffSetMin, 97) m(SongCoverSotdOffSetMax, 98)        \
    m(SongCOverSotdOffSetMin, 99) m(SongTypeActive, 100) m(SongInfo, 101) m(CoinButtonBg, 102) m(CoinTopBg, 103)  \
    m(CoinButtonBgDisable, 104) m(RingProfile, 133) m(RankingIcon, 134) m(RankingIconActive, 135)                 \
    m(FooterIconBg, 136) m(BtnLike, 138) m(BtnDislike, 139) m(NewUI, 140) m(BtnIconDisLike, 141)                  \
    m(BtnIconLike, 142) m(NewPopupRating, 143) m(SongCoverBoder, 144) m(SongCardSOTDAuthorNameFont, 145)          \
    m(SongCardSOTDSongNameFont, 146) m(SongCardBtnOffSetMin, 147) m(BottomBarActive, 148)                         \
    m(DiscoveryScrollView, 149) m(EndGameSongInfo, 150) m(BottomBarIconAnim, 151) m(ResultTopOffset, 152)         \
    m(SongCardSotdText, 153) m(ResultSongListOffset, 154) m(SongCardDeluxeBg, 155) m(Logo, 166)                   \
    m(LeaderboardBG, 201) m(RateUsTitle, 202) m(FontTextGlobal, 203) m(AvatarFrame, 512) m(SongCardBgMask, 513)   \
    m(IconDiscoveryInactive, 514) m(IconDiscoveryActive, 515) m(IconLeaderboardInactive, 516)                     \
    m(IconLeaderboardActive, 517) m(UserProfileStarFont, 518) m(LeaderBoardItemFont, 519)                         \
    m(LeaderBoardItemBackground, 520) m(LeaderBoardItemFrameLevel, 521) m(LeaderBoardBackgroundEnabled, 522)      \
    m(GlobalTabItemFont, 523) m(GlobalTabItemBgEnabled, 524) m(GlobalTabItemBgDisabled, 525) m(KpopUI, 526)       \
    m(DiscoverySearchBar, 527) m(ItemInSearchBar, 528) m(SongCardMaterial, 529) m(SongCardBgMaskSotdKpop, 530)    \
    m(SongCardTimerSotdKpop, 531) m(ButtonPlayNormal, 532) m(ButtonPlayAd, 533) m(ButtonPlayFont, 534)            \
    m(SongCardDeluxeKpopBg, 535) m(AdBreakPopup, 536) m(TitleDiscoveryUI, 537) m(ButtonPlaySizeKpop, 538)         \
    m(OutlineTextEnable, 539) m(OutlineTextDisable, 540) m(ShadowTextEnable, 541) m(ShadowTextDisable, 542)       \
    m(AspectRatioBgKpop, 543) m(RateUsPopup, 544) m(OpacityImg, 888)
// clang-format on

enum class CustomAssetKey : int {
#define CUSTOM_ASSET_KEY(name, number) name = number,
    CUSTOM_ASSET_KEYS(CUSTOM_ASSET_KEY)
#undef CUSTOM_ASSET_KEY
};

engine::Table<engine::EnumName> NamesOf(CustomAssetKey);

}  // namespace game
