// Has workers decode what a loaded scene shows at once, before it comes to life. Its first frame would else do that by
// itself, and a backdrop alone takes 30 ms.
#include "engine/draw/Drawing.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/gpu/TexturePlaces.h"
#include "engine/scene/Entity.h"
#include "engine/scene/reading/Needs.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"

namespace engine {
namespace {

constexpr double kLongest = 1;  // seconds; then the frame does the rest

const Sprite* SpriteOf(const Component& component) {
    if (const auto* renderer = dynamic_cast<const SpriteRenderer*>(&component)) return renderer->sprite.Get();
    const auto* image = dynamic_cast<const Image*>(&component);
    return image ? image->sprite.Get() : nullptr;
}

void FindShown(const Entity& object, std::vector<Ref<Texture>>& pictures) {
    if (!object.OwnActive()) return;
    for (const Component* component : object.Components()) {
        const Sprite* sprite = SpriteOf(*component);
        Texture* picture = sprite ? sprite->GetTexture() : nullptr;
        if (picture && !picture->IsDecoded()) pictures.emplace_back(*picture);
    }
    for (std::size_t i = 0; i < object.ChildCount(); ++i) FindShown(object.Child(i), pictures);
}

Task<> DecodeFirstPictures(std::vector<Entity*> roots) {
    if (!TheGpu().Ready() || !TheDrawing().eachFrame) co_return;
    std::vector<Ref<Texture>> pictures;
    for (const Entity* root : roots) FindShown(*root, pictures);
    for (const Ref<Texture>& picture : pictures) TexturePlaces::DecodeSoon(*picture);
    const auto isWaitedFor = [](const Ref<Texture>& picture) { return picture && !picture->IsDecoded(); };
    const double latest = TheClock().Real() + kLongest;
    while (TheClock().Real() < latest && std::ranges::any_of(pictures, isWaitedFor)) co_await NextFrame();
}

const bool added = (BeforeShown() = &DecodeFirstPictures) != nullptr;

}  // namespace
}  // namespace engine
