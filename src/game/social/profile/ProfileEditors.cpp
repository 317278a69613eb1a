/*
 * Holds the popups for name, avatar and language, and the components that show the chosen avatar
 * and language. Name and avatar share one path: the popup checks the input, Submit sends it, and
 * only an accepted change reaches the profile, the save and the message bus.
 * PlayerAddressableAvatar listens there and draws the new picture. The language needs no server: a
 * tap on a row sets it in LocalizationData, announces it and closes the popup.
 */
#include "game/social/profile/ProfileEditors.h"

#include <unicode/uchar.h>

#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/TextField.h"
#include "game/ads/AdHelper.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/assets/labels/AddressableAssetsDatabase.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/config/app/GameInfo.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/PlayerDataService.h"
#include "game/social/profile/UserProfileServices.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/helpers/ObjectExtensions.h"
#include "game/ui/widgets/Toast.h"

namespace game {

void PlayerAddressableAvatar::OnCreated() {
    for (const MessageBusType type : {MessageBusType::SetUserAvatar, MessageBusType::LogedIntoServer}) {
        // The message is only a signal; LoadAvatar takes the id from the profile.
        messages_.Add(type, {*this, [this](const Message&) { LoadAvatar(); }});
    }
}

void PlayerAddressableAvatar::LoadAvatar() { picture_.ShowAvatar(Owner().Get<engine::Image>(), TheProfile().avatarId); }

// --- name and avatar

void ProfileEditPopup::ShowError(const std::string& error) const { SayName(_errorText, error); }

engine::Task<> ProfileEditPopup::Submit(std::string name, std::string avatarId) {
    // A call made while another is under way ends here, before it can touch the loading screen or
    // the error text.
    if (std::exchange(_isProcessing, true)) co_return;
    ShowError("");
    SceneManager::SetLoadingVisible(true);
    const auto update = UserProfileServices::UpdateUser(name, avatarId);
    update.Then([] { SceneManager::SetLoadingVisible(false); });  // also when the popup is gone by then
    const std::optional<std::string> error = co_await update;
    // Has to happen on failure too, or the popup would refuse each later attempt.
    _isProcessing = false;
    if (error) {
        LogV2::Log("Error: " + *error);
        // A name that is taken is recognised by the words "duplicate key" in the server's error;
        // other errors are shown as they came.
        co_return ShowError(error->find("duplicate key") != error->npos ? LocalizationData::Get("social.nameTaken")
                                                                        : *error);
    }
    // The avatar id alone decides which change this was: when it is given, the name is not stored.
    if (avatarId.empty()) {
        TheProfile().SetUsername(name);
    } else {
        TheProfile().SetAvatarId(avatarId);
        AnalyticsHelper::LogNormalAnalytic("avatar_shop_save", "avatar_name", avatarId);
        ShowToast(LocalizationData::Get("social.avatarUpdated"));
    }
    PlayerDataService::Instance().ForceSave(true);
    // Announced last of the updates, so that listeners find the new value in the profile.
    MessageBus::Announce({avatarId.empty() ? MessageBusType::SetUsername : MessageBusType::SetUserAvatar, {}});
    OnClose();
}

bool EditUserProfilePopUp::IsValidUsername(std::string_view name) {
    // Converted because the limit counts UTF-16 units: 16 plain letters fit, but only eight emoji
    // of two units each.
    const std::u16string units = engine::ToUtf16(name);
    return units.size() <= kLongestName &&
           std::ranges::none_of(units, [](char16_t unit) { return u_isUWhiteSpace(unit); });
}

void EditUserProfilePopUp::OnSet(const engine::Any&) {
    _usernameTextInput->label->markup = false;
    _usernameTextInput->SetTextSilently(TheProfile().username);
    _usernameTextInput->Focus();
    ShowError("");
}

void EditUserProfilePopUp::OnSaveClicked() {
    const std::string name = _usernameTextInput->Text();
    // Tested separately, since IsValidUsername accepts an empty name.
    if (name.empty()) ShowError(LocalizationData::Get("social.nameEmpty"));
    else if (!IsValidUsername(name)) ShowError(LocalizationData::Get("social.nameInvalid"));
    else Submit(name, "");
}

void EditUserProfilePopUp::OnEditAvatarClicked() {
    AnalyticsHelper::LogNormalAnalytic("avatar_profile_click");
    // A name typed but not saved is not sent.
    OnClose();
    SceneManager::OpenPopup(Scenes::EditAvatarPopUp);
}

void AvatarSelectItem::RefreshUI(bool isSelected) {
    // shown_ holds the id of the last picture requested, so a change of lock or selection alone
    // loads nothing.
    if (std::exchange(shown_, AvatarId) != AvatarId) picture_.ShowAvatar(avatar, AvatarId);
    SetActiveIfNotNull(check, isSelected && !IsLocked);
    SetActiveIfNotNull(highlight, isSelected);
    SetActiveIfNotNull(lockedOverlay, IsLocked);
    engine::ThePreferences().SetText(AvatarId, IsLocked ? "RewardedAd" : "Free");
}

void AvatarSelectItem::Click() {
    AnalyticsHelper::LogNormalAnalytic("avatar_shop_click", "avatar_name", AvatarId);
    OnClick(*this);
}

std::vector<std::string> EditAvatarPopUp::GenerateAvatarIds(const std::vector<AvatarSetInfo>& sets) {
    std::vector<std::string> ids;
    int running = 0;
    for (const auto& [prefix, count] : sets) {
        // Two sets without a prefix, of 3 and 2, give avatar_1 to avatar_3 and then avatar_4 and
        // avatar_5; a prefixed set between them does not move the running number.
        for (int n = 1; n <= count; ++n)
            ids.push_back(prefix + "avatar_" + std::to_string(prefix.empty() ? ++running : n));
    }
    return ids;
}

void EditAvatarPopUp::OnSet(const engine::Any&) {
    ShowError("");
    // Without this, opening the popup again could leave two subscriptions for one message.
    messages_.Clear();
    messages_.Add(MessageBusType::UnlockAvatar, {this, &EditAvatarPopUp::OnAvatarUnlocked});
    if (!building_ || building_.Done()) building_ = BuildAvatarList();
}

engine::Task<> EditAvatarPopUp::BuildAvatarList() {
    std::vector<AvatarSetInfo> sets;
    for (const UserAvatarSet set : AddressableAssetsDatabase::GetActiveAvatarSets()) {
        const int count = co_await AddressableAssetsDatabase::GetItemCountAsync(static_cast<AddressablesLabel>(set));
        sets.push_back({Singleton::GameInfo().AvatarSetTable().Or(set, {}).Prefix, count});
    }
    // Nothing waits from here on, so the old cells are replaced in one go after the counts are
    // known.
    for (engine::Entity* cell : _grid->Children()) engine::Destroy(*cell);
    _avatarSelectItems.clear();
    for (const std::string& id : GenerateAvatarIds(sets)) {
        AvatarSelectItem& item = *engine::Copy(*_avatarSelectItemPrefab, _grid.Get()).Get<AvatarSelectItem>();
        item.Owner().name = item.AvatarId = id;
        // Locked are cells past the free positions, unless the profile lists them as unlocked or
        // uses them now. With FreeAvatarCount at 7, positions 0 to 6 are free.
        item.IsLocked = std::ssize(_avatarSelectItems) >= UserProfileServices::FreeAvatarCount &&
                        !TheProfile().unlockedAvatars.Has(id) && id != TheProfile().avatarId;
        item.OnClick += {this, &EditAvatarPopUp::SelectAvatar};
        // Reads the id and the lock, so both are set before it.
        item.RefreshUI(false);
        _avatarSelectItems.emplace_back(item);
        // May run twice in one build: for the first cell, then for the avatar in use.
        if (_avatarSelectItems.size() == 1 || id == TheProfile().avatarId) SelectAvatar(item);
    }
}

void EditAvatarPopUp::SelectAvatar(AvatarSelectItem& item) {
    // The old cell is unmarked before the new one is marked, so choosing the same cell again
    // leaves it marked.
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
    // The unlock belongs to this cell, even if the selection moves on before the message comes.
    unlocking_ = _selectedItem;
    AdHelper::ShowRewardedVideoAds(TypeReward::avatar_unlock, "EditAvatarPopUp", "edit_avatar_popup");
}

void EditAvatarPopUp::OnAvatarUnlocked(const Message&) {
    const auto item = std::exchange(unlocking_, nullptr);
    if (!item) return;
    item->IsLocked = false;
    // Selects the unlocked cell again, which redraws it without the lock and swaps the unlock
    // button for the save button.
    SelectAvatar(*item);
    AnalyticsHelper::LogNormalAnalytic("avatar_shop_unlock", "avatar_name", item->AvatarId);
    TheProfile().AddUnlockAvatar(item->AvatarId);
    PlayerDataService::Instance().ForceSave(true);
}

// --- language

void LanguageDisplay::OnEnabled() {
    LocalizationData::OnLocalize() += {this, &LanguageDisplay::UpdateLanguage};
    // A change of language while this was disabled was not heard, so the text is brought up to
    // date here.
    UpdateLanguage();
}

// Pairs with OnEnabled; otherwise each new enabling would add another listener.
void LanguageDisplay::OnDisabled() { LocalizationData::OnLocalize() -= {this, &LanguageDisplay::UpdateLanguage}; }

// Each language is named in its own words, so that one can find back from a foreign one.
void LanguageDisplay::UpdateLanguage() {
    const std::string shown = language.empty() ? LocalizationData::CurrentLanguage() : language;
    Say(txtLanguage, LocalizationData::Get("language." + shown, shown));
    // A language without an entry in supportedLanguages keeps the flag that was shown before.
    if (const std::string* icon = ConfigManager::Instance().GameConfigs().supportedLanguages.Find(shown)) {
        flag_.Show(imgLanguageFlag, AddressableAssetsDatabase::GetLanguageFlag(*icon));
    }
}

void ChooseLanguagePopUp::OnSet(const engine::Any&) {
    // Rows of an earlier opening go first, or the languages would be listed twice.
    for (engine::Entity* row : _container->Children()) engine::Destroy(*row);
    for (const std::string& language : LocalizationData::LanguagesWithTexts()) {
        engine::Entity& row = engine::Copy(*_rowTemplate, _container.Get());
        row.name = row.Get<LanguageDisplay>()->language = language;
        // The language was set only after the copy was made, so the row is refreshed by hand.
        row.Get<LanguageDisplay>()->UpdateLanguage();
        row.Find("Tick")->SetActive(language == LocalizationData::CurrentLanguage());
        // The language is captured by value, as the loop variable is gone by the time of a click.
        row.Get<engine::Button>()->clicked += {*this, [this, language] {
                                                   LocalizationData::SetLanguage(language);
                                                   // Sent after the language is set, so that listeners
                                                   // already read texts in the new one.
                                                   MessageBus::Announce({MessageBusType::LanguageChanged, {}});
                                                   OnClose();
                                               }};
    }
}

}  // namespace game
