/*
 * If a configuration flag and a stored test value of 1 allow it, picks a random first button, then
 * runs an endless routine that drains its bar, advances the shared index and fades to the next.
 * The lists are read with one index, so objSwich and objslider need at least as many entries as
 * objActive.
 */
#include "game/home/widgets/SliderHomeButton.h"

#include "engine/base/math/Random.h"
#include "engine/files/Preferences.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/widgets/ProgressBar.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/config/app/GameConst.h"
#include "game/home/HomeHelpers.h"

namespace game {

void SliderHomeButton::OnEnabled() {
    // The random pick and the modulo in Rotate both need a list that isn't empty.
    if (!ConfigManager::Instance().GameConfigs().enableSwichPlayBtnHome || objActive.empty()) return;
    if (engine::ThePreferences().Int(GameConst::CACHE_AB_TEST_BTNPLAYHOME) != 1) return;
    ShowIfSet(groupSwich, true);
    currentIndexObj = engine::TheRandom().Index(objActive.size());
    for (std::size_t i = 0; i < objActive.size(); ++i) {
        ShowIfSet(objActive[i], i == currentIndexObj);
        ShowIfSet(objSwich[i], i == currentIndexObj);
        objActive[i]->color.a = i == currentIndexObj ? 1 : 0;
    }
    Start(Rotate());
}

engine::Routine SliderHomeButton::Rotate() {
    constexpr int kSteps = 30;
    for (;;) {
        // Writes 31 values from 1 down to 0, so the default 8 s wait gives about 8.27 s for each
        // button.
        for (int n = kSteps; n >= 0; --n) {
            objslider[currentIndexObj]->Set(static_cast<float>(n) / kSteps);
            co_await engine::Seconds(timeWaiting / kSteps);
        }
        currentIndexObj = (currentIndexObj + 1) % objActive.size();
        ShowIfSet(objActive[currentIndexObj], true);
        for (std::size_t i = 0; i < objActive.size(); ++i) {
            engine::FadeTo(*objActive[i], i == currentIndexObj ? 1 : 0, 0.35);
            ShowIfSet(objSwich[i], i == currentIndexObj);
        }
    }
}

}  // namespace game
