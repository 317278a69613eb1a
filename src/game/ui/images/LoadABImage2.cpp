#include "game/ui/images/LoadABImage2.h"

#include "engine/ui/Image.h"
#include "game/kit/utilities/DeviceUtils.h"

namespace game {
namespace {

using SpriteRef = engine::Ref<engine::Sprite>;

}  // namespace

engine::Image& LoadABImage2::Target() {
    if (!img) img = Owner().Get<engine::Image>();
    return *img;
}

void LoadABImage2::Load() {
    if (link.empty() || !DeviceUtils::HasInternet()) return;
    Target().sprite = defaultSprite;
    isLoadSuccess = false;
    Request<engine::Sprite>([this, requested = link](const SpriteRef& loaded) {
        if (requested != link || !img) return;
        img->sprite = loaded;
        img->keepsAspect |= isForcePreventAspect;
        isLoadSuccess = true;
    });
}

void LoadABImage2::UpdateABLink(std::string newLink) {
    if (newLink.empty()) return ClearLink(static_cast<bool>(defaultSprite));
    if (std::exchange(link, newLink) != newLink) Load();
}

void LoadABImage2::ClearLink(bool setDefault) {
    link.clear();
    if (setDefault) Target().sprite = defaultSprite;
}

}  // namespace game
