#pragma once
// Components that fill a picture from the web, from a bundle or from a table. A target that is not set is the one on
// the same object.
#include "engine/scene/Asset.h"
#include "engine/scene/Component.h"

namespace engine {
class CanvasGroup;
class Image;
class RawImage;
class Sprite;
class SpriteRenderer;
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
    void UpdateImageURL(std::string newLink, Callback onUpdateComplete = {});  // the same link again does nothing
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
};

// The base of components that load one thing from a bundle.
class BundleLoader : public engine::Component {
public:
    std::string link;
    bool cacheInMemory = false;  // the loader answers later requests for it from memory
    DESCRIBED(BundleLoader, link, cacheInMemory)
};

class LoadABImage : public BundleLoader {
public:
    engine::Ref<engine::Image> img;
    DESCRIBED(LoadABImage, img)

private:
    void OnFirstFrame() override;
};

class LoadABSprite : public BundleLoader {
public:
    engine::Ref<engine::SpriteRenderer> sprite;
    DESCRIBED(LoadABSprite, sprite)

private:
    void OnFirstFrame() override;
};

// Puts a copy of a bundle's template below its object.
class LoadABGameobject : public BundleLoader {
public:
    DESCRIBED(LoadABGameobject)

private:
    void OnFirstFrame() override;
};

// Only brings a bundle into the loader.
class LoadABScene : public BundleLoader {
public:
    void StaLoadrt();
    DESCRIBED(LoadABScene, StaLoadrt)
};

// A bundle picture that can be rebound.
class LoadABImage2 : public BundleLoader {
public:
    engine::Ref<engine::Image> img;
    engine::Ref<engine::Sprite> defaultSprite;
    bool isForcePreventAspect = false;  // the loaded picture keeps its proportions
    bool isLoadSuccess = false;

    void Load();
    void UpdateABLink(std::string newLink);
    void ClearLink(bool setDefault);
    DESCRIBED(LoadABImage2, img, defaultSprite, isForcePreventAspect, Load)

private:
    void OnEnabled() override { Load(); }
    engine::Image& Target();
};

// Shows a waiting layer in place of the content until a group of bundle pictures has arrived, or time is up.
class LoadWaitingImg : public engine::Component {
public:
    engine::Ref<engine::CanvasGroup> WaitingLayout, ObjLayout;
    std::vector<engine::Ref<LoadABImage2>> ListLoadAbImg;
    float TimeOut = 3;
    DESCRIBED(LoadWaitingImg, WaitingLayout, ObjLayout, ListLoadAbImg, TimeOut)

private:
    void OnEnabled() override;
    void OnFrame() override;
    void ShowContent(bool done) const;
    float CurrentTimeout = 0;
};

// The table of built-in sprites that are found by an id or by their name: so/CachingSpriteAsset.
class CachingSpriteAsset : public engine::Asset {
public:
    struct SpriteCaching {
        std::string guid;
        engine::Ref<engine::Sprite> sprite;
        DESCRIBED(SpriteCaching, guid, sprite)
    };
    std::vector<SpriteCaching> listSprite;

    static CachingSpriteAsset* Api();  // null when the game has none
    engine::Ref<engine::Sprite> GetSprite(const std::string& guid) const;
    DESCRIBED(CachingSpriteAsset, listSprite)

private:
    void OnEnabled() override;
    std::map<std::string, engine::Ref<engine::Sprite>> map;
};

class LoadCachingAssetImage : public engine::Component {
public:
    std::string guid;
    engine::Ref<engine::Image> img;
    void LoadSprite();
    void RevertSprite() { LoadSprite(); }
    DESCRIBED(LoadCachingAssetImage, guid, img, LoadSprite, RevertSprite)

private:
    void OnFirstFrame() override { LoadSprite(); }
};

}  // namespace game
