/*
 * Colours and names a sticker, puts a picture into an image, and switches a list of objects by one
 * state.
 */
#include "game/liveops/album/book/ArtistSticker.h"

#include "engine/scene/Entity.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/songs/SongTitle.h"

namespace game {

void ArtistSticker::Show(const std::string& setId, const std::string& name) const {
    const auto color = _setColors.find(setId);
    for (const auto& graphic : _coloured) {
        // A set without a colour leaves the graphics as they were.
        if (graphic && color != _setColors.end()) graphic->color = color->second;
    }
    if (_name) _name->text = ArtistNamed(name);
}

void ShowPicture(engine::Image& image, engine::Ref<engine::Sprite> picture) {
    image.SetEnabled(static_cast<bool>(picture));
    image.sprite = std::move(picture);
}

void ActiveWhen::Apply(const std::vector<ActiveWhen>& objects, bool state) {
    for (const ActiveWhen& one : objects) {
        // An object with isActive false is on when state is false, since the two are compared.
        if (one.object) one.object->SetActive(one.isActive == state);
    }
}

}  // namespace game
