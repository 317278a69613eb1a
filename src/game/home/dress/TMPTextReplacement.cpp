#include "game/home/dress/TMPTextReplacement.h"

#include "engine/ui/Label.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/text/TextTov.h"

namespace game {

void TMPTextReplacement::OnEnabled() {
    messages_.Add(MessageBusType::LanguageChanged, {*this, [this](const Message&) { CheckReplace(); }});
    Start(DelayTranslate());
}

engine::Routine TMPTextReplacement::DelayTranslate() const {
    co_await engine::Seconds(0.05);
    CheckReplace();
}

void TMPTextReplacement::CheckReplace() const {
    engine::Label* label = Owner().Get<engine::Label>();
    if (!label || !ShouldReplace() || Owner().Get<TextTov>()) return;
    if (shouldBoldAfterReplaced) label->weight = 800;
    if (const std::string& font = TMPFontAssetDownloader::fontAsset(); !font.empty()) {
        label->font = font;
        return;
    }
    if (LocalizationData::Has(label->text)) label->text = LocalizationData::Get(label->text);
    TextTov& replacement = Owner().Add<TextTov>();
    if (customFontAfterReplaced.empty()) return;
    replacement._isUseGameInitFont = false;
    label->font = customFontAfterReplaced;
}

}  // namespace game
