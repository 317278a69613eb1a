#pragma once
#include "engine/scene/Component.h"
#include "game/safemode/kit/menu/SafeModeSettingManager.h"

namespace engine {
class Label;
class Slider;
}  // namespace engine

namespace game::safemode {

// A slider that holds one of the settings.
class SafeModeSettingItem final : public engine::Component {
public:
    SettingName settingName = SettingName::MusicVolume;
    engine::Ref<engine::Slider> slider;
    engine::Ref<engine::Label> valueText;  // in percent
    DESCRIBED(SafeModeSettingItem, settingName, slider, valueText)

private:
    void OnCreated() override;
    void OnChanged(float value);
    void ShowValue();
};

}  // namespace game::safemode
