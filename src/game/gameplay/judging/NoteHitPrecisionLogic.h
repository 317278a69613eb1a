#pragma once
#include "game/gameplay/judging/HitPrecision.h"
#include "game/gameplay/judging/ISnapPosition.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listener.h"

namespace game {

class GamePlayCore;
class SignalBus;
struct OnLoseContext;
struct ReplaySignal;

// Judges every hit by how far the tile's middle was from the perfect line, and tells everyone.
class NoteHitPrecisionLogic : public Listener, public ISnapPosition, public Injected<NoteHitPrecisionLogic> {
public:
    using Vec3 = engine::Vec3;
    using Judged = engine::Event<const OnTileHit_PointerDownArgs&>;

    // Static, so that one can listen before the scene has a judge.
    static Judged& OnTileHit_PointerDown();  // each judged press, and each tick of a tile that is held
    static engine::Event<int, HitPrecision>& OnHitPrecisionDetermined();  // lane; each press, and what the shield took
    static engine::Event<>& OnTileMissed();

    void Construct(SignalBus* signalBus) { _signalBus = signalBus; }

    // Of a note of this round, by its order; NONE while it is not judged.
    HitPrecision GetHitPrecisionForNote(int noteOrder) const;
    std::optional<Vec3> GetSnapPosition(const TileBase* tile) const override;

    DESCRIBED(NoteHitPrecisionLogic)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnGameStarted(int loop);
    void OnHit_Begin(TileBase& tile, Vec3 position);
    void OnTileHold(TileBase& tile, Vec3 position);
    void OnShieldHit_Fake(TileBase& tile, Vec3 position);
    void OnMissed(TileBase& tile, Vec3 position);
    void OnLose(const OnLoseContext& context);
    void OnReplay(const ReplaySignal&) { per_streak = 0; }
    OnTileHit_PointerDownArgs ProcessNoteHitPrecision(TileBase& tile, Vec3 position);
    void PerfectStreak(HitPrecision hit);
    void ResetPerfectStreak();
    static void CountHitStatus(HitPrecision hit);

    engine::Ref<GamePlayCore> core_;
    float margin_ = 0;  // by which each judgement of this round is wider than usual
    std::unordered_map<int, OnTileHit_PointerDownArgs> judged_;  // by the note's order
    int per_streak = 0;
    SignalBus* _signalBus = nullptr;
};

}  // namespace game
