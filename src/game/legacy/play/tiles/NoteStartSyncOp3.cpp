#include "game/legacy/play/tiles/NoteStartSyncOp3.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Entity.h"
#include "game/legacy/play/ZivuzEzuvazediGamePlaySyncOp3.h"
#include "game/legacy/play/field/NoctaviaSoundControlSyncOp3.h"
#include "game/legacy/play/field/OlderTileField.h"
#include "game/tiles/NoctaviaGameplayData.h"

namespace game {

void NoteStartSyncOp3::OnEnabled() {
    for (const auto change : {MessageBusType::ChangeTilesThems, MessageBusType::finishInitThemes}) {
        Listen(change, {this, &NoteStartSyncOp3::RedeshUI});
    }
    RedeshUI({});
}

void NoteStartSyncOp3::RedeshUI(const Message&) {
    const auto& scenery = NoctaviaGameplayData::Instance().currentThemes;
    const bool isThemed = OlderTileField::HasOwnTiles() && scenery && scenery->noteStart;
    tileStyles->sprite = isThemed ? scenery->noteStart : usual;
}

void NoteStartSyncOp3::Press() {
    OlderTileField& field = *Owner().GetAbove<OlderTileField>();
    field.gameplay->OnStartGame();
    field.audio1->ResetOnStart();
    Owner().SetActive(false);
}

void NoteStartSyncOp3::ResetForNewGame() {
    engine::TheTweens().Kill(Owner());
    Owner().SetActive(true);
}

}  // namespace game
