#pragma once
#include "game/assets/addressables/AddressablesLabel.h"
#include "game/assets/labels/LabelOperationInfo.h"

namespace game {

class DynamicMoodchangeSoundSO;
enum class UserAvatarSet : int;

// Avatars, flags and their like by id. All of a label are loaded when the first is asked for. While that fails, one
// asset stands in for all, the one with the address "_Fallback" and the label's name; whoever asks later tries again.
//
//     flag->sprite = co_await AddressableAssetsDatabase::GetCountryFlag("VN");
class AddressableAssetsDatabase {
public:
    using SpriteTask = engine::Task<engine::Ref<engine::Sprite>>;           // null for an id that is not known
    using SoundTask = engine::Task<engine::Ref<DynamicMoodchangeSoundSO>>;  // fails for one

    static SpriteTask GetSpriteWithID(AddressablesLabel label, std::string ID);
    static SpriteTask GetCountryFlag(std::string countryID) {
        return GetSpriteWithID(AddressablesLabel::CountryFlags, std::move(countryID));
    }
    static SpriteTask GetDiscoveryGenreBanner(std::string bannerID) {
        return GetSpriteWithID(AddressablesLabel::DiscoveryGenreBanners, std::move(bannerID));
    }
    static SpriteTask GetLanguageFlag(std::string languageIconID) {
        return GetSpriteWithID(AddressablesLabel::LanguageFlags, std::move(languageIconID));
    }
    static SpriteTask GetThemeIcon(std::string themeID) {
        return GetSpriteWithID(AddressablesLabel::ThemeIcons, std::move(themeID));
    }

    static SoundTask GetMoodchangeConfigWithID(AddressablesLabel label, std::string ID);
    static SoundTask GetMoodchangeSoundConfig(std::string soundID) {
        return GetMoodchangeConfigWithID(AddressablesLabel::MoodchangeSound, std::move(soundID));
    }

    // --- avatars: "avatar_3" from any active set, or with the prefix of its own, "mossbell_avatar_3"
    static SpriteTask GetAvatar(std::string avatarID);
    static std::vector<UserAvatarSet> GetActiveAvatarSets();
    static SpriteTask TryGetAvatarFromSet(AddressablesLabel targetLabel, std::string avatarID);  // never the fallback

    // --- whole labels; T is engine::Sprite or DynamicMoodchangeSoundSO
    template <class T>
    static engine::Task<> LoadAssetsByLabel(AddressablesLabel label);
    template <class T>
    static LabelOperationInfo<T>* GetLabelOperationInfo(AddressablesLabel label) {  // null when it has no Ts
        return dynamic_cast<LabelOperationInfo<T>*>(OperationOf(label));
    }
    static int GetItemCount(AddressablesLabel label);  // counts only what has been loaded so far
    static engine::Task<int> GetItemCountAsync(AddressablesLabel label);

    static void Dispose();

private:
    static ILabelOperationInfo* OperationOf(AddressablesLabel label);
};

}  // namespace game
