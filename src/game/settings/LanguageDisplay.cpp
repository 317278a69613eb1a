#include "game/settings/LanguageDisplay.h"

#include "game/assets/labels/AddressableAssetsDatabase.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/kit/utilities/Contains.h"
#include "game/ui/LocalizationData.h"

namespace game {

void LanguageDisplay::OnEnabled() {
    LocalizationData::OnLocalize() += {this, &LanguageDisplay::UpdateLanguage};
    UpdateLanguage();
}

void LanguageDisplay::OnDisabled() { LocalizationData::OnLocalize() -= {this, &LanguageDisplay::UpdateLanguage}; }

std::string LanguageDisplay::LanguageOfTexts() {
    const std::string& chosen = LocalizationData::CurrentLanguage();
    return Contains(LocalizationData::LanguagesWithTexts(), chosen) ? chosen : "English";
}

// Each language is named in its own words, so that players who have chosen a foreign one by mistake find theirs again.
void LanguageDisplay::UpdateLanguage() {
    const std::string shown = language.empty() ? LanguageOfTexts() : language;
    Say(txtLanguage, LocalizationData::Get("language." + shown, shown));
    flag_.Hide(imgLanguageFlag);
    if (const std::string* icon = ConfigManager::Instance().GameConfigs().supportedLanguages.Find(shown)) {
        flag_.Show(imgLanguageFlag, AddressableAssetsDatabase::GetLanguageFlag(*icon));
    }
}

}  // namespace game
