#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Image.h"
#include "game/themes/core/ThemeSkin.h"

namespace game {

// Lets the image or sprite beside it show a picture of the theme that is worn, if that has one.
class ThemedPicture : public engine::Component {
public:
    std::string picture;  // as the skin names it: "tiles/start"
    DESCRIBED(ThemedPicture, picture)

private:
    void OnEnabled() override {
        const ThemeSkin* skin = ThemeSkin::Worn();
        engine::Sprite* own = skin ? skin->Picture(picture) : nullptr;
        if (!own) return;
        if (auto* image = Owner().Get<engine::Image>()) image->sprite = own;
        if (auto* renderer = Owner().Get<engine::SpriteRenderer>()) renderer->sprite = own;
    }
};

}  // namespace game
