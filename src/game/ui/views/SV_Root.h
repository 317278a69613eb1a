#pragma once
#include "engine/scene/Component.h"
#include "game/kit/container/Injected.h"
#include "game/ui/views/SVTypes.h"

namespace engine {
class Canvas;
}

namespace game {

class SVManager;
class SVView;

// Shows the views of the view framework: screens, overlays, and popups one after the other. A popup that may wait does
// so in the queue of the scene in which it was asked for; the highest priority comes first.
//
//     SV_Root::Instance().LoadPopup(PopupID::LevelUpPopup, level);
//
// Views are templates with their names for addresses: all in resources/templates/views, and those of catalogues.
class SV_Root : public engine::Component, public Injected<SV_Root> {
public:
    static constexpr double TIME_INTERVAL_LIMIT = 15;  // seconds between two clean-ups of memory

    static SV_Root& Instance();  // that of the scene ScenesManager; without it one is made
    static SV_Root* Known();     // null while there is none

    std::vector<engine::Ref<SVManager>> sv_ctrl;  // one for each layer
    engine::Ref<engine::Canvas> canvas;
    engine::Event<const std::string&> OnPopupLoaded, OnSceneLoaded;

    void Construct(Container* resolver) { resolver_ = resolver; }

    // --- popups. The answer comes when it is there, or when it is certain that it will not come.
    engine::Task<PopupAnswer> LoadPopup(PopupID popupID, engine::Any data = {}, bool queueable = true,
                                        int priority = 0);
    engine::Task<PopupAnswer> LoadPopup(std::string popupName, engine::Any data = {}, bool queueable = false);
    // These open also what is blocked, and do not wait for its turn.
    engine::Task<PopupAnswer> LoadPopupAsync(PopupID popupID, engine::Any data = {}, bool queueable = true,
                                             int priority = 0);
    engine::Task<PopupAnswer> LoadPopupClean(std::string popupName, engine::Any data, bool queueable, int priority);
    void OnLoadPopupComplete(SVView* view, const std::string& popupName, const engine::Any& data);  // made elsewhere
    void EnqueuePopupFlow(std::vector<PopupRequest> requests);
    void TryShowNextPopup();

    // --- screens and overlays. They answer whether it has come.
    engine::Task<bool> LoadScreen(PopupID screenID, engine::Any data = {});
    engine::Task<bool> LoadScreen(std::string screenName, engine::Any data = {});
    engine::Task<bool> LoadOverlay(PopupID screenID, engine::Any data = {});
    engine::Task<bool> LoadOverlay(std::string screenName, engine::Any data = {});
    // Finds or makes it. Nobody is told while it is being made for somebody else.
    engine::Task<> GetView(std::string viewName, TypeView type, engine::Delegate<void(SVView&)> getComplete,
                           engine::Delegate<void(const std::string&)> getError = {});

    // --- closing
    void Close();  // the top popup
    void OnKeyBack();
    void CloseAllPopup() { CloseAllView(TypeView::POPUP); }  // those that wait still have their turn
    void CloseAllView(TypeView type);
    void DropLoadingPopup();  // the one that is being made does not come

    // --- asking
    bool HavePopup() const { return HasHistory(TypeView::POPUP); }
    bool HaveScreen() const { return HasHistory(TypeView::SCREEN); }
    bool HaveOverlay() const { return HasHistory(TypeView::OVERLAY) || currentOverlayView; }
    bool HavePopupOrScreen() const { return currentPopupView || currentScreenView; }
    std::string CurrentPopup() const;
    std::string CurrentScreen() const;
    bool IsPopupBusy() const { return LoadingPopup() || top; }
    bool LoadingPopup() const { return !currentLoadingPopup_.empty(); }
    SVManager* ManagerOf(TypeView type) const;

    // --- until the tour is over, or home is left, only the most important popups come
    void OnBlockPopup() { isBlockingPopup_ = true; }
    bool IsBlockingPopup() const { return isBlockingPopup_; }
    bool IsPopupBlocked(PopupID id) const { return isBlockingPopup_ && !IsIgnoreBlockPopup(id); }
    static bool IsIgnoreBlockPopup(PopupID id);

    // --- told by views
    void NotifyPopupClosed(const SVView& closedView);
    void Follow(TypeView type, SVView* shown);  // the layer shows this one now, or none
    void ForgetView(const SVView& view);        // it ends
    void UpdateCanvasScaler(engine::Vec2 referenceResolution) const;

    engine::Ref<SVView> top;  // the popup that is shown
    engine::Ref<SVView> currentPopupView, currentScreenView, currentOverlayView;

    DESCRIBED(SV_Root, sv_ctrl, canvas)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFrame() override;
    void OnSceneUnloaded(const std::string& name);
    void OnLowMemory();

    bool HasToWait() const;
    bool IsBelowOverlay() const;  // a popup that opens now has to lie over the overlay
    bool IsPopupRequestDuplicated(const std::string& name) const;
    engine::Task<PopupAnswer> RequestPopup(SVHistory request, bool queueable);
    engine::Task<> ShowPopup(SVHistory request, bool isForSong);
    std::vector<SVHistory>& Queue() const;  // of the current scene

    bool HasHistory(TypeView type) const;
    bool IsViewRequestDuplicated(TypeView type, const std::string& name);
    engine::Ref<SVView>& CurrentOf(TypeView type);
    engine::Task<bool> LoadLayer(TypeView type, std::string name, engine::Any data);
    engine::Task<engine::Ref<SVView>> FindOrLoad(std::string name, engine::Ref<SVManager> manager,
                                                 std::function<bool()> isStillWanted);
    SVView* Instantiate(const engine::Entity& source, const std::string& name, SVManager& manager) const;
    void Open(SVView& view, TypeView type, const std::string& name, const engine::Any& data);

    Container* resolver_ = nullptr;
    bool isBlockingPopup_ = false;
    std::string currentLoadingPopup_, loadingView_;
    int popupLoadToken_ = 0;
    double timeInterval_ = 0;  // of the last clean-up
};

}  // namespace game
