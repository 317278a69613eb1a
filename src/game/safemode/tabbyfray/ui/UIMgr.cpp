#include "game/safemode/tabbyfray/ui/UIMgr.h"

#include "engine/draw/Camera.h"
#include "engine/ui/Canvas.h"
#include "game/safemode/tabbyfray/assets/ResMgr.h"

namespace game::tabbyfray {
namespace {

engine::Entity& CopyForTheRun(const char* address) {
    engine::Entity& object = engine::Copy(*ResMgr::Instance().Load<engine::Template>(address));
    engine::TheWorld().MakePersistent(object);
    return object;
}

}  // namespace

UIMgr::UIMgr() {
    uiCamera = CopyForTheRun("UI/UICamera").Get<engine::Camera>();
    engine::Entity& canvas = CopyForTheRun("UI/Canvas");
    uiCanvas = canvas.Get<engine::Canvas>();
    uiCanvas->camera = uiCamera;
    layers_ = {canvas.Find("Bottom"), canvas.Find("Middle"), canvas.Find("Top"), canvas.Find("System")};
}

engine::Entity* UIMgr::GetLayerFather(E_UILayer layer) const {
    const auto place = static_cast<std::size_t>(layer);
    return place < layers_.size() ? layers_[place].Get() : nullptr;
}

void UIMgr::Show(const std::string& name, E_UILayer layer, const CallBack& callBack) {
    const auto found = panelDic.find(name);
    if (found == panelDic.end()) {
        PanelInfo& info = panelDic[name];
        info.layer = layer;
        info.asked = ++asked_;
        if (callBack) info.callBack.push_back(callBack);
        ABResMgr::Instance().LoadResAsync<engine::Template>(
            "ui", name, [this, name](engine::Ref<engine::Template> made) { Arrive(name, made); });
        return;
    }
    if (!found->second.panel) {
        found->second.isHide = false;
        if (callBack) found->second.callBack.push_back(callBack);
        return;
    }
    const engine::Ref<BasePanel> panel = found->second.panel;
    panel->Owner().SetActive(true);
    panel->ShowMe();
    if (callBack && panel) callBack(*panel);
}

void UIMgr::Arrive(const std::string& name, const engine::Ref<engine::Template>& made) {
    const auto found = panelDic.find(name);
    if (found == panelDic.end()) return;
    if (found->second.isHide || !made) {  // a template that is missing may come later
        panelDic.erase(found);
        return;
    }
    engine::Entity* father = GetLayerFather(found->second.layer);
    if (!father) father = GetLayerFather(E_UILayer::Middle);
    const engine::Ref<BasePanel> panel = engine::Copy(*made, father).Get<BasePanel>();
    PanelInfo& info = found->second;
    info.panel = panel;
    std::size_t behind = 0;  // how many of the panels before it are there already
    for (const auto& [other, its] : panelDic) {
        behind += its.panel && its.panel->Owner().Parent() == father && its.asked < info.asked;
    }
    panel->Owner().SetSiblingIndex(behind);
    panel->ShowMe();
    for (const CallBack& callBack : std::exchange(info.callBack, {})) {
        if (panel) callBack(*panel);
    }
}

void UIMgr::Hide(const std::string& name, bool isDestory) {
    const auto found = panelDic.find(name);
    if (found == panelDic.end()) return;
    if (!found->second.panel) {
        found->second.callBack.clear();
        found->second.isHide = true;
        return;
    }
    const engine::Ref<BasePanel> panel = found->second.panel;
    panel->HideMe();
    if (!isDestory) return panel->Owner().SetActive(false);
    panelDic.erase(name);
    engine::Destroy(panel->Owner());
}

void UIMgr::Get(const std::string& name, const CallBack& callBack) {
    const auto found = panelDic.find(name);
    if (found == panelDic.end() || !callBack) return;
    if (!found->second.panel) found->second.callBack.push_back(callBack);
    else callBack(*found->second.panel);
}

void UIMgr::HideAll() {
    std::vector<std::string> shown;
    for (const auto& [name, info] : panelDic) {
        if (!info.panel || info.panel->Owner().OwnActive()) shown.push_back(name);
    }
    for (const std::string& name : shown) Hide(name, false);
}

void UIMgr::DropAll() {
    HideAll();  // which ends a pause
    for (const auto& [name, info] : std::exchange(panelDic, {})) {
        if (info.panel) engine::Destroy(info.panel->Owner());
    }
}

void UIMgr::AddCustomEventListener(engine::Component& control, E_TouchKind kind,
                                   const engine::Delegate<void()>& callBack) {
    auto& touchable = control.Owner().GetOrAdd<engine::Touchable>();
    const std::array<engine::Event<>*, 5> events{&touchable.entered, &touchable.left, &touchable.pressed,
                                                 &touchable.released, &touchable.tapped};
    *events.at(static_cast<std::size_t>(kind)) += callBack;
}

}  // namespace game::tabbyfray
