#include "game/session/loading/ChangeLoadingSong.h"

#include <charconv>

#include "engine/base/Text.h"
#include "engine/files/Preferences.h"
#include "engine/ui/Image.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/app/GameInfo.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/PlayerDataService.h"

namespace game {
namespace {

constexpr const char* kCount = "COUNT_LOADING_CHANGE_SONG";
constexpr const char* kIndex = "LoadingScreenMainMenuIndex";

int ToNumber(std::string_view text) {
    int number = 0;
    const auto [rest, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc()) throw std::invalid_argument("no number: " + std::string(text));
    return number;
}

// "3|1,2,3": loads before the other look comes, and the pictures that take turns then.
struct Variant {
    std::optional<int> NumberSkipChange;
    int CountLoadingMainMenu = 0;
    Variant() {
        const AbtestController& tests = AbtestController::Instance();
        if (tests.GetOptionAb("AB_CHANGE_LOADING_SONG") < 0) return;
        const std::string data = tests.GetDataOptionAb("AB_CHANGE_LOADING_SONG");
        const std::vector<std::string> parts = engine::Split(data, "|");
        try {
            NumberSkipChange = ToNumber(parts.at(0));
            if (parts.size() > 1) CountLoadingMainMenu = static_cast<int>(engine::Split(parts[1], ",").size());
        } catch (const std::exception& error) { LogV2::Log(std::string("error ") + error.what()); }
    }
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
    if (backgroundImage) backgroundImage->SetSprite(Singleton::GameInfo().SplashBackgroundSprite());
}

void ChangeLoadingSong::OnEnabled() {
    const bool isUsual = DefaultChangeLoadingSong() || !PlayerDataService::Instance().IsTutorialDone();
    for (std::size_t i = 0; i < stateHint.size(); ++i) {
        if (stateHint[i]) stateHint[i]->SetActive(i == (isUsual ? 0 : 1));
    }
}

}  // namespace game
