#include "game/safemode/quillarc/menu/ButtonSongGenre.h"

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Button.h"
#include "game/safemode/quillarc/sound/AudioManager.h"
#include "game/ui/LocalizationData.h"

namespace game::quillarc {

void ButtonSongGenre::Setup(const std::string& name, engine::Delegate<void(ButtonSongGenre&)> onClick) {
    genreName = name;
    onClickCallback = std::move(onClick);
    if (genreText) genreText->text = LocalizationData::Get("home.filter." + name, name);
    if (!button) return;
    button->clicked.Clear();
    button->clicked += {this, &ButtonSongGenre::OnClick};
}
void ButtonSongGenre::OnClick() {
    if (onClickCallback) onClickCallback(*this);
    if (AudioManager* audio = AudioManager::Instance()) audio->PlaySFXButton();
}
void ButtonSongGenre::Tint(engine::Color color, bool isActive) {
    if (face) face->color = color;
    if (genreText) genreText->color = isActive ? textActive : textNormal;
}

}  // namespace game::quillarc
