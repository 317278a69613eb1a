/*
 * Ties a slider to one stored setting: creation loads the stored value, and a change is saved at
 * once and shown as a percentage without its fraction, so 0.5 reads 50.
 */
#include "game/safemode/kit/menu/SafeModeSettingItem.h"

#include "engine/ui/Label.h"
#include "engine/ui/widgets/Slider.h"

namespace game::safemode {

void SafeModeSettingItem::OnCreated() {
    slider->changed += {this, &SafeModeSettingItem::OnChanged};
    slider->Set(SafeModeSettingManager::GetSetting(settingName));
    ShowValue();
}
void SafeModeSettingItem::OnChanged(float value) {
    SafeModeSettingManager::SetSetting(settingName, value);
    ShowValue();
}
void SafeModeSettingItem::ShowValue() {
    if (valueText) valueText->SetNumber(static_cast<int>(slider->Value() * 100));
}

}  // namespace game::safemode
