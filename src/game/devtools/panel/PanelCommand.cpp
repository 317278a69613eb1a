// The developer panel in play scripts, without its password:
//
//     do panel              opens it
//     do panel Songs        ... at a tab
//     do panel GM_UrlConfig ... at a page
#include "engine/host/ScriptCommands.h"
#include "game/app/GameSceneManager.h"
#include "game/devtools/panel/GMTool.h"

namespace game {

static void OpenPanel(std::span<const std::string> words) {
    auto* stack = dynamic_cast<GameSceneManager*>(SSSceneManager::Instance());
    if (!stack || words.size() > 1) throw std::runtime_error("the game's scenes are wanted, and one tab or page");
    stack->ShowGM(true);
    if (words.empty()) return;
    GMTool& panel = *GMTool::Instance();
    if (!panel.ShowTab(words[0])) panel.ShowPage(words[0]);
}
static const bool added = engine::AddScriptCommand("panel", &OpenPanel);

}  // namespace game
