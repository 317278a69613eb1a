/*
 * Dresses a pooled note as a moth or a heart and brings it down straight or along a curve. For a
 * winding note, Setup prepares the curve, its length table and the distance to the tap line; Step
 * then places the note by the distance s and watches for a miss or the end of the way. A hit
 * starts a routine that returns the note to its pool.
 */
#include "game/safemode/vellotap/notes/SingleNote.h"

#include "game/safemode/vellotap/play/GamePlayController.h"

namespace game::vellotap {

void SingleNote::OnEnabled() {
    NoteBase::OnEnabled();
    Listen(*_checkHitNote, _checkHitNote->OnHit, {this, &SingleNote::OnHit});
}

void SingleNote::Setup(const NoteRef& data) {
    NoteBase::Setup(data);
    _checkHitNote->Reset(data);
    const bool isHeart = data->IsHeart();
    const SingleType kind = isHeart                        ? SingleType::Heart
                            : data->lane == NoteLane::Left ? SingleType::Blue
                                                           : SingleType::Pink;
    _sprEnemy->Owner().SetActive(isHeart);
    if (isHeart) _sprEnemy->sprite = _dictSpriteEnemy[kind];
    // The figures are all kept and only switched, so one left on by the note's last use goes off
    // here.
    for (const auto& [type, figure] : _dictAnimEnemy) figure->Owner().SetActive(type == kind);
    _checkHitNote->spriteHit = isHeart ? nullptr : _dictSpriteEnemyHit[kind];
    damage = isHeart ? 0 : 1;
    if (_bezierType != BezierType::Straight) FindWay();
}

void SingleNote::FindWay() {
    const BezierPath* path = _bezierPathManager->GetBezierPath(static_cast<int>(_bezierType));
    if (!path) {  // without a winding way it comes straight down
        // With the type set back to straight, Step leaves the note's course to the base class.
        _bezierType = BezierType::Straight;
        return;
    }
    way_ = noteData->lane == NoteLane::Left ? BezierCurve{path->p0Left, path->p1Left, path->p2Left, path->p3Left}
                                            : BezierCurve{path->p0Right, path->p1Right, path->p2Right, path->p3Right};
    // The table turns distance travelled into the curve's parameter, so equal steps of s cover
    // equal lengths even where the curve's points lie unevenly.
    table_ = BezierArcLUT::Build(way_, 96);
    s = 0;
    Owner().SetLocalPosition(way_.p0);
    float tHit = 0;
    BezierCalc::TryFindTHit(way_, _gamePlayController->TapLine().y, _posX, tHit, 128, 24);
    sHit = BezierCalc::ArcLengthToT(way_, tHit, 200);
    _timeToPerfectZone = BezierCalc::CalcTimeToPerfectZone(way_, tHit, _gamePlayController->Speed(), 240);
}

void SingleNote::Step() {
    NoteBase::Step();
    if (_bezierType == BezierType::Straight || !noteData) return;
    Owner().SetLocalPosition(way_.At(table_.ToT(s)));
    // The note counts as missed one unit beyond the tap line: with sHit at 7, from 8 on. A heart
    // just travels to the end of its way.
    if (s >= sHit + 1 && !_isMiss && !noteData->IsHeart() && !_isHit) {
        OnMiss();
        ReportMiss();
    }
    if (s >= table_.totalLen) ReturnNote();
}

void SingleNote::OnHit() {
    NoteBase::OnHit();
    // Only the first hit starts the routine, so the note is not returned twice and a heart does
    // not heal twice.
    if (std::exchange(_isHit, true)) return;
    Start(ReturnLater(noteData->IsHeart()));
}
engine::Routine SingleNote::ReturnLater(bool isHeart) {
    if (isHeart) {
        co_await engine::Seconds(0.1);
        _gamePlayController->HealHP();
    } else {
        // Waiting a frame lets the hit that is being handled finish before the note goes back.
        co_await engine::NextFrame();
    }
    ReturnNote();
}

}  // namespace game::vellotap
