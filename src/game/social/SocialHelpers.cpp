#include "game/social/SocialHelpers.h"

#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/scene/Assets.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/web/HostMap.h"
#include "game/assets/labels/AddressableAssetsDatabase.h"
#include "game/config/abtest/SongSuggestionOption.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/player/PlayerDataService.h"
#include "game/social/profile/AvatarFrameLevelLoader.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/images/ImageFactory.h"
#include "game/ui/popups/MessagePopup.h"
#include "game/ui/views/SV_Root.h"

namespace game {
namespace {

using SpriteRef = engine::Ref<engine::Sprite>;

engine::Task<SpriteRef> AccountPicture(std::string id, double pause, std::weak_ptr<int> asked, int turn) {
    if (pause > 0) co_await engine::Seconds(pause);
    const std::string host = engine::TheSettings().Text("social.pictures");
    if (const auto last = asked.lock(); !last || *last != turn || id.empty() || host.empty()) co_return nullptr;
    co_return co_await ImageFactory::Load(host + "/" + engine::EscapeUrl(id) + "/picture?type=normal");
}

}  // namespace

PlayerDataModel& TheProfile() { return PlayerDataService::Instance().GetPlayerData(); }
bool IsSignedIn() { return !TheProfile().facebook_id.empty() && !engine::ThePreferences().Bool(kSignInUnderWay); }
bool HasTypedName(const PlayerDataModel& player) {
    constexpr std::string_view kGiven = "User#";
    constexpr std::size_t kDigits = 10;
    const std::string_view name = player.username;
    const bool isGiven = name.starts_with(kGiven) && name.size() == kGiven.size() + kDigits &&
                         name.find_first_not_of("0123456789", kGiven.size()) == name.npos;
    return !name.empty() && !isGiven;
}
std::string ShownName(const PlayerDataModel& player) {
    return HasTypedName(player) || player.facebook_name.empty() ? player.username : player.facebook_name;
}
std::string ShownName() { return ShownName(TheProfile()); }
int ShownLevel() { return PlayerDataService::Instance().GetPlayerLevelAPI().value_or(TheProfile().LevelNew()); }
bool AreLevelsHidden() {
    return SongSuggestionOption::OfPlayer().isRemoveLevel() ||
           !Singleton::FeatureConfig().PlayerLevelConfig.IsEnabled();
}
std::string LevelText(int level) { return AreLevelsHidden() ? "" : "Lv. " + std::to_string(level); }

void Say(const engine::Ref<engine::Label>& label, std::string text) {
    if (label) label->text = std::move(text);
}

void SayName(const engine::Ref<engine::Label>& label, std::string name) {
    if (label) label->markup = false;
    Say(label, std::move(name));
}

void Tell(const std::string& title, const std::string& text) {
    MessagePopup::MessagePopupData notice;
    notice.type = MessagePopup::MessagePopupType::Ok;
    notice.title = title;
    notice.content = text;
    notice.showClose = false;
    SV_Root::Instance().LoadPopup(PopupID::MessagePopup, notice, false);
}

void TellOffline() { Tell(LocalizationData::Get("325"), LocalizationData::Get("849")); }

void LatePicture::Show(engine::Ref<engine::Image> image, engine::Task<SpriteRef> picture) {
    picture.Then([image, picture, asked = asked_, turn = ++*asked_] {
        const SpriteRef sprite = picture.Error() ? nullptr : picture.Result();
        if (!image || !sprite || *asked != turn) return;
        image->sprite = sprite;
        image->Owner().SetActive(true);
    });
}

void LatePicture::Hide(engine::Ref<engine::Image> image) {
    ++*asked_;
    if (image) image->Owner().SetActive(false);
}

void LatePicture::ShowAvatar(engine::Ref<engine::Image> image, const std::string& avatarId) {
    if (!image) return;
    const SpriteRef builtIn = ResourcesManager::GetAvatar(avatarId);
    image->sprite = builtIn ? builtIn : engine::TheAssets().Load<engine::Sprite>("pictures/avatars/nobody");
    if (builtIn || avatarId.empty()) ++*asked_;
    else Show(image, AddressableAssetsDatabase::GetAvatar(avatarId));
}

void LatePicture::ShowFlag(engine::Ref<engine::Image> image, const std::string& country) {
    Hide(image);
    if (image && !country.empty()) Show(image, AddressableAssetsDatabase::GetCountryFlag(engine::ToLower(country)));
}

void LatePicture::ShowAccount(engine::Ref<engine::Image> image, const std::string& accountId, double pause) {
    ShowAvatar(image, "");
    if (!image) return;
    const auto picture = AccountPicture(accountId, pause, asked_, *asked_);
    picture.Then([this, image, picture, asked = std::weak_ptr(asked_), turn = *asked_] {
        if (const auto last = asked.lock(); last && *last == turn) Show(image, picture);
    });
}

}  // namespace game
