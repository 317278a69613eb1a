/*
 * Components that request something from a bundle by link and put it in place when it arrives. The
 * simple ones for images, sprites and objects ask once, on their first frame. LoadABImage2 can be
 * given new links at run time and marks its success in isLoadSuccess. LoadWaitingImg checks such
 * flags each frame and reveals its content when all are set or the time is up.
 */
#include "game/ui/images/ImageLoaders.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Template.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "game/assets/Resources2.h"
#include "game/kit/utilities/DeviceUtils.h"
#include "game/kit/utilities/ExtendedGameObject.h"

namespace game {
namespace {

using SpriteRef = engine::Ref<engine::Sprite>;

template <class T, class F>
void Request(BundleLoader& loader, F arrived) {
    const auto request = Resources2::Load_AssetBundle<T>(loader.link, {loader, std::move(arrived)});
    if (request && loader.cacheInMemory) request->globalId = request->assetId;
}

}  // namespace

void LoadABImage::OnFirstFrame() {
    if (!img) img = Owner().Get<engine::Image>();
    Request<engine::Sprite>(*this, [this](const SpriteRef& loaded) {
        // The image may have gone by the time the sprite arrives.
        if (img) img->sprite = loaded;
    });
}

void LoadABSprite::OnFirstFrame() {
    if (!sprite) sprite = Owner().Get<engine::SpriteRenderer>();
    Request<engine::Sprite>(*this, [this](const SpriteRef& loaded) {
        if (sprite) sprite->sprite = loaded;
    });
}

void LoadABGameobject::OnFirstFrame() {
    Request<engine::Template>(*this, [this](const engine::Ref<engine::Template>& loaded) {
        engine::Entity& copy = ExtendedGameObject::Instantiate<engine::Component>(loaded->Root(), &Owner()).Owner();
        // The copy sits at this object's origin, whatever placement the template was saved with;
        // its scale is left alone.
        copy.SetLocalAngles(engine::Vec3(0));
        copy.SetLocalPosition(engine::Vec3(0));
    });
}

void LoadABScene::StaLoadrt() {
    // The request itself is the purpose; nothing is done with the bundle on arrival.
    Request<AssetBundle>(*this, [](const std::shared_ptr<AssetBundle>&) {});
}

engine::Image& LoadABImage2::Target() {
    if (!img) img = Owner().Get<engine::Image>();
    // Without an assigned image, the object has to carry one itself.
    return *img;
}

void LoadABImage2::Load() {
    // Leaves before anything changes, so without a connection the present picture and
    // isLoadSuccess stay as they are.
    if (link.empty() || !DeviceUtils::HasInternet()) return;
    Target().sprite = defaultSprite;
    isLoadSuccess = false;
    Request<engine::Sprite>(*this, [this, requested = link](const SpriteRef& loaded) {
        // The link may have changed during the load, and then this answer belongs to an earlier
        // request.
        if (requested != link || !img) return;
        img->sprite = loaded;
        // Can only switch the setting on; an image that already keeps its aspect goes on doing so.
        img->keepsAspect |= isForcePreventAspect;
        isLoadSuccess = true;
    });
}

void LoadABImage2::UpdateABLink(std::string newLink) {
    // Without a default sprite the last picture stays.
    if (newLink.empty()) return ClearLink(static_cast<bool>(defaultSprite));
    // The exchange stores the new link and returns the old one for the comparison, so the same
    // link twice in a row loads once.
    if (std::exchange(link, newLink) != newLink) Load();
}

void LoadABImage2::ClearLink(bool setDefault) {
    // This also makes a request still under way drop its answer, as its link no longer matches.
    link.clear();
    if (setDefault) Target().sprite = defaultSprite;
}

void LoadWaitingImg::OnEnabled() {
    // Each enabling starts the wait from zero.
    CurrentTimeout = 0;
    ShowContent(false);
}

void LoadWaitingImg::OnFrame() {
    // Missing entries count as done, and an empty list is done at once.
    const bool hasAll = std::ranges::all_of(ListLoadAbImg, [](const auto& one) { return !one || one->isLoadSuccess; });
    CurrentTimeout += engine::TheClock().delta;
    if (!hasAll && CurrentTimeout <= TimeOut) return;
    if (!hasAll) engine::LogError("Fail to waiting this gameObject " + Owner().name);
    ShowContent(true);
    // Ends the checking each frame until the component is enabled again.
    SetEnabled(false);
}

// The content stays active meanwhile: its pictures load only then.
void LoadWaitingImg::ShowContent(bool done) const {
    if (WaitingLayout) WaitingLayout->Owner().SetActive(!done);
    if (!ObjLayout) return;
    ObjLayout->alpha = done ? 1 : 0;
    // Invisible content could still catch touches, so these follow the alpha.
    ObjLayout->interactable = ObjLayout->blocksTouches = done;
}

}  // namespace game
