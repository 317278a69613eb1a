#include "engine/ui/ReadyToShow.h"

#include <deque>

#include "engine/draw/Drawing.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/Sprite.h"
#include "engine/time/Clock.h"
#include "engine/time/LongFrames.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace engine {
namespace {

constexpr double kPatience = 1;  // seconds
constexpr double kEnough = 4;    // milliseconds of a frame, with all that it does besides

template <class T>
void FindSeen(const Entity& object, std::vector<Ref<T>>& found) {
    for (T* one : object.GetAll<T>()) found.emplace_back(*one);
    for (std::size_t i = 0; i < object.ChildCount(); ++i) {
        if (object.Child(i).OwnActive()) FindSeen(object.Child(i), found);
    }
}

bool IsDecoded(const Ref<Image>& image) {
    const Texture* picture = image && image->sprite ? image->sprite->GetTexture() : nullptr;
    return !picture || picture->IsDecoded();
}

void DrawLetters(const Label& label, float density, TextLayout& layout) {
    const auto* first = label.Owner().Get<IFirstText>();
    TextStyle look = label.Look();
    look.fits = look.shortens = look.wraps = false;
    layout.Set(first ? first->FirstText() : label.text, look, Vec2(0), density);
}

}  // namespace

Task<> ReadyToShow(Ref<Entity> original, Ref<Entity> parent) {
    if (!TheGpu().Ready() || !TheDrawing().eachFrame || !original || !parent) co_return;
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
    std::vector<Ref<Image>> images;
    if (original) FindSeen(*original, images);
    while (!std::ranges::all_of(images, &IsDecoded) && TheClock().Real() < end) co_await NextFrame();
}

}  // namespace engine
