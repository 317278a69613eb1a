#include "game/social/account/NewConflictDataPopup.h"

#include <nlohmann/json.hpp>

#include "engine/base/text/Format.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/GlobalService.h"
#include "game/result/ResultSceneController.h"
#include "game/social/account/ConflictSide.h"
#include "game/social/account/SignIn.h"

namespace game {

using enum MessageBusType;

void FillConflictSide(const NewConflictDataPopup::Side& side, PlayerDataModel& profile, int level) {
    SayName(side.userName, profile.username.empty() ? profile.facebook_name : profile.username);
    Say(side.level, LevelText(level));
    Say(side.crown, engine::FormatNumber(profile.GetTotalCrown(), "N0"));
    Say(side.coin, engine::FormatNumber(profile.coin, "N0"));
    Say(side.ruby, engine::FormatNumber(profile.ruby, "N0"));
}

void NewConflictDataPopup::OnSet(const engine::Any& given) {
    const auto* conflict = given.Find<ConflictDataHandle>();
    dataServer.reset();
    if (!conflict || !conflict->data) return OnClose();
    dataServer = *conflict;
    ShowConfirmation(false);
    FillConflictSide(server, *conflict->data, conflict->data->level);
    FillConflictSide(local, TheProfile(), ShownLevel());
    serverPicture_.ShowAccount(server.avatar, conflict->data->facebook_id);
    localPicture_.ShowAvatar(local.avatar, TheProfile().avatarId);
    MessageBus::Announce({UserProfileClose, {}});
}

void NewConflictDataPopup::ShowConfirmation(bool isShown) const {
    choice->SetActive(!isShown);
    confirmNo->SetActive(isShown);
}

void NewConflictDataPopup::Choose(bool isServer) {
    const auto conflict = std::exchange(dataServer, std::nullopt);
    if (!conflict) return;
    if (conflict->callbackResult) conflict->callbackResult(isServer);
    AnalyticsHelper::LogDataSyncPopupShow(isServer);
    OnClose();
}

void NewConflictDataPopup::OnKeyBack() {
    if (confirmNo->Active()) OnReturnConflictData();
    else OnClose();
}

void NewConflictDataPopup::OnClose() {
    if (std::exchange(dataServer, std::nullopt)) SignIn::Fail();
    SVView::OnClose();
    MessageBus::Announce({OnConflictDataPopupClosed, {}});
}

}  // namespace game
