#include "game/app/SceneManager.h"
#include "game/app/stack/SSController.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/bus/MessageBusType.h"
#include "game/social/account/ConflictSide.h"

namespace game {

// The older question which profile to keep, a popup of the scene stack. Its data is a ConflictDataHandle.
// It shows only the backend's profile, and cannot be left without an answer.
class ConflictDataPopUp : public SSController {
public:
    NewConflictDataPopup::Side server;
    // Asks once more before the backend's profile is given up; it opens like a popup of its own.
    engine::Ref<engine::Entity> confirmNo;

    void OnSet(const engine::Any& given) override {
        const auto* conflict = given.Find<ConflictDataHandle>();
        isComplete = !conflict || !conflict->data;
        if (isComplete) return CloseSync();
        dataServer = *conflict;
        InitData();
    }
    void OnKeyBack() override { OnReturnConflictData(); }
    void OnYesBtnTap() { Choose(true); }
    void OnNoBtnTap() const { confirmNo->SetActive(!isComplete); }
    void OnReturnConflictData() const { confirmNo->SetActive(false); }
    void OnUsingLocaldata() { Choose(false); }
    DESCRIBED(ConflictDataPopUp, server, confirmNo, OnYesBtnTap, OnNoBtnTap, OnReturnConflictData, OnUsingLocaldata)

private:
    void InitData() {
        OnReturnConflictData();
        FillConflictSide(server, *dataServer.data, picture_);
        MessageBus::Announce({MessageBusType::UserProfileClose, {}});
    }

    void Choose(bool isServer) {
        if (std::exchange(isComplete, true)) return;
        if (const auto answer = std::exchange(dataServer, {}).callbackResult) answer(isServer);
        OnReturnConflictData();
        Start(CloseSoon());
    }

    engine::Routine CloseSoon() const {
        co_await engine::Seconds(0.5);
        CloseSync();
    }

    void CloseSync() const {
        OnReturnConflictData();
        SceneManager::ClosePopupWithName("ConflictDataPopUp");
        MessageBus::Announce({MessageBusType::OnConflictDataPopupClosed, {}});
    }

    ConflictDataHandle dataServer;
    bool isComplete = false;
    LatePicture picture_;
};

}  // namespace game
