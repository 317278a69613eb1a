#include "game/assets/labels/AvatarPrefix.h"

#include "game/config/features/ScreenFeatures.h"

namespace game {
namespace {

struct AvatarPrefixAttribute {
    UserAvatarSet set;
    std::string_view Prefix;
};
constexpr std::array<AvatarPrefixAttribute, 0> kDeclared;  // no set has one so far

}  // namespace

std::string_view AvatarPrefix::GetPrefix(UserAvatarSet set) {
    const auto found = std::ranges::find(kDeclared, set, &AvatarPrefixAttribute::set);
    return found == kDeclared.end() ? "" : found->Prefix;
}

bool AvatarPrefix::TryParse(std::string_view avatarID, UserAvatarSet& set, std::string& cleanID) {
    const auto found =
        std::ranges::find_if(kDeclared, [&](const auto& one) { return avatarID.starts_with(one.Prefix); });
    const bool hasPrefix = found != kDeclared.end();
    set = hasPrefix ? found->set : UserAvatarSet::Default;
    cleanID = avatarID.substr(hasPrefix ? found->Prefix.size() : 0);
    return hasPrefix;
}

}  // namespace game
