#include "game/devtools/console/OpenCommands.h"

#include "engine/host/Journal.h"
#include "engine/host/ScriptCommands.h"
#include "game/app/stack/SSSceneManager.h"
#include "game/devtools/console/ConsoleCommands.h"
#include "game/legacy/play/OlderPlayController.h"
#include "game/ui/views/SV_Root.h"

namespace game {
namespace {

SSSceneManager& Stack() {
    SSSceneManager* stack = SSSceneManager::Instance();
    return stack ? *stack : throw std::runtime_error("there is no scene stack");
}

void OpenByScript(std::span<const std::string> words) {
    const std::string kind = words.size() == 2 ? words[0] : "";
    if (kind == "screen") Open::Screen(words[1]);
    else if (kind == "popup") Open::Popup(words[1]);
    else if (kind == "view") Open::View(words[1]);
    else throw std::runtime_error("screen, popup or view is wanted, and a name");
}
const bool added = engine::AddScriptCommand("open", &OpenByScript);

}  // namespace

void Open::Screen(const std::string& name) { Stack().Screen(name); }
void Open::Popup(const std::string& name) { Stack().PopUp(name); }
engine::Task<> Open::View(std::string name) {
    static constexpr const char* kAnswers[] = {"opened", "over the other", "queued", "refused"};
    const PopupAnswer answer = co_await SV_Root::Instance().LoadPopupClean(name, {}, true, 0);
    engine::TheJournal().Note("stack", name + " " + kAnswers[static_cast<int>(answer)]);
}

void Open::Register() {
    ConsoleCommands::AddClass(
        "Open", {Operation("play", &OlderPlayController::Open, {"song"}), Operation("screen", &Open::Screen, {"name"}),
                 Operation("popup", &Open::Popup, {"name"}),
                 Operation("view", [](std::string name) { Open::View(name); }, {"name"})});
}

}  // namespace game
