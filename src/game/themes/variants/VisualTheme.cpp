/*
 * Plays the song's clip a second time, almost unheard, and follows the play's start, pause, resume
 * and seek with it. Every few frames the spectrum of this copy becomes a power that is passed to
 * the particles below. Phases 1 to 3 change the picture through the inherited fade.
 */
#include "game/themes/variants/VisualTheme.h"

#include "engine/sound/AudioSource.h"
#include "game/effects/spectrum/AudioReact.h"
#include "game/effects/spectrum/VisualEffectGamePlay.h"
#include "game/gameplay/engine/GamePlayCore.h"

namespace game {

void VisualTheme::OnEnabled() {
    au = Owner().GetOrAdd<engine::AudioSource>();
    au->SetVolume(0.001f);
    ThemePhaseSprites::OnEnabled();
    GamePlayCore* core = GamePlayCore::GetInstance(false);
    // Without a play there is nothing to follow, but the pictures are already set up by then.
    if (!core) return;
    Listen(*core, core->OnAudioStart, {this, &VisualTheme::OnAudioStart});
    Listen(*core, core->OnAudioPause, {this, &VisualTheme::OnAudioPause});
    Listen(*core, core->OnAudioResume, {this, &VisualTheme::OnAudioResume});
    Listen(*core, core->OnAudioSeek, {this, &VisualTheme::OnAudioSeek});
}

// The play's own clip serves, so no file is opened by a name from outside, and none is decoded twice.
bool VisualTheme::GetAudioVisual() {
    const GamePlayCore& core = GamePlayCore::Instance();
    // The clip is exchanged only when it differs, so a seek or resume within one song keeps it.
    if (core.source && au->GetClip() != core.source->GetClip()) au->SetClip(core.source->GetClip());
    // Read again at each start, resume and seek, so the copy runs at the play's current speed.
    au->SetPitch(core.CurrentScale());
    return static_cast<bool>(au->GetClip());
}

void VisualTheme::OnAudioStart(float time) {
    // The position is set first, so the copy starts playing at the song's time.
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
    // With frame2Visual at 5, four frames return here and the fifth takes a reading.
    if (++currFrame < frame2Visual) return;
    currFrame = 0;
    const float power = VisualEffectGamePlay::PowerOf(*au, powerFFT);
    // Looked up anew for each reading, so particles added meanwhile are included.
    for (AudioReact* particles : Owner().GetAllBelow<AudioReact>()) particles->UpdatePower(power);
}

void VisualTheme::OnPhase(int phase) {
    if (phase < 1 || phase > 3) return;
    // The previous change is ended first, so two fades never overlap.
    changeTween.Kill(true);
    changeTween = OnChangeBGPhase(phase, 0.1f);
}

}  // namespace game
