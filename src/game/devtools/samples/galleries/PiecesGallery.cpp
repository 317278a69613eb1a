#include "engine/ui/Image.h"
#include "game/themes/shop/ThemeShopItem.h"
#include "game/tiles/TileColorize.h"

namespace game {

using namespace engine;

// Fills what does not fill itself in the scene samples/gallery-pieces.
class PiecesGallery : public Component {
public:
    Ref<TileColorize> colours;
    Ref<Image> held;
    Ref<ThemeShopDoubleItem> themes;
    DESCRIBED(PiecesGallery, colours, held, themes)

private:
    void OnFirstFrame() override {
        colours->Init("holder", {*this, [this] { held->color = colours->configItem->HoldColor(); }});
        const auto card = [](const std::string& name, ThemeShopItemState state) {
            const std::string cover = "https://pictures.noctavia.example/albums/" + name + ".png";
            return std::make_shared<ThemeShopItemData>(
                ThemeShopItemData{.themeId = name, .state = state, .coverUrl = cover});
        };
        themes->SetUp({card("storm", ThemeShopItemState::UNLOCKED), card("lanterns", ThemeShopItemState::LOCKED)});
    }
};

}  // namespace game
