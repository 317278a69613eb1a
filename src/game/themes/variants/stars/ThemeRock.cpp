/*
 * Forwards the start and end of tile hits and the end of a round to the spectrum, while the
 * audience's layers light up in an endless chain of tweens. Moods tint those layers, and phases 1
 * and 3 activate further objects.
 */
#include "game/themes/variants/stars/ThemeRock.h"

#include "engine/motion/PictureTweens.h"
#include "engine/motion/Sequence.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/themes/decor/SpectrumController.h"

namespace game {

void ThemeRock::OnEnabled() {
    StarTheme::OnEnabled();
    // Started before the check below, so the audience moves even without a play or a spectrum.
    PlayEffectAudience(0);
    GamePlayCore* core = GamePlayCore::GetInstance(false);
    // The handlers use spectrum unchecked, so they are connected only when it exists.
    if (!core || !spectrum) return;
    Listen(*core, core->OnTileHit_PointerDown, {this, &ThemeRock::TileTouched});
    Listen(*core, core->OnTileHit_PointerUp, {this, &ThemeRock::TileEnded});
    Listen(*core, core->OnGameEndRound, {this, &ThemeRock::OnGameEndRound});
}

void ThemeRock::OnDisabled() {
    StarTheme::OnDisabled();
    // Each sequence starts the next one on completion, so the chain has to be broken here.
    tween.Kill();
}

void ThemeRock::TileTouched(TileBase&, engine::Vec3) const { spectrum->NoteTouch(true, false); }

void ThemeRock::TileEnded(TileBase&, engine::Vec3) const { spectrum->NoteTouch(true, true); }

void ThemeRock::OnGameEndRound(int) const { spectrum->NoteTouch(false, false); }

void ThemeRock::PlayEffectAudience(std::size_t index) {
    if (effects.empty()) return;
    // Wraps the growing index, and needs the check for an empty list above it to avoid dividing by
    // zero.
    index %= effects.size();
    // The new layer lights up before the previous one goes dark, two seconds each. Of three
    // layers, index 0 fades in layer 0, then fades out layer 2, and goes on with index 1.
    tween = engine::Sequence()
                .Append(engine::FadeTo(*effects[index], 1, 2))
                .Append(engine::FadeTo(*effects[(index + effects.size() - 1) % effects.size()], 0, 2))
                .OnComplete({*this, [this, index] { PlayEffectAudience(index + 1); }});
}

void ThemeRock::ChangeBgMainSprite(int idx) {
    StarTheme::ChangeBgMainSprite(idx);
    // A mood without a colour of its own keeps the present tint.
    if (idx < 0 || idx >= std::ssize(effectColors)) return;
    for (const auto& layer : effects) layer->color = effectColors[static_cast<std::size_t>(idx)];
}

void ThemeRock::OnPhase(int phase) {
    if (phase == 1) Show({fireUp});
    if (phase == 3) Show({musicNote1, musicNote2});
}

}  // namespace game
