// The developer panel in play scripts, without its password:
//
//     do panel              opens it
//     do panel Songs        ... at a tab
//     do panel GM_UrlConfig ... at a page
#include "engine/host/ScriptCommands.h"
#include "game/devtools/panel/GMTool.h"

namespace game {

static void OpenPanel(std::span<const std::string> words) {
    if (words.size() > 1) throw std::runtime_error("one tab or page is wanted");
    GMTool::Show();
    if (words.empty()) return;
    GMTool& panel = *GMTool::Instance();
    if (!panel.ShowTab(words[0])) panel.ShowPage(words[0]);
}
AT_LOAD(engine::AddScriptCommand("panel", &OpenPanel));

}  // namespace game
