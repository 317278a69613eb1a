#include "game/player/device/GlobalKey.h"

#include "engine/files/Settings.h"

namespace game {

std::string GlobalKey::GetGlobalKey() { return engine::TheSettings().Text("keys.game"); }
std::string GlobalKey::GetMidiKey() { return engine::TheSettings().Text("charts.key"); }
std::string GlobalKey::GetGKey() { return engine::TheSettings().Text("keys.g"); }

}  // namespace game
