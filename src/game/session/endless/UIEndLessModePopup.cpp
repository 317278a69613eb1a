#include "game/session/endless/UIEndLessModePopup.h"

#include "game/config/features/FeatureConfig.h"
#include "game/config/features/PlayFeatures.h"
#include "game/kit/Singleton.h"
#include "game/session/audio/AudioEffectManager.h"
#include "game/session/endless/SpeedModeUI.h"
#include "game/session/endless/UIEndlessModeWithMultiDiff.h"

namespace game {

float UIEndLessModePopup::GetCountDownTime() {
    const auto& feature = Singleton::FeatureConfig().EndlessMode;
    return feature.IsEnabled() ? feature.Config().CountDownDuration : 3;
}
float UIEndLessModePopup::GetTimeSkipPerPress() {
    const auto& feature = Singleton::FeatureConfig().EndlessMode;
    return feature.IsEnabled() ? feature.Config().TimeSkipPerPress : 1;
}

UIEndlessMode& UIEndLessModePopup::ChooseView() const {
    const FeatureConfig& features = Singleton::FeatureConfig();
    if (features.MultiDifficultyConfig.IsEnabled()) return *multiDifficultyUI;
    if (features.EndlessMode.IsEnabled()) return *speedModeUI;
    return *oldUIEndlessMode;
}

void UIEndLessModePopup::Show(UIEndlessModePresenter::Answers answers) {
    const auto play = answers.OnPlayEndlessMode;
    answers.OnPlayEndlessMode = {*this, [this, play] {
                                     if (play) play();
                                     Close();
                                 }};
    Owner().SetActive(true);
    if (backgroundImage) backgroundImage->SetActive(true);
    UIEndlessMode& view = ChooseView();
    for (UIEndlessMode* one : Owner().GetAllBelow<UIEndlessMode>(engine::Inactive::Include)) {
        one->Owner().SetActive(one == &view);
    }
    std::make_shared<UIEndlessModePresenter>(view, GetCountDownTime(), GetTimeSkipPerPress())->Show(std::move(answers));
    AudioEffectManager::Instance().PlayEndlessCountDownSound();
}

void UIEndLessModePopup::Close() const {
    if (backgroundImage) backgroundImage->SetActive(false);
}

}  // namespace game
