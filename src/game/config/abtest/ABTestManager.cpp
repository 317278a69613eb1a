/*
 * Answers questions about the player's A/B tests by asking AbtestController for the option or the
 * data of a named test. A flag is true when the option is 0 or more, and a record falls back to
 * its default values when OptionOf yields nothing. The tests are looked up at each call, so these
 * answers mean something only once the controller has settled the player's tests. Some answers
 * come from elsewhere, such as a stored preference or a random draw over configured weights.
 */
#include "game/config/abtest/ABTestManager.h"

#include <fmt/format.h>

#include "engine/base/math/Random.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/files/Preferences.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/ABConfigLoader.h"
#include "game/config/app/GameConfigModel.h"
#include "game/songs/zrm/KwdConfig.h"

namespace game {
namespace {

constexpr const char* kPerfectLine = "AB_PERFECT_LINE_OPTIMIZATION2";
constexpr const char* kCosmeticShop = "AB_COSMETIC_SHOP";

int Option(std::string_view test) { return AbtestController::Instance().GetOptionAb(test); }
std::string Data(std::string_view test) { return AbtestController::Instance().GetDataOptionAb(test); }

// Saves at once, so that the choice survives the restart that the note on themes asks for.
void Store(const char* preference, int option, std::string_view note) {
    engine::ThePreferences().SetInt(preference, option);
    engine::ThePreferences().Save();
    AbtestController::DebugInfo(note);
}

}  // namespace

const KwdConfig& ABTestManager::ABTestKwd() { return KwdConfig::GetCurrentConfig(); }
std::string ABTestManager::ABTutorialSongConfigUrl() { return Data("AB_NEW_TUTORIAL_SONG"); }

bool ABTestManager::EnableCosmeticShop() { return Option(kCosmeticShop) >= 0; }
ABCosmeticShop ABTestManager::CosmeticShop() {
    ABCosmeticShop shop = OptionOf<ABCosmeticShop>(kCosmeticShop).value_or(ABCosmeticShop());
    // Being in the test decides this flag, whatever the option's data says: a record with enable
    // set to false still comes back enabled for a player in the test.
    shop.enable = EnableCosmeticShop();
    return shop;
}

bool ABTestManager::IsABPerfectLineOptimization() { return Option(kPerfectLine) >= 0; }
ABPerfectLineOptimization ABTestManager::abPerfectLineOptimization() {
    return OptionOf<ABPerfectLineOptimization>(kPerfectLine).value_or(ABPerfectLineOptimization());
}

int ABTestManager::ABPerfectLineOptimization3() { return Option("AB_PERFECT_LINE_OPTIMIZATION3"); }
int ABTestManager::ABATTConsentPopupOption() { return Option("AB_ATT_CONSENT_POPUP"); }
int ABTestManager::AbZrmRecommend() { return Option("AB_ZRM_RECOMMEND"); }
int ABTestManager::ABTestNoISNumMeStart() {
    return engine::ParseNumber<int>(Data("AB_NO_AD_NUM_ME_START")).value_or(0);
}
bool ABTestManager::IsOnboardingEnabled() { return Option("AB_ONBOARDING") >= 0; }
bool ABTestManager::IsABISAdsRewardSong4Enabled() { return Option("AB_INTERSTITIAL_ADS_REWARD_SONG4") >= 0; }
int ABTestManager::GetABGamePlaySmooth() { return engine::ThePreferences().Int("ABgameplayjuly7"); }

int ABTestManager::ABTestingOnboardingVideo() {
    return GetIndexInList(ConfigManager::Instance().GameConfigs().listPercenABTestVideoOnboarding);
}

// Adds up the weights until the sum passes the drawn number. With weights 20, 30 and 50 and 35
// drawn, the sums are 20 and then 50, so the index is 1.
int ABTestManager::GetIndexInList(std::span<const float> weights) {
    float total = 0;
    for (int index = 0; const float weight : weights) {
        // The first such weight ends the search before anything is drawn, even if a later one is
        // larger.
        if (weight >= 100) return index;
        total += weight;
        ++index;
    }
    const float drawn = engine::TheRandom().Float(0, total);
    AbtestController::DebugInfo(fmt::format("ran {}", drawn));
    float sum = 0;
    const auto hit = std::ranges::find_if(weights, [&](float weight) { return (sum += weight) > drawn; });
    // An empty list has no hit and also gives 0, so a caller must not take the index as proof that
    // an entry exists.
    const int index = hit == weights.end() ? 0 : static_cast<int>(hit - weights.begin());
    AbtestController::DebugInfo(fmt::format("i {}", index));
    return index;
}

void ABTestManager::GMsetThemes(ABSceneThemesAug2 option) {
    Store(AB_TEST_THEMES, static_cast<int>(option), "change themes. restart game");
}
void ABTestManager::GMSetShop(int option) { Store(SEP1_SHOP, option, "shop changed. play song for change UI"); }

}  // namespace game
