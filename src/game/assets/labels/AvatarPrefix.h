#pragma once
#include "engine/base/Prelude.h"

namespace game {

enum class UserAvatarSet : int;

// Prefixes that belong to a set of avatars in every build; those of this build alone stand in its GameInfo.
// Unused in the game.
struct AvatarPrefix {
    static std::string_view GetPrefix(UserAvatarSet set);  // empty when it has none
    // False for an id without such a prefix: that is of the default set, and clean as it is.
    static bool TryParse(std::string_view avatarID, UserAvatarSet& set, std::string& cleanID);
};

}  // namespace game
