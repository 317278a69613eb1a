#include "game/home/tabs/LayoutSceneType.h"

#include "game/home/tabs/ObjectScenePrefab.h"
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

// Only the latest wish counts once the panel is there.
void LayoutSceneType::SlideIn(int leavingOrder, const TabAnchors& anchors) {
    placing_.End();
    if (!animScrollview) {
        placing_ = StartStep(LoadAndPlace(leavingOrder, anchors, true));
        return;
    }
    // The panel comes from the side on which its tab lies, even if it last left to the other side.
    if (!animScrollview->IsSliding()) animScrollview->posCacheType = PlaceFor(leavingOrder);
    animScrollview->SwitchTo(PosCache::CENTER);
}

void LayoutSceneType::SlideOut(int comingOrder, const TabAnchors& anchors) {
    placing_.End();
    if (animScrollview) animScrollview->SwitchTo(PlaceFor(comingOrder));
    else if (IsLoading()) placing_ = StartStep(LoadAndPlace(comingOrder, anchors, false));
}

engine::Routine LayoutSceneType::LoadAndPlace(int otherOrder, TabAnchors anchors, bool slidesIn) {
    if (!co_await InitPrefab()) co_return onLoadFailed(mySceneType);
    InitAnimStatus(slidesIn ? MyOrder : otherOrder, anchors);
    if (slidesIn && animScrollview) {
        animScrollview->posCacheType = PlaceFor(otherOrder);
        animScrollview->SwitchTo(PosCache::CENTER);
    }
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
