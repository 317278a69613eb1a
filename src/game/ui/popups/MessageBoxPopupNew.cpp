#include "game/app/SceneManager.h"
#include "game/app/stack/SSSceneManager.h"
#include "game/ui/popups/MessageBoxPopup.h"

namespace game {

// The message box with a close button. The back key counts as its "no", unless the asker has another use for it.
class MessageBoxPopupNew : public MessageBoxPopup {
public:
    engine::Ref<engine::Entity> exitObj;

    void OnSet(const engine::Any& given) override {
        MessageBoxPopup::OnSet(given);
        asked_ = given.Or(MessageBoxDataModel());
        exitObj->SetActive(!asked_.keyBack);
    }
    void OnKeyBack() override {
        const SSSceneManager* stack = SSSceneManager::Instance();
        if (isClosing || (stack && stack->M_IsBusy()) || SceneManager::GetIsLoadingShield()) return;
        MessageBoxPopup::OnKeyBack();
        if (!asked_.keyBack && asked_.OnNoButtonComplete) asked_.OnNoButtonComplete();
    }
    DESCRIBED(MessageBoxPopupNew, exitObj, OnKeyBack)

private:
    MessageBoxDataModel asked_;
};

}  // namespace game
