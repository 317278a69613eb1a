// A walk through screens and popups that says in the journal what each is told. See the scene tour, and
// tests/play/stack.play.
#include "engine/host/Journal.h"
#include "engine/scene/World.h"
#include "game/app/SceneManager.h"
#include "game/app/stack/SSSceneManager.h"
#include "game/ui/views/MessageBoxDataModel.h"

namespace game::samples {

// Each hook writes one line under "stack", with the name of its own object first, so the journal
// shows in which order the scene stack told its scenes. Screen, AddScreen and PopUp pass that name
// on as data: when A opens B, B notes "B OnSet from A". They use the scene stack unasked, so one
// must exist.
class StackTour : public SSController {
public:
    void Screen(const std::string& name) { SSSceneManager::Instance()->Screen(name, Owner().name); }
    void AddScreen(const std::string& name) { SSSceneManager::Instance()->AddScreen(name, Owner().name); }
    void PopUp(const std::string& name) { SSSceneManager::Instance()->PopUp(name, Owner().name); }
    void Ask() {
        MessageBoxDataModel question("The moon is up, and so are you.", "Good night", {}, "One more song", {},
                                     "Still awake?");
        SceneManager::OpenPopup(Scenes::MessageBoxPopupNew, question);
    }
    void Wait() { SceneManager::SetLoadingVisible(true, 1.5f); }
    // Opened without a string for data, it says "nobody".
    void OnSet(const engine::Any& data) override { Note("OnSet from " + data.Or<std::string>("nobody")); }
    void OnShow() override { Note("OnShow"); }
    void OnHide() override { Note("OnHide"); }
    void OnEnableFS() override { Note("OnEnableFS"); }
    void OnFocus(bool isFocus) override { Note(isFocus ? "OnFocus" : "OnFocus lost"); }
    // Goes straight to the stack, not through SceneManager as the base class does.
    void OnKeyBack() override { SSSceneManager::Instance()->Close(); }
    void OnClose() override { SSSceneManager::Instance()->Close(); }
    DESCRIBED(StackTour, Screen, AddScreen, PopUp, Ask, Wait)

private:
    void Note(const std::string& what) const { engine::TheJournal().Note("stack", Owner().name + " " + what); }
};

}  // namespace game::samples
