#include "game/legacy/play/tiles/NoteBonus.h"

#include "engine/motion/PictureTweens.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/legacy/play/field/OlderTileField.h"
#include "game/player/GlobalService.h"
#include "game/player/inventory/Counter.h"
#include "game/tiles/NoctaviaGameplayData.h"
#include "game/tiles/older/EventBoxInGameController.h"

namespace game {

void NoteBonus::Press() {
    if (isFinish_) return;
    FinishBox();
    AnalyticsHelper::LogNormalAnalytic("EventBox_Click");
    TheCounter().bonusTileHit = ++GlobalService::Instance().boxEventInGame;
    const OlderTileField& field = *Owner().GetAbove<OlderTileField>();
    if (field.boxController) field.boxController->PlayAnimation(sprite->Owner().Position());
}

void NoteBonus::FinishBox() {
    isFinish_ = true;
    for (const auto& part : {sprite, body}) engine::FadeTo(*part, 0.1f, 0.1);
}

// The box must go when its tile does: that one is used again, elsewhere.
void NoteBonus::OnFrame() {
    constexpr float kBelow = 300;
    if (!noteFollow_ || !noteFollow_->Owner().Active()) return engine::Destroy(Owner());
    if (isFinish_) return;
    const float y = noteFollow_->Owner().LocalPosition().y;
    const int column = NoctaviaGameplayData::GetIndexOfCouple(noteFollow_->indexColumn);
    Owner().SetLocalPosition({static_cast<float>(OlderTileField::tileWidth() * column), y, 0});
    if (Owner().GetAbove<OlderTileField>()->GetBottomPosition() > y + kBelow) FinishBox();
}

}  // namespace game
