#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Button;
class CanvasGroup;
}  // namespace engine

namespace game::quillarc {

// Effects, music and vibration: each on or off.
class SettingUI final : public engine::Component {
public:
    static constexpr const char *SFX_KEY = "Setting_SFX", *MUSIC_KEY = "Setting_Music",
                                *VIBRATE_KEY = "Setting_Vibrate";
    engine::Ref<engine::Entity> _content;
    engine::Ref<engine::Button> sfxButton, musicButton, vibrateButton;
    engine::Ref<engine::Entity> sfxTickIcon, musicTickIcon, vibrateTickIcon;
    engine::Ref<engine::CanvasGroup> behind;  // the menu; while settings are open it takes no touches and no back key

    void Hide();
    DESCRIBED(SettingUI, _content, sfxButton, musicButton, vibrateButton, sfxTickIcon, musicTickIcon, vibrateTickIcon,
              behind, Hide)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnDisabled() override;
    void ResetUI();
    void Show();
    void UpdateUI();
    void ApplySettings() const;
    void ApplySFX() const;
    void ApplyMusic() const;
    void ToggleSFX();
    void ToggleMusic();
    void ToggleVibrate();
    void Flip(bool& isOn, const char* key);

    bool sfxOn = true, musicOn = true, vibrateOn = true;
    engine::Ref<engine::CanvasGroup> _canvasGroup;
};

}  // namespace game::quillarc
