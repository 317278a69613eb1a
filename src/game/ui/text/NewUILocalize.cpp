/*
 * Writes a key's text into the label at the first frame, at each later enabling, and whenever the
 * language changes while it is enabled.
 */
#include "game/ui/text/NewUILocalize.h"

#include "engine/base/text/Text.h"
#include "engine/ui/Label.h"
#include "game/ui/LocalizationData.h"

namespace game {

engine::Label& NewUILocalize::Text() {
    if (!lbl_) lbl_ = Owner().Get<engine::Label>();
    return *lbl_;
}

void NewUILocalize::SetValue(std::string_view value) {
    if (!value.empty()) Text().text = engine::Trim(std::string(value) + " " + additionalText);
}

void NewUILocalize::OnLocalize() {
    // Without a key, the label's first words become the key and stay so, as the label itself will
    // soon say something else.
    if (key.empty()) key = Text().text;
    if (!key.empty()) SetValue(TextOfKey());
}

std::string NewUILocalize::TextOfKey() const {
    std::string text = LocalizationData::Get(key, defaultText);
    // Capitals come before the tags, which would otherwise be capitalised too.
    if (toUpper) text = engine::ToUpper(text);
    if (isItalic) text = "<i>" + text + "</i>";
    return isBold ? "<b>" + text + "</b>" : text;
}
std::string NewUILocalize::FirstText() const { return key.empty() ? Owner().Get<engine::Label>()->text : TextOfKey(); }

void NewUILocalize::OnEnabled() {
    LocalizationData::OnLocalize() += {this, &NewUILocalize::OnLocalize};
    // The language may have changed while this was disabled.
    if (mStarted_) OnLocalize();
}
void NewUILocalize::OnFirstFrame() {
    mStarted_ = true;
    OnLocalize();
}
void NewUILocalize::OnDisabled() { LocalizationData::OnLocalize() -= {this, &NewUILocalize::OnLocalize}; }

}  // namespace game
