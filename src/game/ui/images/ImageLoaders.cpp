#include "game/ui/images/ImageLoaders.h"

#include "engine/base/text/Text.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Template.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"
#include "game/assets/Resources2.h"
#include "game/config/app/GameInfo.h"
#include "game/kit/Singleton.h"
#include "game/kit/utilities/DeviceUtils.h"
#include "game/kit/utilities/ExtendedGameObject.h"
#include "game/ui/helpers/Helpers.h"
#include "game/ui/images/ImageFactory.h"
#include "game/ui/images/ResourceTable.h"

namespace game {
namespace {

using SpriteRef = engine::Ref<engine::Sprite>;

template <class T, class F>
void Request(BundleLoader& loader, F arrived) {
    const auto request = Resources2::Load_AssetBundle<T>(loader.link, {loader, std::move(arrived)});
    if (request && loader.cacheInMemory) request->globalId = request->assetId;
}

}  // namespace

// ---------------------------------------------------------------- from the web

void LoadWebImage::OnEnabled() {
    if (autoLoad) Load();
}

void LoadWebImage::Show(SpriteRef sprite) {
    if (!img) img = Owner().Get<engine::Image>();  // only now: a cell is bound before it is first active
    if (!rawImg) rawImg = Owner().Get<engine::RawImage>();
    if (img) img->sprite = sprite;
    if (rawImg && sprite) rawImg->texture = sprite->GetTexture();
}

void LoadWebImage::Load(Callback onLoadComplete) {
    if (link.empty()) return Helpers::Callback(onLoadComplete);
    if (!ImageFactory::Contains(link)) {
        if (!defaultSprite) defaultSprite = Singleton::GameInfo().DefaultSongCover();
        LoadDefaultImg();
    }
    ShowWhenLoaded(link, std::move(onLoadComplete));
}

engine::Task<> LoadWebImage::ShowWhenLoaded(std::string requested, Callback onLoadComplete) {
    const SpriteRef sprite = co_await ImageFactory::Load(requested);
    if (sprite && requested == link) Show(sprite);
    Helpers::Callback(onLoadComplete);
}

void LoadWebImage::UpdateImageURL(std::string newLink, Callback onUpdateComplete) {
    if (!newLink.empty() && newLink == link) return Helpers::Callback(onUpdateComplete);
    ForceUpdateImgUrl(std::move(newLink), std::move(onUpdateComplete));
}

void LoadWebImage::ForceUpdateImgUrl(std::string newLink, Callback onUpdateComplete) {
    link = std::move(newLink);
    if (link.empty()) LoadDefaultImg();
    Load(std::move(onUpdateComplete));
}

void LoadWebImage::PreloadImage(const std::string& link, engine::Delegate<void(bool)> success) {
    if (engine::Trim(link).empty()) return Helpers::CallbackWithValue(success, false);
    const engine::Task<Resources2::LoadedTexture> loading = Resources2::Load_WebCache(link);
    loading.Then([loading, success] {
        if (loading.Error()) return;  // the run has ended
        const engine::Ref<engine::Texture> texture = loading.Result().texture;
        const bool came = static_cast<bool>(texture);
        if (came) texture->Destroy();
        Helpers::CallbackWithValue(success, came);
    });
}

// ---------------------------------------------------------------- from bundles

void LoadABImage::OnFirstFrame() {
    if (!img) img = Owner().Get<engine::Image>();
    Request<engine::Sprite>(*this, [this](const SpriteRef& loaded) {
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
        copy.SetLocalAngles(engine::Vec3(0));
        copy.SetLocalPosition(engine::Vec3(0));
    });
}

void LoadABScene::StaLoadrt() {
    Request<AssetBundle>(*this, [](const std::shared_ptr<AssetBundle>&) {});
}

engine::Image& LoadABImage2::Target() {
    if (!img) img = Owner().Get<engine::Image>();
    return *img;
}

void LoadABImage2::Load() {
    if (link.empty() || !DeviceUtils::HasInternet()) return;
    Target().sprite = defaultSprite;
    isLoadSuccess = false;
    Request<engine::Sprite>(*this, [this, requested = link](const SpriteRef& loaded) {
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

void LoadWaitingImg::OnEnabled() {
    CurrentTimeout = 0;
    ShowContent(false);
}

void LoadWaitingImg::OnFrame() {
    const bool hasAll = std::ranges::all_of(ListLoadAbImg, [](const auto& one) { return !one || one->isLoadSuccess; });
    CurrentTimeout += engine::TheClock().delta;
    if (!hasAll && CurrentTimeout <= TimeOut) return;
    if (!hasAll) engine::LogError("Fail to waiting this gameObject " + Owner().name);
    ShowContent(true);
    SetEnabled(false);
}

// The content stays active meanwhile: its pictures load only then.
void LoadWaitingImg::ShowContent(bool done) const {
    if (WaitingLayout) WaitingLayout->Owner().SetActive(!done);
    if (!ObjLayout) return;
    ObjLayout->alpha = done ? 1 : 0;
    ObjLayout->interactable = ObjLayout->blocksTouches = done;
}

// ---------------------------------------------------------------- from the table

CachingSpriteAsset* CachingSpriteAsset::Api() { return ResourceTable<CachingSpriteAsset>(); }

void CachingSpriteAsset::OnEnabled() {
    for (const auto& [guid, sprite] : listSprite) {
        if (guid.empty() || !sprite || !map.try_emplace(guid, sprite).second) continue;
        if (!map.try_emplace(sprite->name, sprite).second) {
            engine::LogWarning("Duplicated sprite with name: " + sprite->name + "\n" + guid);
        }
    }
}

SpriteRef CachingSpriteAsset::GetSprite(const std::string& guid) const {
    const auto found = map.find(guid);
    return found == map.end() ? nullptr : found->second;
}

void LoadCachingAssetImage::LoadSprite() {
    if (!img) img = Owner().Get<engine::Image>();
    const CachingSpriteAsset* table = CachingSpriteAsset::Api();
    if (img && table) img->sprite = table->GetSprite(guid);
}

}  // namespace game
