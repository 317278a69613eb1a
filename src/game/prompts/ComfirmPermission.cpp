#include "game/app/SceneManager.h"
#include "game/app/boot/PhoneBridges.h"
#include "game/app/stack/SSSceneManager.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/views/MessageBoxDataModel.h"

namespace game {

// Explains why the game needs permission to store files, and asks for it. Its data is a NoParamCallback, which runs
// once: when permission is given, or when the player goes on without.
class ComfirmPermission : public SSController {
public:
    void OnSet(const engine::Any& data) override { onCompletedRequest_ = data.Or(NoParamCallback()); }
    void OnKeyBack() override {
        if (!SSSceneManager::Instance()->M_IsBusy() && !SceneManager::GetIsLoadingShield()) showPopupContinue();
    }
    void ComfirmGoToRequestPermission() {
        UniAndroidPermission::Instance().HasPermissionUserRequest() ? ActiveAction() : Request();
    }
    DESCRIBED(ComfirmPermission, ComfirmGoToRequestPermission)

private:
    void ActiveAction() {
        OnClose();
        if (const NoParamCallback action = std::exchange(onCompletedRequest_, nullptr)) action();
    }
    void Request() {
        UniAndroidPermission::Instance().RequestPremission({AndroidPermission::WRITE_EXTERNAL_STORAGE},
                                                           {this, &ComfirmPermission::CompletedRequest});
    }
    void CompletedRequest(const std::string& result) {
        using enum ResultCodePermission;
        const auto code = engine::KeyFromText<ResultCodePermission>(result);
        if (code == USER_RESPONSE_NO) return showPopupContinue();
        if (code != NEVER_ASK_ACTIVATED && code != OTHER) return ActiveAction();
        if (SSSceneManager::Instance()->IsSceneActive("GotoPermissionSetting")) return;
        SceneManager::OpenPopup(Scenes::GotoPermissionSetting,
                                NoParamCallback(this, &ComfirmPermission::showPopupContinue));
    }
    void showPopupContinue() {
        using LocalizationData::Get;
        const NoParamCallback goOn(*this, [this] {
            UniAndroidPermission::Instance().isCheckedPermission = true;
            ActiveAction();
        });
        MessageBoxDataModel question(Get("655"), Get("264"), {this, &ComfirmPermission::Request}, Get("265"), goOn, "");
        question.keyBack = [goOn] {
            SceneManager::CloseScene();
            if (goOn) goOn();
        };
        SceneManager::OpenPopup(Scenes::MessageBoxPopup, question);
    }

    NoParamCallback onCompletedRequest_;
};

}  // namespace game
