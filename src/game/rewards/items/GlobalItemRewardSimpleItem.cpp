/*
 * Fills one row with the texts and icon of an item; the popup calls SetData first and SetIcon
 * again once a loaded icon arrives.
 */
#include "game/rewards/items/GlobalItemRewardSimpleItem.h"

#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/kit/logging/LogV2.h"

namespace game {
namespace {

void WarnOfMissing(const char* field) {
    LogV2::LogWarning(std::string("[GlobalItemRewardSimpleItem] Missing reference: ") + field);
}

}  // namespace

void GlobalItemRewardSimpleItem::SetData(const std::string& name, const std::string& description,
                                         const std::string& amountText, engine::Ref<engine::Sprite> icon) {
    // A part that is not set logs a warning and is skipped, so the others are still filled.
    _nameText ? _nameText->SetText(name) : WarnOfMissing("_nameText");
    _amountText ? _amountText->SetText(amountText) : WarnOfMissing("_amountText");
    _icon ? SetIcon(icon) : WarnOfMissing("_icon");
    _descriptionText ? _descriptionText->SetText(description) : WarnOfMissing("_descriptionText");
}

void GlobalItemRewardSimpleItem::SetIcon(engine::Ref<engine::Sprite> icon) const {
    // A null icon means the default one, which also covers a loader that comes back with nothing.
    if (_icon) _icon->sprite = icon ? icon : _defaultIcon;
}

}  // namespace game
