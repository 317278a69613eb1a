#pragma once
#include "engine/motion/Tween.h"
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
class TileAllLaneStrong;

// Shows how a round was lost: marks the lane of a wrong tap, lets the missed tile blink, and brings the first tile that
// still wants to be hit back to the perfect line. Then LoseDecision takes over.
class GamePlayLoseLogic : public SingletonMono<GamePlayLoseLogic>, public Injected<GamePlayLoseLogic> {
public:
    static engine::Event<const OnLoseContext&>& OnGameLose();
    static void CallEndGameOnly() { OnGameLose()({}); }

    engine::Ref<engine::SpriteRenderer> spriteLose;
    float delayTime = 0.5f;  // seconds to see what went wrong, before the revive screen; the popup always waits 0.5

    void Construct(SignalBus* signalBus) { signalBus_ = signalBus; }
    void SetSpriteLose(engine::Ref<engine::Sprite> sprite) const;
    engine::Ref<TileBase> GetLowestTile() const;
    void WaitOnNextTile();  // song and field stand still; they go to the tile whose tap sets them going
    std::vector<engine::Ref<TileBase>> GetDualLowestTile() const;  // all of its row
    static int LaneToCover(const TileBase& lowest);                // the lane for a tile that is laid over it

    DESCRIBED(GamePlayLoseLogic, spriteLose, delayTime)

private:
    void OnCreated() override;
    void OnGameStart(int) const { HideMark(); }
    void OnContinueGame();
    void OnEndGame();
    void GameEndTileGoOutOfScreen(TileBase& tile);
    void GameEndClickWrong(TileBase& tile, engine::Vec3 position);
    engine::Routine LoseProgressCoroutine(engine::Ref<TileBase> tileFailed, float delay);
    void ScrollBackTo(TileBase& lowest);
    void OnScrolledBack(TileBase& lowest);
    void MarkLane(const TileBase& tile, engine::Vec3 position);
    engine::Routine HideMarkLater();
    void HideMark() const;
    void ShowHiddenTile();
    void ShowLaterTiles();

    SignalBus* signalBus_ = nullptr;
    engine::Tween wayBack_;
    engine::Started markHiding_;
    engine::Ref<TileAllLaneStrong> hiddenTile_;  // it would outshine the offer
    std::vector<std::pair<engine::Ref<engine::Entity>, engine::Vec3>>
        laterTiles_;  // hidden by a scale of 0, with the scale that they had
};

}  // namespace game
