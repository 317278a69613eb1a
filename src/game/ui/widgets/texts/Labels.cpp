/*
 * Two components that act on being enabled: one logs the length of a label, the other fits a font
 * size to the number of characters.
 */
#include "game/ui/widgets/texts/Labels.h"

#include "engine/base/text/Text.h"
#include "engine/draw/TextRenderer.h"
#include "engine/ui/Label.h"
#include "game/config/app/GameConst.h"
#include "game/kit/logging/LogV2.h"
#include "game/ui/LocalizationData.h"

namespace game {

void UITextHelper::OnEnabled() {
    if (!uiText) uiText = Owner().Get<engine::Label>();
    // Goes out as an error, though it only tells a count.
    if (uiText) LogV2::LogError(std::to_string(engine::TextLength(uiText->text)));
}

void BestFitTextMesh::Refresh() {
    if (!textMesh) textMesh = Owner().Get<engine::TextRenderer>();
    // Kept from the first call on, as the size is overwritten below.
    if (!cacheFontSize) cacheFontSize = textMesh->style.size;
    const auto length = static_cast<float>(engine::TextLength(textMesh->text)), room = static_cast<float>(defineLength);
    // Size 30 with room for 12 and 16 characters gives 21.375, cut to 21.
    textMesh->style.size =
        room > 0 && room < length ? std::trunc(ratio * *cacheFontSize * room / length) : *cacheFontSize;
}

}  // namespace game
