#include "game/tiles/start/TileStartCustom.h"

#include "engine/draw/SpriteRenderer.h"
#include "game/tiles/EffectPlayer.h"

namespace game {

void TileStartCustom::InitIdleFx(EffectPlayer& effect) {
    TileStart::InitIdleFx(effect);
    effect.Owner().SetLocalPosition(_startIdleFxLocalPosition);
    if (!SprStart) return;
    SprStart->SetActive(false);
    const auto* word = SprStart->Get<engine::SpriteRenderer>();
    auto* shown = effect.Owner().GetBelow<engine::SpriteRenderer>(engine::Inactive::Include);
    if (word && shown) shown->sprite = word->sprite;
}

}  // namespace game
