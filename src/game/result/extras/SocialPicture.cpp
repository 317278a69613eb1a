#include "game/result/extras/SocialPicture.h"

#include "engine/draw/Sprite.h"
#include "engine/files/Settings.h"
#include "engine/ui/Image.h"
#include "engine/web/HostMap.h"
#include "game/social/profile/AvatarFrameLevelLoader.h"

namespace game {

void ShowSocialPicture(engine::Image& image, const std::string& accountId) {
    const std::string host = engine::TheSettings().Text("social.pictures");
    if (host.empty() || accountId.empty()) return;
    const auto show = [&image](engine::Ref<engine::Sprite> picture) {
        if (picture) image.SetSprite(picture);
    };
    ResourcesManager::LoadSpriteUrl(host + "/" + engine::EscapeUrl(accountId) + "/picture?type=normal", {image, show},
                                    {});
}

}  // namespace game
