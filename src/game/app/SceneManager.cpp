#include "game/app/SceneManager.h"

#include "engine/host/Journal.h"
#include "engine/scene/Scenes.h"
#include "game/kit/logging/LogV2.h"

namespace game {
namespace {

std::string NameOf(Scenes scene) {
    if (scene == Scenes::GamePlay) return "play";
    return engine::TypeFor<Scenes>::Get().Name(static_cast<int>(scene));
}

engine::Task<> Tell(std::shared_ptr<engine::SceneLoad> load, engine::Delegate<void()> onLoaded) {
    co_await load->Root();
    if (onLoaded) onLoaded();
}

}  // namespace

void SceneManager::OpenScene(Scenes scene, engine::Any data, engine::Delegate<void()> onLoaded) {
    const std::string name = NameOf(scene);
    engine::TheJournal().Note("scene", name);
    Instance().Data = std::move(data);
    Instance().popups_.clear();
    Tell(engine::TheScenes().Load(name), std::move(onLoaded));
}

void SceneManager::OpenPopup(Scenes popup, engine::Any data) {
    const std::string name = NameOf(popup);
    engine::TheJournal().Note("popup", name);
    if (!engine::Scenes::Has(name)) return LogV2::LogWarning("there is no popup " + name);
    Instance().Data = std::move(data);
    Instance().popups_.push_back(popup);
    engine::TheScenes().Load(name, engine::SceneMode::Additive);
}

void SceneManager::CloseScene() {
    std::vector<Scenes>& popups = Instance().popups_;
    if (popups.empty()) return;
    engine::TheScenes().Unload(NameOf(popups.back()));
    popups.pop_back();
}

Scenes SceneManager::CurrentScene() {
    for (const Scenes scene : {Scenes::GamePlay, Scenes::GamePlayOnline, Scenes::ResultUI, Scenes::MergeSceneUI_3}) {
        if (engine::TheScenes().Find(NameOf(scene))) return scene;
    }
    return Scenes::None;
}

bool SceneManager::IsPlayScene() {
    const Scenes scene = CurrentScene();
    return scene == Scenes::GamePlay || scene == Scenes::GamePlayOnline;
}

}  // namespace game
