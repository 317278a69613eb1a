#include "game/legacy/play/field/ABSmoothnessManager.h"

#include "engine/base/math/Random.h"
#include "engine/files/Preferences.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/config/app/GameConst.h"
#include "game/kit/logging/LogV2.h"

namespace game {

SmoothnessOption ABSmoothnessManager::GetCurrOptionSmoothness() {
    const std::vector<int>& shares = ConfigManager::Instance().GameConfigs().listABSmooth;  // percent
    if (const auto all = std::ranges::find(shares, 100); all != shares.end()) {
        return static_cast<SmoothnessOption>(all - shares.begin());
    }
    engine::Preferences& kept = engine::ThePreferences();
    if (!kept.Has(GameConst::ABSmoothness)) {
        int drawn = engine::TheRandom().Int(0, 100), option = 0;
        for (const int last = static_cast<int>(shares.size()) - 1; option < last; ++option) {
            drawn -= shares[static_cast<std::size_t>(option)];
            if (drawn < 0) break;
        }
        kept.SetInt(GameConst::ABSmoothness, option);
    }
    return static_cast<SmoothnessOption>(kept.Int(GameConst::ABSmoothness));
}

void ABSmoothnessManager::GMSetSmooth(int option) {
    engine::ThePreferences().SetInt(GameConst::ABSmoothness, option);
    LogV2::Log("Game smooth change " + std::to_string(option));
}

// The configured volumes stand at equal distances, from the foot of a 9:16 screen to its top.
float ABSmoothnessManager::GetRealVolume(float position) {
    constexpr float kHeight = 19.2f;
    const std::vector<float>& volumes = ConfigManager::Instance().GameConfigs().listVolumeOP2;
    if (volumes.empty()) return 1;
    const auto last = static_cast<float>(volumes.size() - 1);
    const float place = std::clamp(position / kHeight, 0.0f, 1.0f) * last, below = std::floor(place);
    const auto index = static_cast<std::size_t>(below);
    return std::lerp(volumes[index], volumes[std::min(index + 1, volumes.size() - 1)], place - below);
}

}  // namespace game
