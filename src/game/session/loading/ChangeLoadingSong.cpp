#include "game/session/loading/ChangeLoadingSong.h"

#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "engine/draw/Sprite.h"
#include "engine/files/Preferences.h"
#include "engine/ui/Image.h"
#include "engine/ui/layout/AspectFitter.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/app/GameInfo.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/PlayerDataService.h"
#include "game/ui/states/VisualState.h"

namespace game {
namespace {

constexpr const char* kTest = "AB_CHANGE_LOADING_SONG";
constexpr const char* kCount = "COUNT_LOADING_CHANGE_SONG";
constexpr const char* kIndex = "LoadingScreenMainMenuIndex";

int ToNumber(std::string_view text) {
    if (const std::optional<int> number = engine::ParseNumber<int>(engine::Trim(text))) return *number;
    throw std::invalid_argument("no number: " + std::string(text));
}
std::vector<int> ToNumbers(std::string_view text) {
    std::vector<int> numbers;
    for (const std::string& one : engine::Split(text, ",")) numbers.push_back(ToNumber(one));
    return numbers;
}

// What the test has said in this run.
struct Variant {
    std::optional<int> NumberSkipChange;  // loads before the other look comes; none: it never does
    int CountLoadingMainMenu = 0;
};
engine::PerRun<Variant> variant;

}  // namespace

void ChangeLoadingSong::SetCountLoadingChangeSong() {
    if (!PlayerDataService::Instance().IsTutorialDone()) return;
    engine::ThePreferences().SetInt(kCount, GetCountLoadingChangeSong() + 1);
}
int ChangeLoadingSong::GetCountLoadingChangeSong() { return engine::ThePreferences().Int(kCount); }

void ChangeLoadingSong::SetCountIndexLoadingNormal() {
    if (DefaultChangeLoadingSong()) return;
    const int next = engine::ThePreferences().Int(kIndex) + 1;
    engine::ThePreferences().SetInt(kIndex, next < variant->CountLoadingMainMenu ? next : 0);
    engine::ThePreferences().Save();
}

bool ChangeLoadingSong::DefaultChangeLoadingSong() {
    return !variant->NumberSkipChange || GetCountLoadingChangeSong() < *variant->NumberSkipChange;
}

void ChangeLoadingSong::OnCreated() {
    const engine::Ref<engine::Sprite> splash =
        backgroundImage ? Singleton::GameInfo().SplashBackgroundSprite() : nullptr;
    if (!splash) return;
    backgroundImage->SetSprite(splash);
    if (auto* fitter = backgroundImage->Owner().Get<engine::AspectFitter>()) {
        fitter->ratio = splash->Size().x / splash->Size().y;
    }
}

void ChangeLoadingSong::OnEnabled() {
    const bool isTutorialDone = PlayerDataService::Instance().IsTutorialDone();
    if (!isInit_) ReadVariant();
    if (isTutorialDone && !DefaultChangeLoadingSong()) indexLoadingSong = 1;
    if (stateHint) stateHint->SetState(indexLoadingSong);
    if (isTutorialDone && Singleton::FeatureConfig().LoadingScreenVFX.IsEnabled()) Owner().SetActive(false);
}

// "3|1,2,3|4,5": loads before the other look comes, then the screens of the menu and those of battles.
void ChangeLoadingSong::ReadVariant() {
    const AbtestController& tests = AbtestController::Instance();
    if (tests.GetOptionAb(kTest) < 0) return;
    const std::vector<std::string> parts = engine::Split(tests.GetDataOptionAb(kTest), "|");
    try {
        variant->NumberSkipChange = ToNumber(parts.at(0));
        if (parts.size() > 1) LoadingScreenMainMenuData = ToNumbers(parts[1]);
        if (parts.size() > 2) LoadingScreenBattleModeData = ToNumbers(parts[2]);
        variant->CountLoadingMainMenu = static_cast<int>(LoadingScreenMainMenuData.size());
        isInit_ = true;
    } catch (const std::exception& error) { LogV2::Log(std::string("error ") + error.what()); }
}

}  // namespace game
