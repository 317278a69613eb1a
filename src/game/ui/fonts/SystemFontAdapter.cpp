/*
 * Hands the label's font to the replacer on the first frame, and does nothing when no label stands
 * beside it.
 */
#include "game/ui/fonts/SystemFontAdapter.h"

#include "engine/ui/Label.h"
#include "game/ui/fonts/SystemFontReplacer.h"

namespace game {

void SystemFontAdapter::OnFirstFrame() {
    if (const auto* label = Owner().Get<engine::Label>()) SystemFontReplacer::RegisterAndApplyFont(label->Look().font);
}

}  // namespace game
