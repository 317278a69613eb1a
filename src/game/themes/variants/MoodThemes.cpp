#include "game/themes/variants/MoodThemes.h"

#include <fmt/format.h>

#include "engine/draw/Camera.h"
#include "engine/motion/PictureTweens.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/themes/backgrounds/ThemeBackgrounds.h"
#include "game/ui/helpers/ObjectExtensions.h"
#include "game/ui/states/VisualState.h"

namespace game {

void ThemeNewDefault::OnFirstFrame() {
    ThemeNormal::OnFirstFrame();
    timeChangeBg = 0;
    AlignMask();
}

void ThemeNewDefault::ChangeBgMainSprite(int idx) {
    if (!HasBackground()) return;
    const int index = ValidateMoodIndex(idx);
    const auto at = static_cast<std::size_t>(index);
    if (_scrollTransitionSprite && bgSprite->sprite) {
        _scrollTransitionSprite->ChangeSprite(moodChangeBgs[at].Get(), _transitionDuration);
    } else {
        bgSprite->sprite = moodChangeBgs[at];
    }
    if (_blurDecor && at < _blurDecorColors.size()) {
        engine::TheTweens().Kill(*_blurDecor);
        engine::ColorTo(*_blurDecor, _blurDecorColors[at], _transitionDuration);
    }
    AnnounceBackground(index);
}

void ThemeNewDefault::OnSyncLineChanged(const Message& message) {
    ThemeNormal::OnSyncLineChanged(message);
    AlignMask();
}

void ThemeNewDefault::AlignMask() const {
    const GamePlayCore* core = GamePlayCore::GetInstance(false);
    if (!core || !perfectImg || !_scrollTransitionSprite) return;
    const float height = core->cam->WorldToViewport(perfectImg->Position()).y;
    _scrollTransitionSprite->SetMaskOffset({0, 1 - 2 * std::clamp(height, 0.0f, 1.0f)});
}

void SequentialMoodChangeThemeController::OnCreated() {
    ThemeController::OnCreated();
    ResetMoodIndex();
}

void SequentialMoodChangeThemeController::OnMoodChange(const Message& message) {
    if (message.data) ShowMood(GetNextMoodIndex());
}

int SequentialMoodChangeThemeController::GetNextMoodIndex() {
    const int count = static_cast<int>(moodChangeBgs.size());
    const int next = _currentMoodIndex + 1;
    return std::exchange(_currentMoodIndex, next < count ? next : _wrapAround ? 0 : count - 1);
}

void SequentialMoodChangeThemeController::SetMoodIndex(int index) {
    if (index >= 0 && index < std::ssize(moodChangeBgs)) {
        _currentMoodIndex = index;
        return;
    }
    LogV2::LogWarning(fmt::format("[SequentialMoodChangeThemeController] Invalid mood index: {}. Valid range: 0-{}",
                                  index, std::ssize(moodChangeBgs) - 1));
}

void ThemeHalloween::OnEnabled() { Listen(MessageBusType::ChangeSprite, {this, &ThemeHalloween::OnChangeSprite}); }

void ThemeHalloween::OnChangeSprite(const Message& message) const {
    if (const int* index = message.data.Find<int>()) SetHalloweenVisual(*index);
}

void ThemeHalloween::SetHalloweenVisual(int index) const {
    if (!bgSprite || _halloweenMaterials.empty()) return;
    const bool isKnown = index >= 0 && index < std::ssize(_halloweenMaterials);
    bgSprite->material = _halloweenMaterials[isKnown ? static_cast<std::size_t>(index) : 0];
}

void CrossfadeTheme::OnEnabled() {
    SetEnabledIfNotNull(_blurRender, false);
    ThemeController::OnEnabled();
}

void CrossfadeTheme::ChangeBgMainSprite(int idx) {
    const engine::Ref<engine::Sprite> previous = bgSprite ? bgSprite->sprite : nullptr;
    ThemeController::ChangeBgMainSprite(idx);
    const auto done = [this, idx] {
        SetEnabledIfNotNull(_blurRender, false);
        OnlyEffect(idx);
    };
    if (!_blurRender || !previous) return done();
    engine::TheTweens().Kill(*_blurRender);
    _blurRender->SetEnabled(true);
    _blurRender->sprite = previous;
    _blurRender->color = {};
    engine::FadeTo(*_blurRender, 0, FADE_DURATION).SetEase(engine::Ease::Linear).OnComplete({*this, done});
}

void CrossfadeTheme::ShowEffect(int id) const {
    if (id >= 0 && id < std::ssize(_effectsPhase))
        SetActiveIfNotNull(_effectsPhase[static_cast<std::size_t>(id)], true);
}

void CrossfadeTheme::OnlyEffect(int id) const {
    for (int i = 0; const auto& effect : _effectsPhase) SetActiveIfNotNull(effect, i++ == id);
}

void CrossfadeTheme::OnChangeActionPhase(const Message& message) {
    if (const int phase = message.data.Or(-1); phase == 1 || phase == 2) ShowEffect(phase);
}

void ThemeJapan::OnChangeActionPhase(const Message& message) {
    const int phase = message.data.Or(-1);
    if (phase < 0 || phase > 3) return;
    if (stateEffectFollowStar) stateEffectFollowStar->SetStateWithoutTransition(phase);
    else if (phase >= 2) ShowEffect(phase - 1);
}

}  // namespace game
