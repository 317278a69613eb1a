/*
 * Shortens a label's text and gives the label the font shared by the whole run. OnCreated saves
 * the label's weight before it applies a font, as SetBold overwrites it; FollowLanguage puts it
 * back once the language is not one of LocalizeSetToNormal.
 */
#include "game/ui/text/TextTov.h"

#include "engine/base/text/Text.h"
#include "engine/ui/Label.h"
#include "game/app/GameSettingInitial.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/utilities/Contains.h"
#include "game/ui/LocalizationData.h"

namespace game {
namespace {

constexpr int kBold = 700;
constexpr std::array<std::string_view, 4> LocalizeSetToNormal{"japanese", "korean", "chinese (simplified)",
                                                              "chinese (traditional)"};

engine::PerRun<std::string> gameFont;

// The list is in lower case, so the language's name is lowered before it is compared.
bool HasOwnSigns() { return Contains(LocalizeSetToNormal, engine::ToLower(LocalizationData::CurrentLanguage())); }

}  // namespace

std::string& TextTov::currentFont() { return *gameFont; }

void TextTov::SetText(const std::string& text) {
    if (!label_) return;
    constexpr std::size_t kDots = 3;
    const auto limit = static_cast<std::size_t>(std::max(limitChar, 0));
    // With a limit of 10, a text of 15 keeps 7 characters and gets three dots, 10 in all.
    const bool isLong = limit > kDots && engine::TextLength(text) > limit;
    label_->text = isLong ? engine::TextPart(text, 0, limit - kDots) + "..." : text;
}

bool TextTov::isSetToFontBold() const {
    const GameSettingInitial* settings = GameSettingInitial::GetInstance(false);
    return label_ && settings && !settings->defaultBoldFont.empty() && label_->Look().weight >= kBold && HasOwnSigns();
}

void TextTov::SetBold(const std::string& font) {
    label_->font = font;
    label_->weight = kBold;
}

void TextTov::OnChangeFont(const std::string& newFont) {
    if (!label_ || !_isUseGameInitFont) return;
    // SetBold sets the weight as well as the font; other labels keep the font they have when the
    // new one is empty.
    if (isSetToFontBold()) SetBold(newFont);
    else if (!newFont.empty()) label_->font = newFont;
}

void TextTov::OnCreated() {
    label_ = Owner().Get<engine::Label>();
    if (label_) savedWeight_ = label_->weight;
    OnChangeFont(currentFont());
}

void TextTov::OnEnabled() {
    Listen(MessageBusType::LanguageChanged, {this, &TextTov::OnLanguageChanged});
    FollowLanguage();
}

void TextTov::FollowLanguage() {
    if (isSetToFontBold()) SetBold(currentFont());
    else if (label_ && !HasOwnSigns()) label_->weight = savedWeight_;
}

}  // namespace game
