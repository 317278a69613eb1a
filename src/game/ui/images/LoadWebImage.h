#pragma once
#include "engine/scene/Component.h"
#include "game/ui/helpers/Helpers.h"

namespace engine {
class Image;
class RawImage;
class Sprite;
}  // namespace engine

namespace game {

// Shows the picture at an address, and a default one until that is there. A list may rebind it at any time: what
// arrives for an earlier link is cached, but not shown.
class LoadWebImage : public engine::Component {
public:
    using Callback = engine::Delegate<void()>;  // the picture is shown, or will not come

    std::string link;
    engine::Ref<engine::Image> img;
    engine::Ref<engine::RawImage> rawImg;
    engine::Ref<engine::Sprite> defaultSprite;  // none: the default song cover
    bool autoLoad = true;

    engine::Ref<engine::Image> GetImage() const { return img; }
    engine::Ref<engine::RawImage> GetRawImage() const { return rawImg; }
    void Load(Callback onLoadComplete = {});
    // The same link again does nothing, unless its picture did not come.
    void UpdateImageURL(std::string newLink, Callback onUpdateComplete = {});
    void ForceUpdateImgUrl(std::string newLink, Callback onUpdateComplete = {});
    void LoadDefaultImg() { Show(defaultSprite); }
    void Refresh() { ForceUpdateImgUrl(link); }
    // Into the web cache only.
    static void PreloadImage(const std::string& link, engine::Delegate<void(bool)> success);
    DESCRIBED(LoadWebImage, link, img, rawImg, defaultSprite, autoLoad, LoadDefaultImg, Refresh)

private:
    void OnEnabled() override;
    void Show(engine::Ref<engine::Sprite> sprite);
    engine::Task<> ShowWhenLoaded(std::string requested, Callback onLoadComplete);
    bool isMissing_ = false;
};

}  // namespace game
