#include "game/ui/widgets/texts/UITextHelper.h"

#include "engine/base/text/Text.h"
#include "engine/ui/Label.h"
#include "game/kit/logging/LogV2.h"

namespace game {

void UITextHelper::OnEnabled() {
    if (!uiText) uiText = Owner().Get<engine::Label>();
    if (uiText) LogV2::LogError(std::to_string(engine::TextLength(uiText->text)));
}

}  // namespace game
