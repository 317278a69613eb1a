#include "game/devtools/panel/switches/GMSwitchKey.h"

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace game {

void GMSwitchKey::Show(const std::string& text, bool isOn) {
    label->text = text;
    lamp->SetSprite(isOn ? lampOn : lampOff);
}

}  // namespace game
