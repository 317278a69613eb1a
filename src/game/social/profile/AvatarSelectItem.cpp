/*
 * Draws one avatar cell from its id, lock and selection, and passes clicks on to the listeners of
 * OnClick.
 */
#include "game/social/profile/AvatarSelectItem.h"

#include "engine/files/Preferences.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/ui/helpers/ObjectExtensions.h"

namespace game {

void AvatarSelectItem::RefreshUI(bool isSelected) {
    // The picture is requested only when the id has changed, so selecting a cell does not load it
    // again.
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

}  // namespace game
