#include "game/ui/widgets/texts/TextArea.h"

#include "engine/ui/Label.h"

namespace game {

void TextArea::Show(std::string text) {
    lable->text = std::move(text);
    lable->Owner().SetActive(true);
}

void TextArea::Hide() {
    if (lable) lable->Owner().SetActive(false);
}

}  // namespace game
