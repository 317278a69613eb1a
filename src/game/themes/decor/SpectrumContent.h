#pragma once
#include "engine/scene/Component.h"

namespace engine {
class SpriteRenderer;
}  // namespace engine

namespace game {

// A column of a SpectrumController: cells above and below a line.
class SpectrumContent : public engine::Component {
public:
    std::vector<engine::Ref<engine::SpriteRenderer>> listTop, listBot;
    int numContent = 4;

    // In mode 0 the wave is above or below the line, in mode 1 on both sides. In mode 2 chance decides, anew after
    // `mode2_delay`.
    void Show(float val, int max, int mode, float mode2_delay);
    void PlayEffect(int numShowTop, int numShowBot) const;
    DESCRIBED(SpectrumContent, listTop, listBot, numContent)

private:
    double lastTime = 0;
    int showTop = 0, showBot = 0;
};

}  // namespace game
