/*
 * Puts the question for another round on the screen. One of three views is chosen by the features
 * that are on, and a new presenter counts its seconds and passes on the answer. Close() only
 * clears the backdrop and brings the score back; the view itself is closed by the presenter.
 */
#include "game/session/endless/UIEndLessModePopup.h"

#include "game/audio/AudioEffectManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/PlayFeatures.h"
#include "game/gameplay/judging/score/StarCrownManager.h"
#include "game/kit/Singleton.h"
#include "game/session/endless/IUIEndlessMode.h"
#include "game/session/endless/UIEndlessModePresenter.h"

namespace game {
float UIEndLessModePopup::GetCountDownTime() {
    const auto& feature = Singleton::FeatureConfig().EndlessMode;
    // Without the feature the countdown takes 3 seconds, and a press on the background skips 1.
    return feature.IsEnabled() ? feature.Config().CountDownDuration : 3;
}
float UIEndLessModePopup::GetTimeSkipPerPress() {
    const auto& feature = Singleton::FeatureConfig().EndlessMode;
    return feature.IsEnabled() ? feature.Config().TimeSkipPerPress : 1;
}

IUIEndlessMode& UIEndLessModePopup::ChooseView() const {
    const FeatureConfig& features = Singleton::FeatureConfig();
    // Asked first, so the view with harder versions wins when both features are on.
    if (features.MultiDifficultyConfig.IsEnabled()) return *multiDifficultyUI;
    if (features.EndlessMode.IsEnabled()) return *speedModeUI;
    return *oldUIEndlessMode;
}

void UIEndLessModePopup::Show(EndlessAnswers answers) {
    // The caller's delegate is copied into the lambda before the member is replaced; the lambda
    // would otherwise end up calling itself. The other answers pass through as they came.
    answers.OnPlayEndlessMode = {*this, [this, play = answers.OnPlayEndlessMode] {
                                     if (play) play();
                                     Close();
                                 }};
    backgroundImage->SetActive(true);
    if (score) score->SetActive(false);
    for (const auto& promise : crowns) promise->SetActive(StarCrownManager::HasAwards());
    IUIEndlessMode& view = ChooseView();
    // All three are switched, so a view left on by an earlier question does not stay beside the
    // new one.
    for (const auto& one : {speedModeUI, oldUIEndlessMode, multiDifficultyUI}) one->Owner().SetActive(one == &view);
    // This drops the presenter of an earlier question, whose destructor ends its countdown.
    presenter_ = std::make_shared<UIEndlessModePresenter>(view, GetCountDownTime(), GetTimeSkipPerPress());
    presenter_->Show(std::move(answers));
    AudioEffectManager::Instance().PlayEndlessCountDownSound();
}

void UIEndLessModePopup::Refuse() const {
    if (presenter_) presenter_->OnCancelPress();
}

void UIEndLessModePopup::Close() const {
    backgroundImage->SetActive(false);
    if (score) score->SetActive(true);
}

}  // namespace game
