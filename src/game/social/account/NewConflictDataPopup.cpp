#include "game/social/account/NewConflictDataPopup.h"

#include "engine/base/text/Format.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/records/AccountSaves.h"
#include "game/social/account/ConflictSide.h"
#include "game/social/account/SignIn.h"

namespace game {

using enum MessageBusType;

void FillConflictSide(const NewConflictDataPopup::Side& side, PlayerDataModel& profile, LatePicture& picture) {
    const AccountSaves saves = AccountSaves::Of(profile);
    SayName(side.userName, ShownName(profile));
    Say(side.level, LevelText(saves.JourneyLevel()));
    for (const auto& [label, count] : {std::pair(side.songs, profile.PlayerSongCount()),
                                       {side.star, profile.GetTotalStar()},
                                       {side.crown, profile.GetTotalCrown()},
                                       {side.coin, saves.Coins()},
                                       {side.ruby, profile.ruby}})
        Say(label, engine::FormatNumber(count, "N0"));
    if (profile.avatarId.empty()) picture.ShowAccount(side.avatar, profile.facebook_id);
    else picture.ShowAvatar(side.avatar, profile.avatarId);
}

void NewConflictDataPopup::OnSet(const engine::Any& given) {
    const auto* conflict = given.Find<ConflictDataHandle>();
    dataServer.reset();
    if (!conflict || !conflict->data) return OnClose();
    dataServer = *conflict;
    ShowConfirmation(false);
    FillConflictSide(server, *conflict->data, serverPicture_);
    FillConflictSide(local, TheProfile(), localPicture_);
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
