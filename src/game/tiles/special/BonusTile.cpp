#include "game/tiles/special/BonusTile.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/PictureTweens.h"
#include "engine/time/Clock.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/tiles/SpriteFades.h"
#include "game/ui/states/VisualState.h"

namespace game {
namespace {

constexpr float kBlinkAlpha = 0.1f, kBlinkSeconds = 0.2f;

constexpr int kBlinks = 3;

}  // namespace

void BonusTile::SetupBonus(float x, float y, int index, std::string_view type) {
    const GamePlayCore& core = GamePlayCore::Instance();
    Setup(nullptr,
          {x, y, core.tileSizeX, core.tileSizeY, core.currentCameraSpeed, core.CurrentScale(), core.syncLine, index});
    outScreen = isVisible = false;
    if (typeState) typeState->SetState(type == "diamond" ? 1 : 0);
    SetAlpha(1);
}

void BonusTile::SetAlpha(float alpha) const { sprite->color.a = iconSprite->color.a = alpha; }

void BonusTile::DoHitEffect(Vec3) { SetAlpha(kHitAlpha); }

void BonusTile::LoseEffect() {
    engine::FadeTo(*sprite, kBlinkAlpha, kBlinkSeconds).SetLoops(kBlinks);
    engine::FadeTo(*iconSprite, kBlinkAlpha, kBlinkSeconds).SetLoops(kBlinks).OnComplete({*this, [this] {
                                                                                              SetAlpha(1);
                                                                                          }});
}

void BonusTile::OnFrame() {
    const GamePlayCore& core = GamePlayCore::Instance();
    if (!outScreen && IsTotallyOutOfScreen(core.bottom->Position().y)) {
        outScreen = true;
        return OnOutOfScreen(*this);
    }
    const bool visible = Position().y < core.top->Position().y;
    if (std::exchange(isVisible, visible) != visible) OnVisibleChanged(*this, visible);
    UpdatePosition(engine::TheClock().smoothDelta, core.currentCameraSpeed);
    if (reachedSyncThisFrame) OnReachSyncLine(*this);
}

}  // namespace game
