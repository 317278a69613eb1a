/*
 * Writes one alpha over that of each graphic found below, so differing values are not kept.
 */
#include "game/ui/widgets/SetAlphaInEditor.h"

#include "engine/ui/Graphic.h"

namespace game {

void SetAlphaInEditor::SetAlpha(float alpha) const {
    for (engine::Graphic* graphic : Owner().GetAllBelow<engine::Graphic>()) graphic->SetAlpha(alpha);
}

}  // namespace game
