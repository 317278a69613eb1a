#include "game/ui/views/PopupViewCtrl.h"

#include "engine/scene/World.h"
#include "game/app/SceneManager.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"

namespace game {
namespace {
engine::PerRun<engine::Ref<PopupViewCtrl>> api;
}

PopupViewCtrl* PopupViewCtrl::API() { return api->Get(); }
void PopupViewCtrl::Close() {
    if (API()) API()->HideTop();
}
void PopupViewCtrl::OnCreated() {
    if (API() && API() != this) {
        LogV2::LogError(Owner().name + " only one popup view system may exist");
        return engine::Destroy(*this);
    }
    *api = this;
    typeView = TypeView::POPUP;
    MessageBus::Instance().Subscribe(MessageBusType::OnMergeSceneShowLoading,
                                     {this, &PopupViewCtrl::OnMergeSceneShowLoading});
}
void PopupViewCtrl::OnDestroyed() {
    if (MessageBus* bus = MessageBus::GetInstance(false)) {
        bus->Unsubscribe(MessageBusType::OnMergeSceneShowLoading, {this, &PopupViewCtrl::OnMergeSceneShowLoading});
    }
}

// A song begins: nothing that waited in the menu may come now.
void PopupViewCtrl::OnMergeSceneShowLoading(const Message& /*message*/) {
    svview_stack.clear();
    const auto queue = svview_queue.find(SceneManager::CurrentScene());
    if (queue == svview_queue.end()) return;
    queue->second.clear();
    Close();
}

}  // namespace game
