#include "game/app/stack/SSController.h"
#include "game/config/app/GameInfo.h"
#include "game/kit/Singleton.h"
#include "platform/intents/Intent.h"

namespace game {

// Leads to the game's page in the phone's settings, where a permission can be given that the phone no longer asks for.
// Its data is called when the popup closes.
class GotoSettingApp : public SSController {
public:
    void OnSet(const engine::Any& data) override { onCompleted_ = data.Or(NoParamCallback()); }
    void OnKeyBack() override { ExitTap(); }
    void ExitTap() {
        OnClose();
        if (const NoParamCallback left = std::exchange(onCompleted_, nullptr)) left();
    }
    void GoAppSetting() {
        ExitTap();
        platform::StartActivity({"android.settings.APPLICATION_DETAILS_SETTINGS", "android.intent.category.DEFAULT",
                                 "package:" + Singleton::GameInfo().BundleId});
    }
    DESCRIBED(GotoSettingApp, ExitTap, GoAppSetting)

private:
    NoParamCallback onCompleted_;
};

}  // namespace game
