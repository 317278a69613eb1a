#include "game/safemode/quillarc/widgets/SettingUI.h"

#include "engine/files/Preferences.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/widgets/Button.h"
#include "game/safemode/quillarc/sound/AudioManager.h"

namespace game::quillarc {
namespace {

constexpr float kSmall = 0.5f, kMusic = 0.7f;
constexpr double kSeconds = 0.5;
bool IsOn(const char* key) { return engine::ThePreferences().Int(key, 1) == 1; }
void Click() {
    if (AudioManager* audio = AudioManager::Instance()) audio->PlaySFXButton();
}

}  // namespace

// ---------------------------------------------------------------- coming and going
void SettingUI::OnCreated() { _canvasGroup = Owner().GetOrAdd<engine::CanvasGroup>(); }
void SettingUI::OnEnabled() {
    if (behind) behind->interactable = false;
    ResetUI();
    Show();
}
void SettingUI::OnDisabled() {
    if (behind) behind->interactable = true;
}
void SettingUI::ResetUI() {
    _canvasGroup->alpha = 0;
    _content->SetLocalScale(engine::Vec3(kSmall));
}
void SettingUI::Show() {
    engine::FadeTo(*_canvasGroup, 1, kSeconds);
    engine::ScaleTo(*_content, 1, kSeconds).SetEase(engine::Ease::OutBack);
}
void SettingUI::Hide() {
    engine::TheTweens().Kill(*_canvasGroup);
    engine::TheTweens().Kill(*_content);
    engine::FadeTo(*_canvasGroup, 0, kSeconds);
    engine::ScaleTo(*_content, kSmall, kSeconds).SetEase(engine::Ease::InBack).OnComplete({*this, [this] {
                                                                                               Owner().SetActive(false);
                                                                                           }});
}

// ---------------------------------------------------------------- the switches
void SettingUI::OnFirstFrame() {
    sfxOn = IsOn(SFX_KEY);
    musicOn = IsOn(MUSIC_KEY);
    vibrateOn = IsOn(VIBRATE_KEY);
    UpdateUI();
    if (sfxButton) sfxButton->clicked += {this, &SettingUI::ToggleSFX};
    if (musicButton) musicButton->clicked += {this, &SettingUI::ToggleMusic};
    if (vibrateButton) vibrateButton->clicked += {this, &SettingUI::ToggleVibrate};
    ApplySettings();
}
void SettingUI::UpdateUI() {
    if (sfxTickIcon) sfxTickIcon->SetActive(sfxOn);
    if (musicTickIcon) musicTickIcon->SetActive(musicOn);
    if (vibrateTickIcon) vibrateTickIcon->SetActive(vibrateOn);
}
void SettingUI::ApplySettings() const {
    ApplySFX();
    ApplyMusic();
}
void SettingUI::ApplySFX() const {
    if (AudioManager* audio = AudioManager::Instance()) audio->SetSFXVolume(sfxOn ? 1 : 0);
}
void SettingUI::ApplyMusic() const {
    if (AudioManager* audio = AudioManager::Instance()) audio->SetMusicVolume(musicOn ? kMusic : 0);
}

void SettingUI::Flip(bool& isOn, const char* key) {
    isOn = !isOn;
    engine::ThePreferences().SetInt(key, isOn ? 1 : 0);
    engine::ThePreferences().Save();
    UpdateUI();
}
void SettingUI::ToggleSFX() {
    Flip(sfxOn, SFX_KEY);
    ApplySFX();
    Click();  // says that effects can be heard again
}
void SettingUI::ToggleMusic() {
    Flip(musicOn, MUSIC_KEY);
    ApplyMusic();
    Click();
}
void SettingUI::ToggleVibrate() {
    Flip(vibrateOn, VIBRATE_KEY);
    Click();
}

}  // namespace game::quillarc
