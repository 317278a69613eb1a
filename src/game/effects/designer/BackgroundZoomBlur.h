#pragma once

namespace engine {
class RawImage;
class Texture;
}  // namespace engine

namespace game {

// Shows a still, zoomed and blurred picture of a backdrop in a box of the interface.
class BackgroundZoomBlur : public engine::Component {
public:
    engine::Ref<engine::Entity> originalBackground;
    engine::Ref<engine::RawImage> newRectangle;
    float blurSize = 0.02f, zoomFactor = 1.5f;
    std::string blurShader = "Custom/ZoomBlur";
    DESCRIBED(BackgroundZoomBlur, originalBackground, newRectangle, blurSize, zoomFactor, blurShader)

private:
    void OnFirstFrame() override;
    void OnDestroyed() override;
    engine::Ref<engine::Texture> renderTexture;
};

}  // namespace game
