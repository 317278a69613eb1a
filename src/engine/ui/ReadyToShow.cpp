#include "engine/ui/ReadyToShow.h"

#include <deque>

#include "engine/base/AtLoad.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/TextureFile.h"
#include "engine/draw/material/Material.h"
#include "engine/draw/material/Shader.h"
#include "engine/scene/reading/Needs.h"
#include "engine/time/Clock.h"
#include "engine/time/LongFrames.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"

namespace engine {
namespace {

constexpr double kPatience = 1;  // seconds; then the frame that shows it does the rest
constexpr double kEnough = 4;    // milliseconds of a frame, with all that it does besides

using Pictures = std::vector<Ref<Texture>>;

template <class T>
void FindSeen(const Entity& object, std::vector<Ref<T>>& found) {
    for (T* one : object.GetAll<T>()) found.emplace_back(*one);
    for (std::size_t i = 0; i < object.ChildCount(); ++i) {
        if (object.Child(i).OwnActive()) FindSeen(object.Child(i), found);
    }
}

void AddTexturesOf(const Material& material, Pictures& pictures) {
    const Shader* shader = material.GetShader();
    if (!shader) return;
    for (const Shader::Property& property : shader->Properties()) {
        if (property.kind != Shader::Kind::Texture) continue;
        if (Texture* texture = material.GetTexture(property.name)) pictures.emplace_back(*texture);
    }
}

Texture* PictureOf(const RawImage& image) { return image.texture.Get(); }
Texture* PictureOf(const auto& one) { return one.sprite ? one.sprite->GetTexture() : nullptr; }

template <class T>
void AddPictures(const Entity& object, Pictures& pictures) {
    std::vector<Ref<T>> seen;
    FindSeen(object, seen);
    for (const Ref<T>& one : seen) {
        if (Texture* picture = PictureOf(*one)) pictures.emplace_back(*picture);
        if (one->material) AddTexturesOf(*one->material, pictures);
    }
}
Pictures PicturesOf(const Entity& object) {
    Pictures pictures;
    AddPictures<Image>(object, pictures);
    AddPictures<RawImage>(object, pictures);
    AddPictures<SpriteRenderer>(object, pictures);
    return pictures;
}

// The first frame of a scene would otherwise decode what it shows by itself, and a backdrop alone takes 30 ms.
Task<> DecodeFirstPictures(std::vector<Entity*> roots) {
    if (!AreFramesDrawn()) co_return;
    Pictures all;
    for (const Entity* root : roots) {
        if (root->OwnActive()) std::ranges::copy(PicturesOf(*root), std::back_inserter(all));
    }
    co_await DecodeFirst(std::move(all));
}
AT_LOAD((BeforeShown() = &DecodeFirstPictures) != nullptr);

void DrawLetters(const Label& label, float density, TextLayout& layout) {
    const auto* first = label.Owner().Get<IFirstText>();
    TextStyle look = label.Look();
    look.fits = look.shortens = look.wraps = false;
    layout.Set(first ? first->FirstText() : label.text, look, Vec2(0), density);
}

}  // namespace

Task<> ReadyToShow(Ref<Entity> original, Ref<Entity> parent) {
    if (!AreFramesDrawn() || !original || !parent) co_return;
    const Task<> pictures = DecodeFirst(PicturesOf(*original));
    const double end = TheClock().Real() + kPatience;
    const float density = std::max(Canvas::PixelsOf(*parent), 0.001f);
    std::vector<Ref<Label>> labels;
    FindSeen(*original, labels);
    std::deque<TextLayout> layouts;  // hold the letters
    for (const Ref<Label>& label : labels) {
        if (TheLongFrames().Busy() > kEnough) co_await NextFrame();
        if (TheClock().Real() >= end) co_return;
        if (label) DrawLetters(*label, density, layouts.emplace_back());
    }
    co_await pictures;
}

}  // namespace engine
