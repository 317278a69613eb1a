#pragma once
#include "engine/scene/Component.h"

namespace engine {
struct Color;
class Graphic;
class Image;
class Label;
class Sprite;
}  // namespace engine

namespace game {

// The looks of a sticker: it wears the colour of its set.
class ArtistSticker : public engine::Component {
public:
    std::map<std::string, engine::Color> _setColors;
    std::vector<engine::Ref<engine::Graphic>> _coloured;
    engine::Ref<engine::Label> _name;

    void Show(const std::string& setId, const std::string& name) const;
    DESCRIBED(ArtistSticker, _setColors, _coloured, _name)
};

void ShowPicture(engine::Image& image, engine::Ref<engine::Sprite> picture);  // none: nothing at all

// An object that is on in one state of a full page, and off in the other.
struct ActiveWhen {
    engine::Ref<engine::Entity> object;
    bool isActive = true;
    DESCRIBED(ActiveWhen, object, isActive)
    static void Apply(const std::vector<ActiveWhen>& objects, bool state);
};

}  // namespace game
