#include "game/kit/actions/ANavigate.h"

#include "engine/base/text/Text.h"
#include "game/app/SceneManager.h"
#include "game/app/stack/SSSceneManager.h"
#include "game/home/MergeSceneUI_3.h"
#include "game/kit/actions/ActionSystem.h"
#include "game/ui/views/SV_Root.h"

namespace game {
namespace {

void HandOver(SSController* screen, NavigateData way) {
    if (const auto* home = dynamic_cast<MergeSceneUI_3*>(screen)) return home->Navigate(std::move(way));
    ActionSystemLogs::Log("null MUI3 ");
    way.Answer(false);
}

engine::Task<> HandOverWhenOpened(NavigateData way) {
    ActionSystemLogs::Log("merge scene is loading wait for open event");
    const engine::TaskSource<engine::Ref<MergeSceneUI_3>> opened;
    MessageSubscriptions messages;
    messages.Add(MessageBusType::OnMergeSceneOpened,
                 [opened](const Message& message) { opened.Complete(message.data.Find<MergeSceneUI_3>()); });
    const engine::Ref<MergeSceneUI_3> home = co_await opened.Task();
    HandOver(home.Get(), std::move(way));
}

void NavigateAtHome(NavigateData way) {
    SSSceneManager* stack = SSSceneManager::Instance();
    if (!stack) return HandOver(nullptr, std::move(way));
    for (const TypeView type : {TypeView::SCREEN, TypeView::POPUP, TypeView::OVERLAY}) {
        SV_Root::Instance().CloseAllView(type);
    }
    if (SceneManager::CurrentScene() != Scenes::MergeSceneUI_3) {
        return SceneManager::OpenScene(Scenes::MergeSceneUI_3, MergeSceneType::HOME, false, false,
                                       [way](SSController& loaded) { HandOver(&loaded, way); });
    }
    if (SSController* home = stack->GetController("MergeSceneUI_3")) HandOver(home, std::move(way));
    else HandOverWhenOpened(std::move(way));
}

}  // namespace

NavigateData ANavigate::Way() const {
    NavigateData way;
    way.paths = engine::Split(data_.path, "/");
    for (const auto& [name, tab] : {std::pair("HOME", MergeSceneType::HOME),
                                    {"QUEST", MergeSceneType::QUEST},
                                    {"DISCOVERY", MergeSceneType::DISCOVERY}}) {
        if (way.paths[0] == name) way.mergeScene = tab;
    }
    way.paths.erase(way.paths.begin());
    return way;
}

void ANavigate::Execute(ActionCallback onSuccess, ActionCallback onFail) {
    NavigateData way = Way();
    if (way.mergeScene == MergeSceneType::NONE) {
        ActionSystemLogs::Log("invalid param ");
        return onFail();
    }
    way.onSuccess = std::move(onSuccess);
    way.onFail = std::move(onFail);
    NavigateAtHome(std::move(way));
}

std::string ANavigate::Description() {
    const NavigateData way = Way();
    switch (way.mergeScene) {
        case MergeSceneType::HOME: return way.paths.empty() ? "home" : "home.song";
        case MergeSceneType::QUEST: return "mission";
        case MergeSceneType::DISCOVERY: break;
        default: return "";
    }
    for (const auto& [step, name] : {std::pair("ALBUM", "album"), {"GENRE", "genre"}, {"ARTIST", "artist"}}) {
        if (way.paths.empty() || way.paths[0] != step) continue;
        return std::string("discover.") + name + (way.paths.size() == 1 ? "_all" : "_single");
    }
    return "discover";
}

}  // namespace game
