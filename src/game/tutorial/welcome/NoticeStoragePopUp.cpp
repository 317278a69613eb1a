#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/app/stack/SSController.h"

namespace game {

// A song does not fit on the phone.
class NoticeStoragePopUp : public SSController {
public:
    void OnEnableFS() override { AnalyticsHelper::LogNormalAnalytic("Popup_outofmemory_show"); }
    void OnKeyBack() override {
        if (!SceneManager::GetIsLoadingShield()) Back();
    }
    void OKTap() {
        Back();
        AnalyticsHelper::LogNormalAnalytic("Popup_outofmemory_OK");
    }
    DESCRIBED(NoticeStoragePopUp, OKTap)

private:
    // Only a play cannot go on without its song; and neither the splash nor an old result is a place to go back to.
    void Back() {
        OnClose();
        if (SceneManager::IsPlayScene()) SceneManager::OpenScene(Scenes::MergeSceneUI_3);
    }
};

}  // namespace game
