#include "game/app/stack/SSController.h"
#include "game/config/app/GameInfo.h"
#include "game/kit/Singleton.h"
#include "platform/intents/Intent.h"

namespace game {

// Leads to the game's page in the phone's settings, for when the phone no longer asks. Its data runs when it is left.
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
