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
    void OnCreated() override { ThemeSkin::OnChanged() += {this, &ThemedPicture::Show}; }
    void OnEnabled() override { Show(); }

    // A theme that goes takes its picture with it: what the data or others have chosen last is then back.
    void Show() {
        engine::Ref<engine::Sprite>& shown = Shown();
        if (shown != own_) usual_ = shown;
        const ThemeSkin* skin = ThemeSkin::Worn();
        own_ = skin ? skin->Picture(picture) : nullptr;
        shown = own_ ? own_ : usual_;
    }
    engine::Ref<engine::Sprite>& Shown() const {
        auto* image = Owner().Get<engine::Image>();
        return image ? image->sprite : Owner().Get<engine::SpriteRenderer>()->sprite;
    }

    engine::Ref<engine::Sprite> usual_, own_;
};

}  // namespace game
