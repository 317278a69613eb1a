#include "game/ui/text/TextTov.h"

#include "engine/base/Text.h"
#include "engine/ui/Label.h"
#include "game/kit/bus/MessageBus.h"
#include "game/ui/LocalizationData.h"

namespace game {

std::string_view TextTov::FontOf(std::string_view language) {
    static constexpr std::pair<std::string_view, std::string_view> fonts[] = {
        {"Japanese", "Noto Sans CJK JP"},
        {"Korean", "Noto Sans CJK KR"},
        {"Chinese (Simplified)", "Noto Sans CJK SC"},
        {"Chinese (Traditional)", "Noto Sans CJK TC"},
    };
    for (const auto& [name, font] : fonts) {
        if (name == language) return font;
    }
    return {};
}

void TextTov::SetText(const std::string& text) {
    if (!label_) return;
    constexpr std::size_t kDots = 3;
    const auto limit = static_cast<std::size_t>(std::max(limitChar, 0));
    const bool isLong = limit > kDots && engine::TextLength(text) > limit;
    label_->text = isLong ? engine::FromUtf16(engine::ToUtf16(text).substr(0, limit - kDots)) + "..." : text;
}

void TextTov::OnCreated() {
    label_ = Owner().Get<engine::Label>();
    if (label_) ownFont_ = label_->font;
}
void TextTov::OnEnabled() {
    MessageBus::Instance().Subscribe(MessageBusType::LanguageChanged, {this, &TextTov::OnLanguageChanged});
    FollowLanguage();
}
void TextTov::OnDisabled() {
    MessageBus* bus = MessageBus::GetInstance(false);
    if (bus) bus->Unsubscribe(MessageBusType::LanguageChanged, {this, &TextTov::OnLanguageChanged});
}
void TextTov::OnLanguageChanged(const Message& /*message*/) { FollowLanguage(); }
void TextTov::FollowLanguage() {
    if (!label_ || !_isUseGameInitFont) return;
    const std::string_view font = FontOf(LocalizationData::CurrentLanguage());
    label_->font = font.empty() ? ownFont_ : std::string(font);
}

}  // namespace game
