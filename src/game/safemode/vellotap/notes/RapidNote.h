#pragma once
#include "engine/motion/skeletons/Skeleton.h"
#include "game/safemode/vellotap/notes/NoteBase.h"

namespace game::vellotap {

// A cocoon between both lanes, to be hammered until its time is over. It hangs still while the blows keep coming.
class RapidNote final : public NoteBase {
public:
    enum class StateAnimation : std::uint8_t { idle, hit };
    engine::Ref<CheckHitNote> _checkHitNote;
    engine::Ref<engine::Skeleton> _skeletonAnimation;

    CheckHitNote& GetCheckHitNote() const override { return *_checkHitNote; }
    void Setup(const NoteRef& data) override;
    void OnHit() override;
    void OnMiss() override;
    DESCRIBED(RapidNote, _checkHitNote, _skeletonAnimation)

private:
    void OnEnabled() override;
    void Step() override;
    void Play(StateAnimation state) { _skeletonAnimation->Play(state == StateAnimation::hit ? "hit" : "idle", true); }
    void GoOn();  // lets it fall on after the last blow
    void End();
    float _timer = 0, _interval = 0.1f;  // since the last blow, and how long that may be
};

}  // namespace game::vellotap
