#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Label;
class Sprite;
}  // namespace engine

namespace game {

struct MascotStartingInfo {
    engine::Ref<engine::Sprite> mascotSprite, messageBubbleSprite;
    engine::Color messageTextColor;
    DESCRIBED(MascotStartingInfo, mascotSprite, messageBubbleSprite, messageTextColor)
};

// Says how hard a song is; each difficulty has its own animal.
class MascotStartingUI : public engine::Component {
public:
    std::map<std::string, MascotStartingInfo> mascotInfos;
    engine::Ref<engine::Image> mascotImage, messageBubble;
    engine::Ref<engine::Label> messageText;

    void SetMascotUI(const std::string& mascotKey, const std::string& message);

    DESCRIBED(MascotStartingUI, mascotInfos, mascotImage, messageBubble, messageText)
};

}  // namespace game
