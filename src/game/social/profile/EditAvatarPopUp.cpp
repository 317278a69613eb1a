/*
 * Fills a grid with one cell per avatar id and lets the player pick, unlock or save one. Opening
 * the popup starts BuildAvatarList, which waits for the size of each active set, turns the sizes
 * into ids and makes the cells. Clicks reach SelectAvatar, which shows either the save or the
 * unlock button; saving goes through Submit, unlocking through a video and the UnlockAvatar
 * message.
 */
#include "game/social/profile/EditAvatarPopUp.h"

#include "game/ads/AdHelper.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/assets/labels/AddressableAssetsDatabase.h"
#include "game/config/app/GameInfo.h"
#include "game/kit/Singleton.h"
#include "game/player/PlayerDataService.h"
#include "game/social/SocialHelpers.h"
#include "game/social/profile/AvatarSelectItem.h"
#include "game/social/profile/UserProfileServices.h"
#include "game/ui/LocalizationData.h"

namespace game {

std::vector<std::string> EditAvatarPopUp::GenerateAvatarIds(const std::vector<AvatarSetInfo>& sets) {
    std::vector<std::string> ids;
    int running = 0;
    for (const auto& [prefix, count] : sets) {
        // Sets {"", 2}, {"x_", 2} and {"", 1} give avatar_1, avatar_2, x_avatar_1, x_avatar_2 and
        // avatar_3.
        for (int n = 1; n <= count; ++n)
            ids.push_back(prefix + "avatar_" + std::to_string(prefix.empty() ? ++running : n));
    }
    return ids;
}

void EditAvatarPopUp::OnSet(const engine::Any&) {
    ShowError("");
    messages_.Clear();
    messages_.Add(MessageBusType::UnlockAvatar, {this, &EditAvatarPopUp::OnAvatarUnlocked});
    // A build that is still waiting is left to finish, instead of starting a second one on the
    // same grid.
    if (!building_ || building_.Done()) building_ = BuildAvatarList();
}

engine::Task<> EditAvatarPopUp::BuildAvatarList() {
    std::vector<AvatarSetInfo> sets;
    for (const UserAvatarSet set : AddressableAssetsDatabase::GetActiveAvatarSets()) {
        const int count = co_await AddressableAssetsDatabase::GetItemCountAsync(static_cast<AddressablesLabel>(set));
        sets.push_back({Singleton::GameInfo().AvatarSetTable().Or(set, {}).Prefix, count});
    }
    for (engine::Entity* cell : _grid->Children()) engine::Destroy(*cell);
    _avatarSelectItems.clear();
    for (const std::string& id : GenerateAvatarIds(sets)) {
        AvatarSelectItem& item = *engine::Copy(*_avatarSelectItemPrefab, _grid.Get()).Get<AvatarSelectItem>();
        item.Owner().name = item.AvatarId = id;
        // The number of cells made so far is the position of this one, so the first
        // FreeAvatarCount are free. The avatar in use is not locked at any position.
        item.IsLocked = std::ssize(_avatarSelectItems) >= UserProfileServices::FreeAvatarCount &&
                        !TheProfile().unlockedAvatars.Has(id) && id != TheProfile().avatarId;
        item.OnClick += {this, &EditAvatarPopUp::SelectAvatar};
        item.RefreshUI(false);
        _avatarSelectItems.emplace_back(item);
        // The first cell is selected as a fallback until the avatar in use turns up.
        if (_avatarSelectItems.size() == 1 || id == TheProfile().avatarId) SelectAvatar(item);
    }
    if (!_avatarSelectItems.empty()) co_return;
    btnSave->SetActive(false);  // the chosen set has to be fetched first
    ShowError(LocalizationData::Get("405"));
}

void EditAvatarPopUp::SelectAvatar(AvatarSelectItem& item) {
    if (_selectedItem) _selectedItem->RefreshUI(false);
    _selectedItem = item;
    item.RefreshUI(true);
    btnUnlock->SetActive(item.IsLocked);
    btnSave->SetActive(!item.IsLocked);
}

void EditAvatarPopUp::OnSaveClicked() {
    if (!_selectedItem || _selectedItem->IsLocked) return;
    if (_selectedItem->AvatarId == TheProfile().avatarId) OnClose();
    else Submit("", _selectedItem->AvatarId);
}

void EditAvatarPopUp::OnUnlockClick() {
    // Remembers the cell, since the player may select another before the UnlockAvatar message
    // arrives.
    unlocking_ = _selectedItem;
    AdHelper::ShowRewardedVideoAds(TypeReward::avatar_unlock, "EditAvatarPopUp", "edit_avatar_popup");
}

void EditAvatarPopUp::OnAvatarUnlocked(const Message&) {
    // Emptying unlocking_ lets one request unlock one cell; a message without a pending request
    // does nothing.
    const auto item = std::exchange(unlocking_, nullptr);
    if (!item) return;
    item->IsLocked = false;
    // IsLocked has to be cleared before this, as SelectAvatar chooses the button by it.
    SelectAvatar(*item);
    AnalyticsHelper::LogNormalAnalytic("avatar_shop_unlock", "avatar_name", item->AvatarId);
    TheProfile().AddUnlockAvatar(item->AvatarId);
    PlayerDataService::Instance().ForceSave(true);
}

}  // namespace game
