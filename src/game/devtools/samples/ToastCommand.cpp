// For play scripts: do toast "TEXT"
#include "engine/base/text/Text.h"
#include "engine/host/ScriptCommands.h"
#include "game/ui/widgets/Toast.h"

namespace game {
namespace {

void Toast(std::span<const std::string> words) { ShowToast(engine::Join(words, " ")); }

AT_LOAD(engine::AddScriptCommand("toast", &Toast));

}  // namespace
}  // namespace game
