#include "game/settings/ChooseLanguagePopUp.h"

#include "engine/ui/widgets/Button.h"
#include "game/kit/bus/MessageBus.h"
#include "game/settings/LanguageDisplay.h"
#include "game/ui/LocalizationData.h"

namespace game {

void ChooseLanguagePopUp::OnSet(const engine::Any&) {
    for (engine::Entity* row : _container->Children()) engine::Destroy(*row);
    for (const std::string& language : LocalizationData::LanguagesWithTexts()) {
        engine::Entity& row = engine::Copy(*_rowTemplate, _container.Get());
        row.name = row.Get<LanguageDisplay>()->language = language;
        row.Get<LanguageDisplay>()->UpdateLanguage();
        row.Find("Tick")->SetActive(language == LanguageDisplay::LanguageOfTexts());
        row.Get<engine::Button>()->clicked += {*this, [this, language] {
                                                   LocalizationData::SetLanguage(language);
                                                   MessageBus::Announce({MessageBusType::LanguageChanged, {}});
                                                   OnClose();
                                               }};
    }
}

}  // namespace game
