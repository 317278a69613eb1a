#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "game/gameplay/judging/HitPrecision.h"
#include "game/kit/container/Injected.h"

namespace game {

class SignalBus;
struct Message;
struct ReplaySignal;

// Turns judgements into points, doubled in fever. Stands on the score's display, which is seen while a round runs.
class IncreaseScoreInGame : public engine::Component, public Injected<IncreaseScoreInGame> {
public:
    static engine::Event<int>& OnScoreChange();  // the new score

    engine::Ref<engine::Entity> animScoreDisplay;  // jumps with each change

    void Construct(SignalBus* signalBus) { _signalBus = signalBus; }
    void InCreaseScore(HitPrecision hit);
    void AddScoreToGame(int scoreIncrease);
    void UpdateScore(int from, int to, double duration);  // counts up
    void ResetScore();

    DESCRIBED(IncreaseScoreInGame, animScoreDisplay)

private:
    void OnCreated() override;
    void OnTileHit(const OnTileHit_PointerDownArgs& hit) { InCreaseScore(hit.Hit); }
    void OnTileCompleted(TileBase& tile);
    void OnGameStart(int loop);
    void OnStartFromCheckPoint(int star, int score);
    void OnBonusScore(const Message& message);
    void OnReplay(const ReplaySignal&) { ResetScore(); }
    void SetScore(int score);

    engine::Tween counting_;
    SignalBus* _signalBus = nullptr;
};

}  // namespace game
