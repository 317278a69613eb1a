#include "game/themes/variants/StarThemes.h"

#include "engine/base/math/Random.h"
#include "engine/motion/PictureTweens.h"
#include "engine/motion/Sequence.h"
#include "engine/motion/animators/Animator.h"
#include "engine/sound/AudioSource.h"
#include "game/effects/spectrum/AudioReact.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/bus/Message.h"
#include "game/themes/variants/Decor.h"
#include "game/ui/helpers/ObjectExtensions.h"
#include "game/ui/states/VisualState.h"

namespace game {
namespace {

void Show(std::initializer_list<engine::Ref<engine::Entity>> objects) {
    for (const auto& object : objects) SetActiveIfNotNull(object, true);
}

}  // namespace

void StarTheme::OnChangeActionPhase(const Message& message) {
    if (const int* phase = message.data.Find<int>()) OnPhase(*phase);
}

void StarTheme::PlayNowAndThen(engine::Ref<engine::Animator> clip, float minSeconds, float maxSeconds) {
    if (!std::exchange(repeats_, true)) StartStep(Repeat(clip, minSeconds, maxSeconds));
}

engine::Routine StarTheme::Repeat(engine::Ref<engine::Animator> clip, float minSeconds, float maxSeconds) {
    while (clip) {
        co_await engine::UnscaledSeconds(engine::TheRandom().Float(minSeconds, maxSeconds));
        PlayClip(clip);
    }
}

// --- a picture for each phase

void ThemePhaseSprites::OnEnabled() {
    if (blurEffect) blurEffect->Owner().SetActive(false);
    StarTheme::OnEnabled();
}

void ThemePhaseSprites::OnPhase(int phase) {
    if (phase == 1 || phase == 2) OnChangeBGPhase(phase, 3);
}

engine::Tween ThemePhaseSprites::OnChangeBGPhase(int phase, float seconds) {
    if (effectsPhase.empty()) return {};
    const auto pictureOf = [this](int index) -> engine::SpriteRenderer& {
        return *effectsPhase[std::min(static_cast<std::size_t>(std::max(index, 0)), effectsPhase.size() - 1)];
    };
    if (blurEffect) {
        blurEffect->sprite = pictureOf(phase - 1).sprite;
        blurEffect->SetEnabled(true);
        blurEffect->Owner().SetActive(true);
    }
    engine::SpriteRenderer& next = pictureOf(phase);
    next.color = {1, 1, 1, 0};
    next.Owner().SetActive(true);
    return engine::FadeTo(next, 1, seconds).OnComplete({*this, [this, phase] { onFadeComplete(phase); }});
}

void ThemePhaseSprites::onFadeComplete(int phase) const {
    if (blurEffect) blurEffect->Owner().SetActive(false);
    for (int i = 0; const auto& picture : effectsPhase) picture->Owner().SetActive(i++ == phase);
}

void VisualTheme::OnEnabled() {
    au = Owner().GetOrAdd<engine::AudioSource>();
    au->SetVolume(0.001f);
    ThemePhaseSprites::OnEnabled();
    GamePlayCore* core = GamePlayCore::GetInstance(false);
    if (!core) return;
    Listen(*core, core->OnAudioStart, {this, &VisualTheme::OnAudioStart});
    Listen(*core, core->OnAudioPause, {this, &VisualTheme::OnAudioPause});
    Listen(*core, core->OnAudioResume, {this, &VisualTheme::OnAudioResume});
    Listen(*core, core->OnAudioSeek, {this, &VisualTheme::OnAudioSeek});
}

// The play's own clip serves, so no file is opened by a name from outside, and none is decoded twice.
bool VisualTheme::GetAudioVisual() {
    const GamePlayCore& core = GamePlayCore::Instance();
    if (core.source && au->GetClip() != core.source->GetClip()) au->SetClip(core.source->GetClip());
    au->SetPitch(core.CurrentScale());
    return static_cast<bool>(au->GetClip());
}

void VisualTheme::OnAudioStart(float time) {
    OnAudioSeek(time);
    OnAudioResume();
}

void VisualTheme::OnAudioPause() { au->Pause(); }

void VisualTheme::OnAudioResume() {
    if (GetAudioVisual()) au->Play();
}

void VisualTheme::OnAudioSeek(float time) {
    if (GetAudioVisual()) au->SetTime(time);
}

void VisualTheme::OnFrame() {
    if (++currFrame < frame2Visual) return;
    currFrame = 0;
    const float power = VisualEffectGamePlay::PowerOf(*au, powerFFT);
    for (AudioReact* particles : Owner().GetAllBelow<AudioReact>()) particles->UpdatePower(power);
}

void VisualTheme::OnPhase(int phase) {
    if (phase < 1 || phase > 3) return;
    changeTween.Kill(true);
    changeTween = OnChangeBGPhase(phase, 0.1f);
}

void ThemeFaded::OnEnabled() {
    for (const auto& veil : blurEffect) veil->SetEnabled(false);
    StarTheme::OnEnabled();
}

void ThemeFaded::OnPhase(int phase) {
    constexpr float FADE_DURATION = 2;
    if (phase != 1 && phase != 2) return;
    if (bgVS) bgVS->SetStateWithoutTransition(phase);
    engine::Tween last;
    for (const auto& veil : blurEffect) {
        veil->SetEnabled(true);
        last = engine::FadeTo(*veil, 0, FADE_DURATION);
    }
    if (last.Active()) last.OnComplete({*this, [this, phase] { OnActiveEffect(phase); }});
}

void ThemeFaded::OnActiveEffect(int phase) const {
    for (int i = 0; const auto& effect : effectsPhase) SetActiveIfNotNull(effect, i++ == phase);
}

// --- the rock stage

void ThemeRock::OnEnabled() {
    StarTheme::OnEnabled();
    PlayEffectAudience(0);
    GamePlayCore* core = GamePlayCore::GetInstance(false);
    if (!core || !spectrum) return;
    Listen(*core, core->OnTileHit_PointerDown, {this, &ThemeRock::TileTouched});
    Listen(*core, core->OnTileHit_PointerUp, {this, &ThemeRock::TileEnded});
    Listen(*core, core->OnGameEndRound, {this, &ThemeRock::OnGameEndRound});
}

void ThemeRock::OnDisabled() {
    StarTheme::OnDisabled();
    tween.Kill();
}

void ThemeRock::TileTouched(TileBase&, engine::Vec3) const { spectrum->NoteTouch(true, false); }
void ThemeRock::TileEnded(TileBase&, engine::Vec3) const { spectrum->NoteTouch(true, true); }
void ThemeRock::OnGameEndRound(int) const { spectrum->NoteTouch(false, false); }

void ThemeRock::PlayEffectAudience(std::size_t index) {
    if (effects.empty()) return;
    index %= effects.size();
    tween = engine::Sequence()
                .Append(engine::FadeTo(*effects[index], 1, 2))
                .Append(engine::FadeTo(*effects[(index + effects.size() - 1) % effects.size()], 0, 2))
                .OnComplete({*this, [this, index] { PlayEffectAudience(index + 1); }});
}

void ThemeRock::ChangeBgMainSprite(int idx) {
    StarTheme::ChangeBgMainSprite(idx);
    if (idx < 0 || idx >= std::ssize(effectColors)) return;
    for (const auto& layer : effects) layer->color = effectColors[static_cast<std::size_t>(idx)];
}

void ThemeRock::OnPhase(int phase) {
    if (phase == 1) Show({fireUp});
    if (phase == 3) Show({musicNote1, musicNote2});
}

// --- landscapes

void ThemeIndependenceDay::OnPhase(int phase) {
    if (phase == 1) PlayNowAndThen(planes, 5, 14);
    if (phase != 2) return;
    for (const auto& firework : fireworks) firework->ActiveEffect(minRandomFirework, maxRandomFirework);
}

void ThemeSummer::OnPhase(int phase) {
    if (phase == 1) PlayNowAndThen(ballAnm, 8, 20);
    if (phase == 2) Show({birds});
    for (const auto& cloud : clouds) {
        if (phase == 1) {
            cloud->speed = speed_1_star_clouds;
            cloud->randomDelay = speed_1_star_clouds - 5;
        }
        if (phase == 3) cloud->rend->color = colorClouds;
    }
}

void ThemeBlueSky::OnPhase(int phase) {
    if (phase == 1) Show({birds});
    if (phase == 3) Show({waves, foam});
}

void ThemeValley::OnPhase(int phase) {
    if (phase == 1) Show({effectLeaves});
    if (phase == 3) Show({effectBirds});
}

void ThemeWorldCup::OnEnabled() {
    StarTheme::OnEnabled();
    EndGoal();
}

void ThemeWorldCup::OnPhase(int phase) {
    PlayClip(goal);
    cheering_.Kill();
    cheering_ = engine::After(5, {this, &ThemeWorldCup::EndGoal}).SetUnscaled().SetLife(*this);
    if (phase == 1) Show({cloud1, cloud2});
    if (phase == 2) Show({smoke1, smoke2});
}

void ThemeWorldCup::EndGoal() const {
    StopClip(goal);
    if (goalRend) engine::FadeTo(*goalRend, 0.1f, 0.1);
}

}  // namespace game
