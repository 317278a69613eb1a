// How the older play's field meets a player who taps a little high or low.
#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/PictureTweens.h"
#include "game/legacy/play/ZivuzEzuvazediGamePlaySyncOp3.h"
#include "game/legacy/play/field/OlderTileField.h"
#include "game/legacy/play/tiles/NoteMultiSyncOp3.h"

namespace game {

void OlderTileField::IncreasePressSuccessSync(const NoteData& note, engine::Vec3 touchPos) {
    if (!variant_.meetsFinger) return;
    tileOderSync_ = note.noteOrder;
    const float y = ToField(touchPos).y - noteCamera->Owner().LocalPosition().y;
    if (note.noteOrder == 0 || cacheForContinue) {
        distanTouchFalse = 0;
        return SetReference(y);
    }
    const float delta = y - reference_;
    if (!offsets_.Corrects(delta)) return;
    SetReference(y);
    distanTouchFalse += delta;
    delta > 0 ? MoveUp(delta) : MoveDown(delta);
}

void OlderTileField::SetReference(float y) {
    reference_ = y;
    if (!pointStartLine->OwnActive()) return;
    pointStartLine->SetLocalPosition({0, y, 0});
    engine::FadeTo(*pointStartLine->Get<engine::SpriteRenderer>(), 0.4f, 0.3).From(0);
}

// Moves the tiles that are still to come. Those on the screen stay, so their taps no longer tell where the player aims.
void OlderTileField::MoveUp(float delta) {
    const float top = GetTopPositionY();
    for (const auto& note : listNoteActive_) {
        const float y = note->Owner().LocalPosition().y;
        if (y < top) note->isNotSyncNote = true;
        else if (note->isClickable) note->MoveTo(note->indexColumn, y + delta);
    }
}

// Coming tiles that would overlap those on the screen are left out, and later ones of the song take their place.
void OlderTileField::MoveDown(float delta) {
    constexpr float kMayOverlap = 50, kMayStandOut = 10, kShortest = 750;
    const float top = GetTopPositionY();
    const auto above = std::ranges::find_if(listNoteActive_,
                                            [top](const auto& note) { return note->Owner().LocalPosition().y >= top; });
    const std::vector<engine::Ref<NoteBase>> coming(above, listNoteActive_.end());
    listNoteActive_.erase(above, listNoteActive_.end());
    for (const auto& note : listNoteActive_) note->isNotSyncNote = true;

    cacheLastPosLimit = top;
    if (NoteBase* last = listNoteActive_.empty() ? nullptr : listNoteActive_.back().Get()) {
        const float foot = last->Owner().LocalPosition().y;
        const float over = foot + static_cast<float>(last->height) - top;
        auto* held = dynamic_cast<NoteMultiSyncOp3*>(last);
        if (held && over > kMayStandOut && static_cast<float>(held->height) > kShortest) {
            const float cut = std::max(static_cast<float>(held->height) - std::min(over, -delta), kShortest);
            held->ForceCut(cut);
            if (auto* other = dynamic_cast<NoteMultiSyncOp3*>(held->dual_note_referen.Get())) other->ForceCut(cut);
        }
        cacheLastPosLimit = foot + static_cast<float>(last->height);
    }

    int leftOut = 0;
    for (const auto& note : coming) {
        const float y = note->Owner().LocalPosition().y + delta;
        if (y >= cacheLastPosLimit - kMayOverlap) {
            if (const NoteBase* before = GetLastNoteActive()) AvoidLaneOf(*before, *note);
            note->MoveTo(note->indexColumn, y);
        } else if (note->data->isLastNote) {  // never left out: the song's end hangs on it
            note->isNotSyncNote = true;
        } else {
            leftOut += !note->isSilentNote;
            PushToPool(*note);
            continue;
        }
        listNoteActive_.push_back(note);
    }
    while (leftOut-- > 0) gameplay->GenerateNextTile2();
}

// No tile comes in the lane of the one before, as that one may still be held.
void OlderTileField::AvoidLaneOf(const NoteBase& before, NoteBase& note) {
    constexpr int kLast = ZivuzEzuvazediGamePlaySyncOp3::TILE_COLUMN - 1;
    const auto isIn = [&before](int lane) {
        return lane == before.indexColumn ||
               (before.dual_note_referen && lane == before.dual_note_referen->indexColumn);
    };
    NoteBase* other = note.dual_note_referen.Get();
    if (other == &before || (!isIn(note.indexColumn) && !(other && isIn(other->indexColumn)))) return;
    note.indexColumn = kLast - note.indexColumn;
    if (other) other->indexColumn = kLast - other->indexColumn;
}

// Takes back all moves. The camera goes along, so the first waiting tile stays where it is on the screen.
void OlderTileField::ResetPosContinue() {
    const NoteBase* first = GetLastNoteCanTouch();
    const float moved = first ? first->nativeY - first->Owner().LocalPosition().y : 0;
    for (const auto& note : listNoteActive_) {
        note->isNotSyncNote = false;
        note->MoveTo(note->indexColumn, note->nativeY);
    }
    engine::Entity& camera = noteCamera->Owner();
    camera.SetLocalPosition(camera.LocalPosition() + engine::Vec3(0, moved, 0));
    distanTouchFalse = 0;
    cacheLastPosLimit = std::numeric_limits<float>::lowest();
}

}  // namespace game
