#pragma once
#include "game/config/abtest/AbTestNextEvolution.h"

namespace game {

struct KwdConfig;

struct ABPerfectLineOptimization {
    int numSongsToOnboardingAP = 3;
    bool alwaysShowOnboardingSetting = true;
    DESCRIBED(ABPerfectLineOptimization, numSongsToOnboardingAP, alwaysShowOnboardingSetting)
};

struct ABCosmeticShop {
    bool enable = false;
    int idRewardTile = 0, idRewardTheme = 0;  // the tile set and the theme that are given for free
    int requiredME = 0;
    int version = 0;  // the version of its sheet
    std::string url;
    DESCRIBED(ABCosmeticShop, enable, idRewardTile, idRewardTheme, requiredME, version, url)
};

// One option of AB_TEST_SONGDATA: where its sheets come from.
struct AbConfigUrlModel {
    std::string songDataUrl, levelDataUrl, questDataUrl, gachaDataUrl, levelRewardDataUrl, dailyBonusDataUrl;
    DESCRIBED(AbConfigUrlModel, songDataUrl, levelDataUrl, questDataUrl, gachaDataUrl, levelRewardDataUrl,
              dailyBonusDataUrl)
};

// Themes that developers can force.
enum class ABSceneThemesAug2 : int { None = -1, Current = 0, Op1 = 1, Op2 = 2, Op3 = 3, Op4 = 4 };

// The player's A/B tests as records and flags. Options are -1 for a player outside the test.
struct ABTestManager {
    static constexpr const char* AB_TEST_THEMES = "AB_TEST_THEMES";
    static constexpr const char* SEP1_SHOP = "SEP1_AB_SHOP";

    static const KwdConfig& ABTestKwd();  // game/songs/zrm/KwdConfig.h
    static std::string ABTutorialSongConfigUrl();
    static AbTestNextEvolution ABTestNextEvolution() { return AbTestNextEvolution::Current(); }
    static ABCosmeticShop CosmeticShop();
    static bool EnableCosmeticShop();

    static bool IsABPerfectLineOptimization();
    static ABPerfectLineOptimization abPerfectLineOptimization();
    static int ABPerfectLineOptimization3();
    static int ABATTConsentPopupOption();
    static int AbZrmRecommend();
    static int ABTestNoISNumMeStart();  // plays without an interstitial ad
    static bool IsOnboardingEnabled();
    static bool IsABISAdsRewardSong4Enabled();
    static int GetABGamePlaySmooth();
    static int ABTestingOnboardingVideo();  // drawn anew at every call
    // An index, as likely as its weight. A weight of 100 or more wins by itself.
    static int GetIndexInList(std::span<const float> weights);

    // --- tests that are decided
    static bool CheckOffTutorial() { return false; }
    static int OptionABShop() { return 0; }
    static int ABTestLife_July3() { return 15; }

    // --- for developers
    static void GMsetThemes(ABSceneThemesAug2 option);
    static void GMSetShop(int option);
};

}  // namespace game
