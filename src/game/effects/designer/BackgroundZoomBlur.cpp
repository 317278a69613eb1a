/*
 * Photographs a blurred copy of the backdrop once and shows the picture in an interface box. A
 * temporary camera far from the scene draws the copy into a texture, and both are removed after
 * the capture. The texture stays until this component is destroyed.
 */
#include "game/effects/designer/BackgroundZoomBlur.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Texture.h"
#include "engine/draw/material/Material.h"
#include "engine/scene/World.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/RectBox.h"
#include "game/effects/designer/Tools.h"

namespace game {
namespace {

constexpr float kOutOfSight = 10000;  // where the blurred copy is photographed

}  // namespace

void BackgroundZoomBlur::OnFirstFrame() {
    const engine::Camera* main = engine::Camera::Main();
    if (!main || !originalBackground || !originalBackground->Get<engine::Renderer>() || !newRectangle) return;
    // At least one pixel each way, so a box without a size still gets a usable texture.
    const glm::ivec2 size = glm::max(engine::RectBox::Need(newRectangle->Owner()).Size(), engine::Vec2(1));
    newRectangle->texture = renderTexture = &engine::Texture::MakeTarget(size.x, size.y);

    engine::Entity& studio = engine::Create("RenderCamera");
    studio.SetPosition({kOutOfSight, 0, -10});
    auto& camera = studio.Add<engine::Camera>();
    // A smaller orthographic size sees less of the scene, which enlarges it: 6 with a zoom of 1.5
    // becomes 4.
    camera.orthographicSize = main->orthographicSize / zoomFactor;
    camera.target = renderTexture;

    engine::Entity& copy = engine::Copy(*originalBackground, &studio);
    copy.SetPosition({kOutOfSight, 0, 0});
    engine::Material& blur = copy.Get<engine::Renderer>()->OwnMaterial();
    blur.SetShader(blurShader);
    blur.Set("_BlurSize", blurSize);
    // Tries again each frame until the capture succeeds; destroying the studio sooner would leave
    // no picture.
    camera.Start([&studio]() -> engine::Routine {
        while (!engine::TheDrawing().Capture()) co_await engine::NextFrame();  // draws with all cameras, once it can
        DestroyAfter(studio, 0);
    });
}

void BackgroundZoomBlur::OnDestroyed() {
    if (renderTexture) renderTexture->Destroy();
}

}  // namespace game
