#include "game/session/tutorials/first/TileTutorial.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/TweenValue.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/ui/TovHelpers.h"

namespace game {

engine::Event<float>& TileTutorial::OnTutorialHit() {
    static const engine::PerRun<engine::Event<float>> hit;
    return *hit;
}

void TileTutorial::Setup() {
    constexpr float kAboveField = 7;
    const GamePlayCore& core = GamePlayCore::Instance();
    Owner().SetActive(true);
    TovHelpers::SetSize(*sprite, core.tileSizeX, core.tileSizeY);
    sprite->color.a = 1;
    isHit = false;
    Owner().SetPosition({core.GetXByLane(0), core.top->Position().y + kAboveField, 0});
}

void TileTutorial::Fall() {
    const GamePlayCore& core = GamePlayCore::Instance();
    const engine::Vec3 end{core.GetXByLane(0), core.bottom->Position().y - core.tileSizeY, 0};
    const auto again = [this] {
        if (!isloop) return;
        Setup();
        Fall();
    };
    engine::MoveTo(Owner(), end, speedMove).SetEase(engine::Ease::Linear).OnComplete({*this, again});
}

void TileTutorial::OnPointerDown(const engine::PointerEvent&) {
    if (std::exchange(isHit, true)) return;
    sprite->color.a = 0.2f;
    OnTutorialHit()(Owner().Position().y + GamePlayCore::Instance().tileSizeY / 2);
}

}  // namespace game
