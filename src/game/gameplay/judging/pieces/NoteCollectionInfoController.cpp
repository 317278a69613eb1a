/*
 * Keeps one item of the scene as a hidden template and shows a new copy beside it for each
 * positive count.
 */
#include "game/gameplay/judging/pieces/NoteCollectionInfoController.h"

#include "game/gameplay/judging/pieces/NoteCollectionInfoItem.h"

namespace game {

void NoteCollectionInfoController::OnCreated() {
    if (_infoItemPrefab) _infoItemPrefab->Owner().SetActive(false);
}

void NoteCollectionInfoController::SetData(int noteCount, bool) {
    if (noteCount <= 0 || !_infoItemPrefab) return;
    engine::Entity& item = engine::Copy(_infoItemPrefab->Owner(), _infoItemPrefab->Owner().Parent());
    // The template is kept switched off, so the copy is switched on before its effect starts.
    item.SetActive(true);
    item.Get<NoteCollectionInfoItem>()->PlayShowEffect(noteCount);
}

}  // namespace game
