#include "engine/ui/Label.h"
#include "game/songlists/commerce/VisualButtonAlbum.h"

namespace game {

using namespace engine;

// Counts the touches that a VisualButtonAlbum passes on, in the scene samples/gallery-song-shop.
class ShopGallery : public Component {
public:
    Ref<VisualButtonAlbum> once;
    DESCRIBED(ShopGallery, once)

private:
    void OnFirstFrame() override {
        once->touchCallback = {
            *this,
            [this] { once->Owner().Find("Text")->Get<Label>()->text = "Counts once: " + std::to_string(++touches_); }};
    }
    int touches_ = 0;
};

}  // namespace game
