#pragma once
#include "engine/scene/Asset.h"

namespace engine {
class Image;
class Sprite;
}  // namespace engine

namespace game {

class UIGradient;

// Backgrounds of cards: a gradient, a built-in sprite or one from a bundle.
class SongCard_BGStyle : public engine::Asset {
public:
    struct BGStyleInfo {
        std::string id;
        std::string url;                     // a bundle link; empty for a gradient
        engine::Ref<engine::Sprite> sprite;  // of the link, once it has arrived
        std::array<engine::Color, 4> connerColor;
        DESCRIBED(BGStyleInfo, id, url, sprite, connerColor)
    };
    std::vector<BGStyleInfo> listStyle;

    static SongCard_BGStyle* Api();
    // An id with "http" in it is the address of a picture. One that arrives later is shown if `isCurrent` still agrees.
    void ApplyStyle(engine::Ref<UIGradient> gradient, engine::Ref<engine::Image> image, const std::string& id,
                    std::function<bool()> isCurrent = nullptr);
    DESCRIBED(SongCard_BGStyle, listStyle)

private:
    static engine::Task<engine::Ref<engine::Sprite>> LoadSprite(engine::Ref<SongCard_BGStyle> self, std::string id);
};

}  // namespace game
