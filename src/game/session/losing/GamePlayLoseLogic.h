#pragma once
#include "engine/time/Routine.h"
#include "game/kit/container/Injected.h"
#include "game/kit/singletons/SceneSingleton.h"
#include "game/session/losing/OnLoseProcessContext.h"

namespace engine {
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace game {

class SignalBus;

// Shows how a round was lost: marks the lane of a wrong tap, lets the missed tile blink, and brings the first tile that
// still wants to be hit back to the perfect line. Then the session decides.
class GamePlayLoseLogic : public SingletonMono<GamePlayLoseLogic>, public Injected<GamePlayLoseLogic> {
public:
    static engine::Event<const OnLoseContext&>& OnGameLose();

    engine::Ref<engine::SpriteRenderer> spriteLose;
    float delayTime = 0.5f;  // seconds to see what went wrong

    void Construct(SignalBus* signalBus) { signalBus_ = signalBus; }
    void SetSpriteLose(engine::Ref<engine::Sprite> sprite) const;
    engine::Ref<TileBase> GetLowestTile() const;
    std::vector<engine::Ref<TileBase>> GetDualLowestTile() const;  // all of its row

    DESCRIBED(GamePlayLoseLogic, spriteLose, delayTime)

private:
    void OnCreated() override;
    void OnGameStart(int) const { HideMark(); }
    void GameEndTileGoOutOfScreen(TileBase& tile);
    void GameEndClickWrong(TileBase& tile, engine::Vec3 position);
    engine::Routine LoseProgress(engine::Ref<TileBase> tileFailed);
    void MarkLane(const TileBase& tile, engine::Vec3 position) const;
    void HideMark() const;
    static void AlignLine(TileBase& lowest);

    SignalBus* signalBus_ = nullptr;
};

}  // namespace game
