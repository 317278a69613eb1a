#pragma once
#include "engine/input/Touchable.h"
#include "engine/scene/Template.h"
#include "game/safemode/tabbyfray/assets/ABMgr.h"
#include "game/safemode/tabbyfray/ui/BasePanel.h"

namespace engine {
class Camera;
class Canvas;
}  // namespace engine

namespace game::tabbyfray {

enum class E_UILayer : std::int32_t { Bottom, Middle, Top, System };

// What AddCustomEventListener can listen to.
enum class E_TouchKind : std::uint8_t { Enter, Exit, Down, Up, Click };

// Keeps the cat game's panels on one canvas that survives scene loads. A panel is known by its class; its template, at
// the address "ArtRes/UI/CLASS", is loaded when it is first asked for.
//
//     UIMgr::Instance().ShowPanel<PausePanel>(E_UILayer::Top);
class UIMgr : public BaseManager<UIMgr> {
public:
    template <class T>
    using CallBackOf = std::type_identity_t<engine::Delegate<void(T&)>>;
    UIMgr();

    // `callBack` gets the panel once it is shown. One that is still loading keeps the layer it was first asked for.
    template <class T>
    void ShowPanel(E_UILayer layer, CallBackOf<T> callBack = {}) {
        Show(SimpleName(engine::NameOf<T>()), layer, Typed<T>(callBack));
    }
    template <class T>
    void HidePanel(bool isDestory = false) {
        Hide(SimpleName(engine::NameOf<T>()), isDestory);
    }
    // Gives the panel without showing it. The callback never comes for a panel that was never shown.
    template <class T>
    void GetPanel(CallBackOf<T> callBack) {
        Get(SimpleName(engine::NameOf<T>()), Typed<T>(callBack));
    }
    engine::Entity* GetLayerFather(E_UILayer layer) const;
    engine::Canvas* UiCanvas() const { return uiCanvas.Get(); }
    // Hides whatever is shown: the player leaves the cat game.
    void HideAll();
    void DropAll();  // destroys all panels
    static void AddCustomEventListener(engine::Component& control, E_TouchKind kind,
                                       const engine::Delegate<void()>& callBack);

private:
    using CallBack = std::function<void(BasePanel&)>;
    struct PanelInfo {
        engine::Ref<BasePanel> panel;  // none while its template is loading
        std::vector<CallBack> callBack;
        bool isHide = false;
        E_UILayer layer = E_UILayer::Middle;
        int asked = 0;  // the later it was asked for first, the further in front it lies
    };
    template <class T>
    static CallBack Typed(const engine::Delegate<void(T&)>& callBack) {
        if (!callBack) return {};
        return [callBack](BasePanel& panel) { callBack(dynamic_cast<T&>(panel)); };
    }
    static std::string SimpleName(std::string_view name) { return std::string(name.substr(name.rfind(':') + 1)); }
    void Show(const std::string& name, E_UILayer layer, const CallBack& callBack);
    void Hide(const std::string& name, bool isDestory);
    void Get(const std::string& name, const CallBack& callBack);
    void Arrive(const std::string& name, const engine::Ref<engine::Template>& made);

    engine::Ref<engine::Camera> uiCamera;
    engine::Ref<engine::Canvas> uiCanvas;
    std::array<engine::Ref<engine::Entity>, 4> layers_;
    std::map<std::string, PanelInfo> panelDic;
    int asked_ = 0;
};

}  // namespace game::tabbyfray
