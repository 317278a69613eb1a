// A walk through screens, popups and views that say in the journal what each is told: see the scene samples/tour, and
// tests/play/stack.play. OpenCommands.h opens them over any screen, too.
#include "engine/host/Journal.h"
#include "game/app/SceneManager.h"
#include "game/app/stack/SSSceneManager.h"
#include "game/devtools/console/OpenCommands.h"
#include "game/ui/views/MessageBoxDataModel.h"
#include "game/ui/views/SVView.h"
#include "game/ui/views/SV_Root.h"

namespace game::samples {
namespace {

void Note(const engine::Component& who, const std::string& what) {
    engine::TheJournal().Note("stack", who.Owner().name + " " + what);
}

}  // namespace

class StackTour : public SSController {
public:
    void Screen(const std::string& name) { SSSceneManager::Instance()->Screen(name, Owner().name); }
    void AddScreen(const std::string& name) { SSSceneManager::Instance()->AddScreen(name, Owner().name); }
    void PopUp(const std::string& name) { SSSceneManager::Instance()->PopUp(name, Owner().name); }
    void Ask() {  // a question, and a note that waits for it
        MessageBoxDataModel question("The moon is up, and so are you.", "Good night", {}, "One more song", {},
                                     "Still awake?");
        SceneManager::OpenPopup(Scenes::MessageBoxPopupNew, question);
        Open::View("tour-note");
    }
    void Wait() { SceneManager::SetLoadingVisible(true, 1.5f); }
    void OnSet(const engine::Any& data) override { Note(*this, "OnSet from " + data.Or<std::string>("nobody")); }
    void OnShow() override { Note(*this, "OnShow"); }
    void OnHide() override { Note(*this, "OnHide"); }
    void OnEnableFS() override { Note(*this, "OnEnableFS"); }
    void OnFocus(bool isFocus) override { Note(*this, isFocus ? "OnFocus(true)" : "OnFocus(false)"); }
    void OnKeyBack() override {
        const bool isAdded = !SceneManager::HasPopup() && SSSceneManager::Instance()->NextToClose();
        if (isAdded) OnClose();
        else SSController::OnKeyBack();
    }
    DESCRIBED(StackTour, Screen, AddScreen, PopUp, Ask, Wait)
};

class TourView : public SVView {
public:
    void OnSet(const engine::Any& /*data*/) override { Note(*this, "OnSet"); }
    void Init() override { Note(*this, "Init"); }
    void OnEnableFS() override { Note(*this, "OnEnableFS"); }
    engine::Routine OnBeforeShow() override {
        Note(*this, "OnBeforeShow");
        return SVView::OnBeforeShow();
    }
    void OnAfterShow() override {
        Note(*this, "OnAfterShow");
        SVView::OnAfterShow();
    }
    void OnBeforeHide() override {
        Note(*this, "OnBeforeHide");
        SVView::OnBeforeHide();
    }
    void OnAfterHide() override { Note(*this, "OnAfterHide"); }
    void OnKeyBack() override { OnClose(); }
    DESCRIBED(TourView)
};

}  // namespace game::samples
