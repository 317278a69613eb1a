#include "game/player/device/HapticFeedbackController.h"

#include <fmt/format.h>

#include "engine/host/Journal.h"
#include "game/config/abtest/AbtestController.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/GlobalService.h"
#include "game/ui/helpers/Helpers.h"

namespace game {
namespace {

constexpr std::string_view kTest = "AB_HAPTIC_TILE";

bool IsSwitchedOff() { return GlobalService::UserHapticSetting() == HapticTypeConfig::None; }

const char* NameOf(HapticTypeConfig type) {
    return engine::TypeFor<HapticTypeConfig>::Get().Name(static_cast<int>(type));
}

}  // namespace

bool HapticFeedbackController::IsActiveHapticTile() {
    if (!_activeHapticOption) {
        const AbtestController& tests = AbtestController::Instance();
        _activeHapticOption = tests.GetOptionAb(kTest);
        HapticConfig = Helpers::StringToEnum(tests.GetDataOptionAb(kTest), GlobalService::UserHapticSetting());
    }
    return *_activeHapticOption >= 0;
}

HapticTypeConfig HapticFeedbackController::TypeForTile(HapticTypeConfig usual) {
    return IsActiveHapticTile() ? HapticConfig : usual;
}

void HapticFeedbackController::TileHaptic() { Haptic(TypeForTile(GlobalService::UserHapticSetting())); }

std::optional<HapticTypeConfig> HapticFeedbackController::GetLibraryHapticType(HapticTypeConfig config) {
    if (NameOf(config)) return config;
    LogV2::LogError(
        fmt::format("[HapticFeedbackController] Can't parse enum value {} to a haptic type", static_cast<int>(config)));
    return std::nullopt;
}

void HapticFeedbackController::Haptic(HapticTypeConfig type) const {
    if (type == HapticTypeConfig::None || IsSwitchedOff() || !GetLibraryHapticType(type)) return;
    if (engine::TheJournal().On()) engine::TheJournal().Note("haptic", NameOf(type));
}

void HapticFeedbackController::Transient(float intensity, float sharpness) const {
    if (IsSwitchedOff()) return;
    if (engine::TheJournal().On()) engine::TheJournal().Note("haptic", fmt::format("{} {}", intensity, sharpness));
}

void HapticFeedbackController::Continuous(float intensity, float sharpness, float seconds) const {
    if (IsSwitchedOff() || !engine::TheJournal().On()) return;
    engine::TheJournal().Note("haptic", fmt::format("{} {} for {} s", intensity, sharpness, seconds));
}

}  // namespace game
