#include "game/safemode/vellotap/start/SceneLoader.h"

#include "engine/base/PerRun.h"
#include "engine/scene/Scenes.h"
#include "game/assets/addressables/AddressablesLoader.h"
#include "game/kit/Singleton.h"
#include "game/safemode/kit/SafeModeSceneManager.h"
#include "game/safemode/vellotap/start/GameLoadingUI.h"
#include "game/safemode/vellotap/start/SceneController.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/widgets/Toast.h"

namespace game::vellotap {

engine::Event<const std::string&>& SceneLoader::OnSceneLoaded() {
    static engine::PerRun<engine::Event<const std::string&>> raised;
    return *raised;
}

namespace {

engine::PerRun<int> changes;

engine::Task<> Change(SafeModeSceneName scene) {
    if (co_await SceneLoader::LoadSceneAsyncRemote(scene)) co_return;
    SceneController::ShowAll();  // the old scene had hidden itself
    GameLoadingUI::Hide();
    ShowToast(LocalizationData::Get("vellotap.scene_failed"));
}

}  // namespace

int SceneLoader::Changes() { return *changes; }

void SceneLoader::LoadScene(SafeModeSceneName scene, StateLoading stateLoading) {
    ++*changes;
    GameLoadingUI::Show(stateLoading);
    Change(scene);
    OnSceneLoaded()(engine::KeyToText(scene));
}

engine::Task<bool> SceneLoader::LoadSceneAsyncRemote(SafeModeSceneName scene) {
    const bool isThere = co_await safemode::SafeModeSceneManager::LoadSceneAsyncRemote(scene);
    if (isThere) SceneManager_OnSceneLoadingComplete(engine::KeyToText(scene));
    co_return isThere;
}

void SceneLoader::SceneManager_OnSceneLoadingComplete(const std::string& sceneName) {
    GameLoadingUI::UpdateProgress(1);
    GameLoadingUI::Hide();
    OnSceneLoaded()(sceneName);
}
void SceneLoader::SceneManager_OnSceneLoadingProgress(float progress) { GameLoadingUI::UpdateProgress(progress); }

engine::Task<> SceneLoader::LoadSceneAsync(std::string sceneName, StateLoading stateLoading,
                                           engine::Delegate<void()> onComplete, float postDelay) {
    GameLoadingUI::Show(stateLoading);
    const auto load = engine::TheScenes().LoadLater(std::move(sceneName));
    load->mayActivate = false;
    for (; load->Progress() < 0.9f; co_await engine::NextFrame())
        GameLoadingUI::UpdateProgress(0.9f * std::clamp(load->Progress() / 0.9f, 0.0f, 1.0f));
    GameLoadingUI::UpdateProgress(1);
    co_await engine::Seconds(postDelay);
    load->mayActivate = true;
    co_await load->Root();
    GameLoadingUI::Hide();
    if (onComplete) onComplete();
}

bool SceneLoader::IsOpen(SafeModeSceneName scene) {
    const std::string key = engine::KeyToText(scene);
    return std::ranges::any_of(engine::TheWorld().AllScenes(),
                               [&](const engine::Scene* one) { return one->name.ends_with(key); });
}

engine::Task<bool> SafeModeSceneLoader::LoadSafeModeScene(std::string sceneAddress) {
    co_await game::Singleton::AddressablesLoader().AsyncWaitForInitialization();
    co_return co_await safemode::SafeModeSceneManager::LoadSafeModeScene(std::move(sceneAddress));
}

}  // namespace game::vellotap
