/*
 * A judged hit shows a particle effect where its lane meets the perfect line. Each precision has
 * its own pool: Take lends out a hidden effect or grows the pool, and ReturnLater hides it again,
 * which is what makes it free. Loading a theme decides whether effects are suppressed.
 */
#include "game/effects/tap/AccuracyVFXController.h"

#include "engine/base/math/Math.h"
#include "engine/scene/World.h"
#include "game/config/features/FeatureConfig.h"
#include "game/effects/Showing.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/judging/NoteHitPrecisionLogic.h"
#include "game/kit/Singleton.h"
#include "game/themes/shop/ThemeShop.h"

namespace game {

// OnEnabled subscribes to the shop only if it is already set, so this has to run earlier.
void AccuracyVFXController::Construct(ThemeShop* themeShop) { _themeShop = themeShop; }

void AccuracyVFXController::OnCreated() {
    for (auto& [precision, pool] : _vfxPoolData) {
        // Effects are made ahead and hidden, which marks them as free. A pool without a prefab
        // stays empty.
        for (int i = 0; pool.Prefab && i < _vfxPoolSize; ++i) Show(Grow(pool), false);
    }
}

void AccuracyVFXController::OnEnabled() {
    Listen(NoteHitPrecisionLogic::OnHitPrecisionDetermined(), {this, &AccuracyVFXController::OnJudged});
    if (_themeShop) Listen(*_themeShop, _themeShop->OnThemeLoaded, {this, &AccuracyVFXController::OnThemeLoaded});
}

void AccuracyVFXController::OnThemeLoaded() {
    _ignore = std::ranges::count(_ignoreThemes, _themeShop->GetCurrentThemeID()) != 0;
}

void AccuracyVFXController::OnJudged(int lane, HitPrecision precision) {
    if (_ignore || !CheckIsPassStreak(precision) || !Singleton::FeatureConfig().TapAccuracyVFX.IsEnabled()) return;
    const GamePlayCore& core = GamePlayCore::Instance();
    // The line is checked first, so no effect is made that could not be placed.
    const auto effect = core.perfectLine ? Take(precision) : nullptr;
    if (!effect) return;
    const engine::Vec3 line = core.perfectLine->Position();
    effect->Owner().SetPosition({core.GetXByLane(lane), line.y, line.z});
    effect->Owner().SetRotation({1, 0, 0, 0});
    ShowAndPlay(effect);
    StartStep(ReturnLater(effect));
}

engine::Ref<engine::Particles> AccuracyVFXController::Take(HitPrecision precision) {
    const auto found = _vfxPoolData.find(precision);
    if (found == _vfxPoolData.end()) return nullptr;
    for (const auto& effect : found->second.Pool) {
        // The effect's own active flag is the sole record of use; hiding one by other means also
        // frees it.
        if (!effect->Owner().OwnActive()) return effect;
    }
    // When the whole pool is busy it grows by one, and that effect stays for reuse: with a pool of
    // 3, a fourth overlapping hit makes it 4.
    return found->second.Prefab ? Grow(found->second) : nullptr;
}

engine::Ref<engine::Particles> AccuracyVFXController::Grow(VFXPoolData& pool) {
    return pool.Pool.emplace_back(engine::Copy(pool.Prefab->Owner(), &Owner()).Get<engine::Particles>());
}

// The effect is taken by value, so the coroutine holds its own reference while it waits. An effect
// that lasts longer than _vfxDuration is cut off.
engine::Routine AccuracyVFXController::ReturnLater(engine::Ref<engine::Particles> effect) {
    co_await engine::Seconds(_vfxDuration);
    Show(effect, false);
}

}  // namespace game
