#pragma once
#include "engine/scene/Component.h"
#include "engine/time/Task.h"
#include "game/kit/container/Injected.h"
#include "game/ui/views/SVTypes.h"

namespace engine {
class Canvas;
}

namespace game {

class SVManager;
class SVView;

// What became of a request to show a popup.
enum class PopupAnswer : std::uint8_t {
    Opened,
    OverTheOther,  // as an overlay, as another popup is open
    Queued,        // it comes when those before it are closed
    Refused        // popups are blocked, it is there already, or there is no such view
};

// Shows the views of the view framework: screens, overlays, and popups one after the other. A popup that may wait does
// so in the queue of the scene in which it was asked for; the highest priority comes first.
//
//     SV_Root::Instance().LoadPopup(PopupID::LevelUpPopup, level);
//
// Views are templates with their names for addresses: all in resources/templates/views, and those of catalogues.
class SV_Root : public engine::Component, public Injected<SV_Root> {
public:
    static SV_Root& Instance();
    static SV_Root* Known();  // null before anybody has needed it
    static bool HasView(std::string_view viewName);

    std::vector<engine::Ref<SVManager>> sv_ctrl;  // one for each layer
    engine::Ref<engine::Canvas> canvas;
    engine::Event<const std::string&> OnPopupLoaded, OnSceneLoaded;

    void Construct(Container* resolver) { resolver_ = resolver; }

    // --- opening
    engine::Task<PopupAnswer> LoadPopup(PopupID popupID, engine::Any data = {}, bool queueable = true,
                                        int priority = 0);
    engine::Task<PopupAnswer> LoadPopup(std::string popupName, engine::Any data = {}, bool queueable = false);
    // Whether or not popups are blocked.
    engine::Task<PopupAnswer> LoadPopupClean(std::string popupName, engine::Any data, bool queueable, int priority);
    engine::Task<bool> LoadScreen(std::string screenName, engine::Any data = {});
    engine::Task<bool> LoadOverlay(std::string screenName, engine::Any data = {});
    void EnqueuePopupFlow(std::vector<PopupRequest> requests);
    void TryShowNextPopup();

    // --- closing
    void Close();  // the top popup
    void OnKeyBack();
    void CloseAllPopup() { CloseAllView(TypeView::POPUP); }  // those that wait still come
    void CloseAllView(TypeView type);

    // --- asking
    bool HavePopup() { return HasHistory(TypeView::POPUP); }
    bool HaveScreen() { return HasHistory(TypeView::SCREEN); }
    bool HaveOverlay() { return HasHistory(TypeView::OVERLAY) || currentOverlayView; }
    bool HavePopupOrScreen() const { return currentPopupView || currentScreenView; }
    std::string CurrentPopup();
    std::string CurrentScreen();
    bool IsPopupBusy() const { return isPopupLoading_ || top; }
    bool LoadingPopup() const { return isPopupLoading_; }
    SVManager* ManagerOf(TypeView type) const;

    // --- until the next scene only the most important popups come
    void OnBlockPopup() { isBlockingPopup_ = true; }
    bool IsBlockingPopup() const { return isBlockingPopup_; }
    bool IsPopupBlocked(PopupID id) const { return isBlockingPopup_ && !IsIgnoreBlockPopup(id); }
    static bool IsIgnoreBlockPopup(PopupID id);

    // --- told by views
    void NotifyPopupClosed(const SVView& closedView);
    void Follow(TypeView type, SVView* shown);  // the layer shows this one now, or none
    void ForgetView(const SVView& view);        // it ends

    engine::Ref<SVView> top;  // the popup that is shown
    engine::Ref<SVView> currentPopupView, currentScreenView, currentOverlayView;

    DESCRIBED(SV_Root, sv_ctrl, canvas)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnSceneUnloaded(const std::string& name);

    bool HasHistory(TypeView type) const;
    static bool IsPopupRequestDuplicated(const SVManager& manager, const std::string& name, const SV_Root& root);
    bool IsViewRequestDuplicated(TypeView type, const std::string& name) const;
    engine::Task<engine::Ref<SVView>> GetView(std::string name, engine::Ref<SVManager> manager);
    engine::Task<bool> LoadLayer(TypeView type, std::string name, engine::Any data);
    void Open(SVView& view, const std::string& name, const engine::Any& data);

    Container* resolver_ = nullptr;
    bool isBlockingPopup_ = false, isPopupLoading_ = false;
    std::string currentLoadingPopup_, loadingView_;
    int popupLoadToken_ = 0;
};

}  // namespace game
