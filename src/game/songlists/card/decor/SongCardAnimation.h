#pragma once
#include "engine/scene/Component.h"
#include "game/songlists/card/decor/HighScoreText.h"

namespace engine {
class CanvasGroup;
class Image;
class Label;
}  // namespace engine

namespace game {

// Fades in what only an open card shows, and drives every IEasedAnimatable below it.
class SongCardAnimation : public engine::Component {
public:
    std::vector<engine::Ref<engine::CanvasGroup>> _canvasGroups;
    std::vector<engine::Ref<engine::Image>> _fadeImages;  // hidden while the card is closed
    std::vector<engine::Ref<engine::Label>> _texts;

    static void FadeImage(engine::Image& image, float alpha);  // hidden at 0
    DESCRIBED(SongCardAnimation, _canvasGroups, _fadeImages, _texts)

private:
    void OnCreated() override;
    void OnProgress(float progress);
    std::vector<engine::Ref<IEasedAnimatable>> easedAnimatables_;
};

}  // namespace game
