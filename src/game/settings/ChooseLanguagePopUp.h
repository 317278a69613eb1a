#pragma once
#include "game/ui/views/SVView.h"

namespace game {

// Offers the languages that have texts.
class ChooseLanguagePopUp : public SVView {
public:
    engine::Ref<engine::Entity> _container, _rowTemplate;
    void OnSet(const engine::Any& given) override;
    void OnKeyBack() override { OnClose(); }
    DESCRIBED(ChooseLanguagePopUp, _container, _rowTemplate)
};

}  // namespace game
