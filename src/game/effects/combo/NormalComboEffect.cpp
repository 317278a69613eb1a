/*
 * Shows the contents set up for a tap's judgement, and treats a finished shield hit as BAD. Both
 * events end in ShowJudgement.
 */
#include "game/effects/combo/NormalComboEffect.h"

#include "game/effects/combo/EffectContent.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/judging/NoteHitPrecisionLogic.h"
#include "game/player/inventory/Counter.h"

namespace game {

void NormalComboEffect::OnEnabled() {
    GamePlayCore& core = GamePlayCore::Instance();
    Listen(NoteHitPrecisionLogic::OnTileHit_PointerDown(),
           {*this, [this](const OnTileHit_PointerDownArgs& hit) { ShowJudgement(hit.Hit); }});
    Listen(core, core.OnShieldHit_Completed,
           {*this, [this](TileBase&, engine::Vec3) { ShowJudgement(HitPrecision::BAD); }});
}

void NormalComboEffect::ShowJudgement(HitPrecision hit) const {
    const auto shown = std::ranges::find(_precisionEffectConfigs, hit, &PrecisionEffectConfig::Hit);
    // Leaving before the hide loop keeps the former call-out when a judgement has no entry.
    if (shown == _precisionEffectConfigs.end()) return;
    // Hides the contents of all entries first, including the one about to be shown, so only one
    // judgement is seen at a time.
    for (const PrecisionEffectConfig& config : _precisionEffectConfigs) {
        for (const auto& effect : config.Effects) effect->OnHideEffect();
    }
    for (const auto& effect : shown->Effects)
        effect->OnShowEffect(shown->ShowCombo ? TheCounter().current_perfect_streak : 0);
}

}  // namespace game
