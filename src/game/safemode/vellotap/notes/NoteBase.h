#pragma once
#include "engine/scene/Entity.h"
#include "game/kit/signals/Listener.h"
#include "game/safemode/vellotap/notes/CheckHitNote.h"
#include "game/safemode/vellotap/notes/NoteBaseMovement.h"

namespace game::vellotap {

class GamePlayController;

// A note on its way: waits at its start until the song's clock lets it go, comes down to the tap line, is hit or missed
// and goes back to its pool.
class NoteBase : public Listener {
public:
    float heightHead = 0.6f;  // how much of a long note's length its head takes
    float _posX = 1.2f;       // distance of its lane from the middle
    int damage = 1;           // hearts lost when it is missed
    engine::Ref<NoteBaseMovement> _movement;

    virtual CheckHitNote& GetCheckHitNote() const = 0;  // the main one
    virtual void Setup(const NoteRef& data);
    virtual void OnHit();
    void ReturnNote();
    virtual void OnMiss();
    void HandleAutoHit(bool rdLane);  // as if the player had hit it perfectly; in any lane if so wished
    const NoteRef& Data() const { return noteData; }
    DESCRIBED(NoteBase, heightHead, _posX, damage, _movement)

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override { Step(); }
    virtual void Step();
    void ReportMiss();

    engine::Ref<GamePlayController> _gamePlayController;
    NoteRef noteData;
    float _lengthNote = 0, _lengthNoteStart = 0;  // of a long note's body, in units
    bool _isHit = false;                          // hit, or over: it takes no further hit
    bool _isMiss = false;
    bool isHitRapid = false;  // it stands still, for as long as it is hammered
    bool _starRun = false;
    BezierType _bezierType = BezierType::Straight;
    float _timeToPerfectZone = 0;  // seconds from its start to the tap line
    float s = 0;                   // how far it has come on its winding way

private:
    void OnLoseGame();
    float GoingFor() const;
    void Prompt(float distance);
    bool _isTap = false, _showTextTap = false;  // the lesson's hand has shown how
};

}  // namespace game::vellotap
