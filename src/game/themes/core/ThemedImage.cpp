#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "game/themes/core/ThemeSkin.h"

namespace game {

// Lets the image beside it show a picture of the theme that is worn, if that has one.
class ThemedImage : public engine::Component {
public:
    std::string picture;  // as the skin names it: "tiles/start"
    DESCRIBED(ThemedImage, picture)

private:
    void OnEnabled() override {
        const ThemeSkin* skin = ThemeSkin::Worn();
        if (engine::Sprite* own = skin ? skin->Picture(picture) : nullptr) Owner().Get<engine::Image>()->sprite = own;
    }
};

}  // namespace game
