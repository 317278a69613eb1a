#include "game/safemode/vellotap/start/GameLoadingUI.h"

#include "engine/base/text/Format.h"
#include "engine/motion/TweenValue.h"

namespace game::vellotap {
namespace {

engine::PerRun<float> target;  // kept across scenes, so that the bar goes on where it was

void SetActive(const engine::Ref<engine::Entity>& object, bool on) {
    if (object) object->SetActive(on);
}

}  // namespace

float GameLoadingUI::Progress() { return *target; }

void GameLoadingUI::Show(StateLoading state) {
    GameLoadingUI* screen = GetInstance(false);
    if (!screen || screen->_root->OwnActive()) return;
    *target = 0;
    const bool isSplash = state == StateLoading::Splash;
    SetActive(screen->_objLogo, isSplash);
    SetActive(screen->_bgSplash, isSplash);
    SetActive(screen->_bgLoading, !isSplash);
    if (screen->_particle) {
        screen->_particle->Owner().SetActive(!isSplash);
        if (!isSplash) screen->_particle->Play();
    }
    screen->_root->SetActive(true);
    screen->ShowProgress(0);
}

void GameLoadingUI::UpdateProgress(float value) {
    *target = std::max(*target, value);
    GameLoadingUI* screen = GetInstance(false);
    if (!screen) return;
    screen->_progressTween.Kill();
    screen->_progressTween = engine::TweenOf<float>(
                                 *screen, [screen] { return screen->_displayedProgress; },
                                 [screen](const float& part) { screen->ShowProgress(part); }, *target, 0.5)
                                 .SetEase(engine::Ease::Linear);
}

void GameLoadingUI::ShowProgress(float value) {
    _displayedProgress = value;
    if (_progressTexture) _progressTexture->SetFillAmount(value);
    if (_loadingText) _loadingText->text = engine::FormatNumber(value, "P0");
}

void GameLoadingUI::Hide() {
    if (GameLoadingUI* screen = GetInstance(false)) screen->_root->SetActive(false);
}

}  // namespace game::vellotap
