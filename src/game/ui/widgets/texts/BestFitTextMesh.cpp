/*
 * Reckons the font size from the one found at the first refresh, so repeated refreshes don't
 * shrink the text further.
 */
#include "game/ui/widgets/texts/BestFitTextMesh.h"

#include "engine/base/text/Text.h"
#include "engine/draw/TextRenderer.h"

namespace game {

void BestFitTextMesh::Refresh() {
    if (!textMesh) textMesh = Owner().Get<engine::TextRenderer>();
    if (!cacheFontSize) cacheFontSize = textMesh->style.size;
    const auto length = static_cast<float>(engine::TextLength(textMesh->text)), room = static_cast<float>(defineLength);
    // Size 40 with room for 10 and 20 characters gives 19. A defineLength of 0 keeps the first
    // size.
    textMesh->style.size =
        room > 0 && room < length ? std::trunc(ratio * *cacheFontSize * room / length) : *cacheFontSize;
}

}  // namespace game
