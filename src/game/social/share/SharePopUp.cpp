#include "game/social/share/SharePopUp.h"

#include "engine/ui/Image.h"
#include "game/player/PlayerDataModel.h"
#include "game/social/SocialHelpers.h"
#include "game/ui/images/ImageFactory.h"

namespace game {

void SharePopUp::OnSet(const engine::Any& given) {
    r = given.Or(IResultShareRequest());
    texture->sprite = r.texture;
    SayName(title, r.title);
    SayName(description, r.description);
}

void SharePopUp::OnAfterHide() {
    texture->sprite = nullptr;
    ImageFactory::Remove(std::exchange(r, {}).image);
    SocialPost::Instance().EndProgress();
}

}  // namespace game
