#include "game/devtools/console/OpenCommands.h"

#include "engine/host/Journal.h"
#include "engine/host/ScriptCommands.h"
#include "engine/scene/Scenes.h"
#include "game/app/SceneManager.h"
#include "game/app/stack/SSSceneManager.h"
#include "game/devtools/console/ConsoleCommands.h"
#include "game/devtools/panel/GMTool.h"
#include "game/legacy/play/OlderPlayController.h"
#include "game/ui/views/SV_Root.h"

namespace game {
namespace {

SSSceneManager& Stack() {
    SSSceneManager* stack = SSSceneManager::Instance();
    return stack ? *stack : throw std::runtime_error("there is no scene stack");
}

// The panel lies above all: what is opened from there would be beneath it.
void HidePanel() {
    if (GMTool* panel = GMTool::Instance()) panel->Back();
}

void OpenByScript(std::span<const std::string> words) {
    const std::string kind = words.size() == 2 ? words[0] : "";
    if (kind == "screen") Open::Screen(words[1]);
    else if (kind == "popup") Open::Popup(words[1]);
    else if (kind == "view") Open::View(words[1]);
    else throw std::runtime_error("screen, popup or view is wanted, and a name");
}
AT_LOAD(engine::AddScriptCommand("open", &OpenByScript));

}  // namespace

// The scene manager must know which screen is in front, or ways back and to home lead elsewhere. Some have no number.
void Open::Screen(const std::string& name) {
    HidePanel();
    if (const auto number = engine::TypeOf<Scenes>().Number(name))
        return SceneManager::OnProgressChangeScene(static_cast<Scenes>(*number));
    if (engine::Scenes::Has(name)) {
        const Scenes before = SceneManager::CurrentScene();
        if (before != Scenes::IntroScene) SceneManager::Instance().BeforeScene = before;
        SceneManager::RegisterSVRoot(name);
    }
    Stack().Screen(name);
}
void Open::OlderPlay(const std::string& song) {
    HidePanel();
    Stack();  // or an error
    OlderPlayController::Open(song);
}
void Open::Popup(const std::string& name) {
    HidePanel();
    Stack().PopUp(name);
}
engine::Task<> Open::View(std::string name) {
    HidePanel();
    static constexpr const char* kAnswers[] = {"opened", "over the other", "queued", "refused"};
    const PopupAnswer answer = co_await SV_Root::Instance().LoadPopupClean(name, {}, true, 0);
    engine::TheJournal().Note("stack", name + " " + kAnswers[static_cast<int>(answer)]);
}

void Open::Register() {
    ConsoleCommands::AddClass(
        "Open", {Operation("play", &Open::OlderPlay, {"song"}), Operation("screen", &Open::Screen, {"name"}),
                 Operation("popup", &Open::Popup, {"name"}),
                 Operation("view", [](std::string name) { Open::View(name); }, {"name"})});
}

}  // namespace game
