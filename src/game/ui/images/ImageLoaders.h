#pragma once
// Components that fill a picture from the web, from a bundle or from a table. A target that is not set is the one on
// the same object.
#include "engine/scene/Component.h"

namespace engine {
class CanvasGroup;
class Image;
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace game {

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

}  // namespace game
