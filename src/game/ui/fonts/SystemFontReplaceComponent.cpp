/*
 * Waits until a worker has listed the device's fonts, then sets the names, chooses the fallback
 * and starts to follow changes of language.
 */
#include "game/ui/fonts/SystemFontReplaceComponent.h"

#include "engine/ui/Canvas.h"
#include "game/kit/logging/LogV2.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/fonts/SystemFontReplacer.h"

namespace game {

engine::Routine SystemFontReplaceComponent::SetUp() {
    co_await SystemFontReplacer::ListFonts(fontNameAsset);
    try {
        // Must come before the update, which returns at once when it has no names.
        SystemFontReplacer::SetFontNameAsset(fontNameAsset);
        SystemFontReplacer::UpdateFallbackFont();
        LogV2::Log("[SystemFontReplaceComponent] Font set-up finished.");
    } catch (const std::exception& failure) {
        // The failure ends here, so the component still subscribes below and the next change of
        // language tries again.
        LogV2::LogWarning(std::string("[SystemFontReplaceComponent] Font set-up failed: ") + failure.what());
    }
    LocalizationData::OnLocalize() += {this, &SystemFontReplaceComponent::OnLanguageChanged};
}

void SystemFontReplaceComponent::OnDisabled() {
    LocalizationData::OnLocalize() -= {this, &SystemFontReplaceComponent::OnLanguageChanged};
}

void SystemFontReplaceComponent::OnLanguageChanged() {
    SystemFontReplacer::UpdateFallbackFont();
    if (!rebuildCanvases) return;
    for (engine::Canvas* canvas : engine::TheWorld().FindAll<engine::Canvas>()) {
        // A canvas that is off stays off; without this check the lines below would switch it on.
        if (!canvas->Enabled()) continue;
        canvas->SetEnabled(false);
        canvas->SetEnabled(true);
    }
}

}  // namespace game
