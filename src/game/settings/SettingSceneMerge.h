#pragma once
#include "engine/scene/Component.h"

namespace engine {
class ScrollView;
class Toggle;
}  // namespace engine

namespace game {

enum class SceneLocationForAnalytics : int;

// The settings. Each row calls one operation. The values are kept by the parts of the game that use them.
class SettingSceneMerge : public engine::Component {
public:
    engine::Ref<engine::ScrollView> scrollContent;
    engine::Ref<engine::Toggle> soundSwitch, hapticSwitch;
    engine::Ref<engine::Entity> hapticBtn, tutorialActive, syncAudioObj, perfectLineSetting;
    engine::Ref<engine::Entity> moreGames;       // shown while there are other games to offer
    engine::Ref<engine::Entity> developerReset;  // shown in developer mode

    void OnSoundChange(bool enableSound) const;
    void OnHapticChange(bool on) const;
    void OnChooseLanguageClicked() const;
    void OnFeedbackButtonClicked() const;
    void OnRequestButtonClicked() const;
    void OnTutorialClicked() const;
    void OnPerfectAreaSetting() const;
    void LikeFanpage() const;
    void OnClickMoreGames() const;
    void OnClickThankPopUp() const;
    void OnClickSpecialThankPopup() const;
    void OnAboutTonvale() const;
    void OnTermOfUserClicked() const;
    void OnPrivatePolicesClicked() const;
    void ClearApply() const;  // forgets all preferences, and quits
    void ResetContentScrollView() const;

    DESCRIBED(SettingSceneMerge, scrollContent, soundSwitch, hapticSwitch, hapticBtn, tutorialActive, syncAudioObj,
              perfectLineSetting, moreGames, developerReset, OnSoundChange, OnHapticChange, OnChooseLanguageClicked,
              OnFeedbackButtonClicked, OnRequestButtonClicked, OnTutorialClicked, OnPerfectAreaSetting, LikeFanpage,
              OnClickMoreGames, OnClickThankPopUp, OnClickSpecialThankPopup, OnAboutTonvale, OnTermOfUserClicked,
              OnPrivatePolicesClicked, ClearApply)

private:
    void OnEnabled() override;
    void OnDisabled() override;
    SceneLocationForAnalytics lastScreen{};
};

}  // namespace game
