#include "game/home/tabs/LayoutSceneType.h"

#include "game/home/tabs/PrefabLoader.h"
#include "game/kit/logging/LogV2.h"

namespace game {

engine::Task<bool> LayoutSceneType::InitPrefab() {
    if (isInit() || IsLoading()) return loading_;
    const engine::TaskSource<bool> loaded;
    loading_ = loaded.Task();
    PrefabLoader* loader = Owner().Get<PrefabLoader>();
    if (!loader) LogV2::LogError("prefabloader is null");
    const PrefabLoader::Callback adopt{*this, [this, loaded](engine::Entity* panel) { loaded.Complete(Adopt(panel)); }};
    if (!loader || !loader->Load(adopt)) loaded.Complete(false);
    return loading_;
}

bool LayoutSceneType::Adopt(engine::Entity* panel) {
    if (!panel) return false;
    _objScenePrefab = Owner().GetBelow<ObjectScenePrefab>(engine::Inactive::Include);
    if (!_objScenePrefab) {
        LogV2::LogError("gameObject should include ObjectScenePrefab in its hierarchy");
        panel->SetActive(false);
        return false;
    }
    _objScenePrefab->Owner().SetActive(true);
    animScrollview = _objScenePrefab->myAnimHorizontal;
    if (animScrollview) animScrollview->SetTarget(_objScenePrefab->Owner());
    return true;
}

PosCache LayoutSceneType::PlaceFor(int currentOrder) const {
    return MyOrder == currentOrder ? PosCache::CENTER : MyOrder > currentOrder ? PosCache::RIGHT : PosCache::LEFT;
}

void LayoutSceneType::InitAnimStatus(int currentOrder, const TabAnchors& anchors) {
    if (!animScrollview) return LogV2::LogError("Fail to init animScrollview = Null");
    animScrollview->centerPos = anchors.center;
    animScrollview->topPos = anchors.top;
    animScrollview->bottomPos = anchors.bot;
    animScrollview->leftPos = anchors.left;
    animScrollview->rightPos = anchors.right;
    animScrollview->init(PlaceFor(currentOrder));
}

void LayoutSceneType::StartAnim(int currentOrder, const TabAnchors& anchors) {
    placing_.End();  // only the latest wish counts once the panel is there
    if (!animScrollview) {
        placing_ = StartStep(LoadAndPlace(currentOrder, anchors));
        return;
    }
    const PosCache place = PlaceFor(currentOrder);
    if (place == PosCache::CENTER || place != animScrollview->posCacheType) animScrollview->SwitchTo(place);
}

engine::Routine LayoutSceneType::LoadAndPlace(int currentOrder, TabAnchors anchors) {
    if (currentOrder != MyOrder && !IsLoading()) co_return;  // it never came, so it need not go
    if (co_await InitPrefab()) InitAnimStatus(currentOrder, anchors);
    else onLoadFailed(mySceneType);
}

void LayoutSceneType::TriggerOpenEvent() {
    opening_.End();
    opening_ = StartStep(OpenWhenLoaded());
}

engine::Routine LayoutSceneType::OpenWhenLoaded() {
    co_await engine::Until([this] { return isInit(); });
    _objScenePrefab->OnOpen();
}

void LayoutSceneType::TriggerCloseEvent() {
    opening_.End();
    if (_objScenePrefab) _objScenePrefab->OnClose();
}

}  // namespace game
