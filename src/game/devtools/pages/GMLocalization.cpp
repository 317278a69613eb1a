#include "game/devtools/pages/GMLocalization.h"

#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Dropdown.h"
#include "engine/ui/widgets/TextField.h"
#include "engine/ui/widgets/Toggle.h"
#include "game/ui/LocalizationData.h"

namespace game {
namespace {

constexpr const char *PREF_DEBUG_LOCALIZATION = "PREF_DEBUG_LOCALIZATION",
                     *PREF_DEBUG_LOCALIZATION_URL = "PREF_DEBUG_LOCALIZATION_URL";

using engine::ThePreferences;

std::string Or(std::string link, const std::string& fallback) {
    return engine::Trim(link).empty() ? fallback : std::move(link);
}
std::string DEFAULT_URL() { return engine::TheSettings().Text("developer.texts_url"); }
std::string Kept() { return Or(ThePreferences().Text(PREF_DEBUG_LOCALIZATION_URL), DEFAULT_URL()); }
void Keep(std::string link) {
    ThePreferences().SetText(PREF_DEBUG_LOCALIZATION_URL, std::move(link));
    ThePreferences().Save();
}

}  // namespace

void GMLocalization::OnEnabled() {
    isTest->SetSilently(ThePreferences().Int(PREF_DEBUG_LOCALIZATION) == 1);
    const std::vector<std::string> names = LocalizationData::LanguagesWithTexts();
    const auto current = std::ranges::find(names, LocalizationData::CurrentLanguage());
    languages->SetOptions(names);
    languages->SetSilently(current == names.end() ? 0 : static_cast<int>(current - names.begin()));
    OnCancelClick();
}
void GMLocalization::ChangeUpdateState(bool isUpdate) {
    isUpdateMode = isUpdate;
    updateText->text = isUpdate ? "OK" : "Change Link";
    cancel->SetActive(isUpdate);
    reset->SetActive(isUpdate);
    link->SetInteractable(isUpdate);
}

void GMLocalization::OnToggle(bool isOn) const {
    ThePreferences().SetBool(PREF_DEBUG_LOCALIZATION, isOn);
    if (isOn) ThePreferences().SetText(PREF_DEBUG_LOCALIZATION_URL, Or(link->Text(), DEFAULT_URL()));
    ThePreferences().Save();
}
void GMLocalization::OnSelectLanguage(int index) const {
    const std::vector<std::string> names = LocalizationData::LanguagesWithTexts();
    if (index >= 0 && index < static_cast<int>(names.size()))
        LocalizationData::SetLanguage(names[static_cast<std::size_t>(index)]);
}

void GMLocalization::OnUpdateLinkClick() {
    if (!isUpdateMode) return ChangeUpdateState(true);
    std::string trimmed = engine::Trim(link->Text());
    if (trimmed.empty()) return;
    Keep(std::move(trimmed));
    OnCancelClick();
}
void GMLocalization::OnResetLinkClick() {
    Keep(DEFAULT_URL());
    OnCancelClick();
}
void GMLocalization::OnCancelClick() {
    link->SetTextSilently(Kept());
    ChangeUpdateState(false);
}
void GMLocalization::OnHideButtonClick() const {
    body->SetActive(!body->OwnActive());
    hideText->text = body->OwnActive() ? "Hide" : "Show";
}

}  // namespace game
