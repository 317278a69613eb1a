#include "game/player/device/SystemHelper.h"

#include "engine/base/PerRun.h"
#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "engine/host/Device.h"
#include "game/config/app/GameConst.h"

namespace game {
namespace {

engine::PerRun<std::string> known;

}  // namespace

std::string SystemHelper::deviceUniqueID() {
    if (known->empty()) *known = engine::ToLower(engine::Replace("ANR_" + engine::TheDevice().id, "-", ""));
    return *known;
}

void SystemHelper::SetNewDeviceId(std::string newId) {
    engine::ThePreferences().SetText(GameConst::DEVICE_ID_PREF, newId);
    *known = std::move(newId);
}

}  // namespace game
