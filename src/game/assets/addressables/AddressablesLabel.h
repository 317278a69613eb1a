#pragma once
#include "engine/base/types/Type.h"

namespace game {

// Assets that are loaded together. The numbers of avatars are those of their UserAvatarSet.
enum class AddressablesLabel : int {
    Avatars = 1,
    ThemeIcons = 2,
    CountryFlags = 3,
    DiscoveryGenreBanners = 4,
    AvatarsMossbell = 5,
    AvatarsHalvane = 6,
    LanguageFlags = 7,
    AvatarsTessaro = 8,
    MoodchangeSound = 9,
    AvatarsHalvaneChibi = 60,
};
DESCRIBED_ENUM(AddressablesLabel, Avatars, ThemeIcons, CountryFlags, DiscoveryGenreBanners, AvatarsMossbell,
               AvatarsHalvane, LanguageFlags, AvatarsTessaro, MoodchangeSound, AvatarsHalvaneChibi)

}  // namespace game
