/*
 * Connects a theme to the tile and round events of GamePlayCore, and picks the sprite that goes
 * with a mood. Enabling subscribes hooks that subclasses override, and without a core the theme
 * stays silent.
 */
#include "game/themes/variants/ReactingTheme.h"

#include "game/gameplay/engine/GamePlayCore.h"
#include "game/player/GlobalService.h"

namespace game {

void ReactingTheme::OnEnabled() {
    ThemeNormal::OnEnabled();
    GamePlayCore* core = GamePlayCore::GetInstance(false);
    if (!core) return;
    Listen(*core, core->OnTileHit_PointerDown, {this, &ReactingTheme::OnTileHitStart});
    Listen(*core, core->OnTileHit_Completed, {this, &ReactingTheme::OnTileHitComplete});
    Listen(*core, core->OnTileHit_PointerUp, {this, &ReactingTheme::OnTileHitEnd});
    Listen(*core, core->OnGameEndRound, {this, &ReactingTheme::OnEndRound});
    Listen(*core, core->OnLoseGame, {this, &ReactingTheme::OnRoundOver});
    Listen(*core, core->OnContinueGame, {this, &ReactingTheme::OnContinue});
}

void ReactingTheme::ShowOfMood(const engine::Ref<engine::SpriteRenderer>& renderer, const Sprites& sprites,
                               int mood) const {
    if (!renderer || mapIndexForBg.empty()) return;
    // A mood outside the map takes its nearest end: with three entries, mood 7 reads entry 2 and
    // mood -1 reads entry 0. The empty map has to leave earlier, as size() - 1 would wrap around.
    const std::size_t known = std::min(static_cast<std::size_t>(std::max(mood, 0)), mapIndexForBg.size() - 1);
    const auto index = static_cast<std::size_t>(mapIndexForBg[known]);
    if (index < std::min(moodChangeBgs.size(), sprites.size())) renderer->sprite = sprites[index];
}

}  // namespace game
