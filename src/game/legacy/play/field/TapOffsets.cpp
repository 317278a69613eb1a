#include "game/legacy/play/field/TapOffsets.h"

#include "game/config/ConfigManager.h"
#include "game/config/abtest/ABTestManager.h"
#include "game/config/app/GameConfigModel.h"

namespace game {

TapOffsets::TapOffsets() {
    const GameConfigModel& game = ConfigManager::Instance().GameConfigs();
    switch (ABTestManager::GetABGamePlaySmooth()) {
        case 2:
            bands_ = game.listDistanSyncConfig2;
            up_.limits = game.listlimitTouchFalseUp2;
            down_.limits = game.listlimitTouchFalseDown2;
            break;
        case 1:
            bands_ = game.listDistanSyncConfig1;
            up_.limits = game.listlimitTouchFalseUp1;
            down_.limits = game.listlimitTouchFalseDown1;
            break;
        default:
            bands_ = game.listDistanSyncConfig;
            up_.limits = game.listlimitTouchFalseUp;
            down_.limits = game.listlimitTouchFalseDown;
    }
    bands_.resize(std::min({bands_.size(), up_.limits.size(), down_.limits.size(), up_.seen.size()}));
}

bool TapOffsets::Corrects(float delta) {
    const auto wider = std::ranges::upper_bound(bands_, std::abs(delta));
    const auto bands = static_cast<std::size_t>(wider - bands_.begin());
    if (bands_.empty()) return false;
    FollowWidest(bands == bands_.size());
    if (bands == 0) {
        Clear();
        return false;
    }
    (delta > 0 ? down_ : up_).seen = {};
    return !(delta > 0 ? up_ : down_).Counts(bands - 1);
}

// Counts a tap that may pass. False when the limit is reached; then the count begins anew.
bool TapOffsets::Direction::Counts(std::size_t band) {
    if (seen[band] >= limits[band]) {
        seen = {};
        return false;
    }
    for (std::size_t i = 0; i <= band; ++i) ++seen[i];
    return true;
}

void TapOffsets::FollowWidest(bool isWidest) {
    widestRun_ = isWidest ? widestRun_ + 1 : std::max(std::min(widestRun_, 3) - 1, 0);
    int &up = up_.limits[bands_.size() - 1], &down = down_.limits[bands_.size() - 1];
    if (up > 1 || widestRun_ == 1) return;
    up = down = widestRun_ >= 2 ? 1 : 0;
}

}  // namespace game
