#pragma once
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/skeletons/Skeleton.h"
#include "game/safemode/vellotap/notes/BezierCalc.h"
#include "game/safemode/vellotap/notes/BezierPathManager.h"
#include "game/safemode/vellotap/notes/NoteBase.h"

namespace game::vellotap {

enum class SingleType : int { None, Heart, Blue, Pink };
DESCRIBED_ENUM(SingleType, None, Heart, Blue, Pink)

// A moth, blue from the left and pink from the right, or a heart, which costs nothing to miss. Some come on winding
// ways.
class SingleNote final : public NoteBase {
public:
    engine::Ref<engine::SpriteRenderer> _sprEnemy;  // the heart
    engine::Ref<CheckHitNote> _checkHitNote;
    std::map<SingleType, engine::Ref<engine::Sprite>> _dictSpriteEnemy, _dictSpriteEnemyHit;
    std::map<SingleType, engine::Ref<engine::Skeleton>> _dictAnimEnemy;  // one for each, so that none is built anew
    engine::Ref<BezierPathManager> _bezierPathManager;

    CheckHitNote& GetCheckHitNote() const override { return *_checkHitNote; }
    void Setup(const NoteRef& data) override;
    void OnHit() override;
    DESCRIBED(SingleNote, _sprEnemy, _checkHitNote, _dictSpriteEnemy, _dictSpriteEnemyHit, _dictAnimEnemy,
              _bezierPathManager)

private:
    void OnEnabled() override;
    void Step() override;
    void FindWay();
    engine::Routine ReturnLater(bool isHeart);
    BezierCurve way_;
    BezierArcLUT table_;
    float sHit = 0;  // the way from its start to the tap line
};

}  // namespace game::vellotap
