#include "game/ui/images/LoadWebImage.h"

#include "engine/base/text/Text.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"
#include "game/assets/Resources2.h"
#include "game/config/app/GameInfo.h"
#include "game/kit/Singleton.h"
#include "game/ui/images/ImageFactory.h"

namespace game {
namespace {

using SpriteRef = engine::Ref<engine::Sprite>;

}  // namespace

void LoadWebImage::OnEnabled() {
    if (link.empty() && defaultSprite) LoadDefaultImg();  // without any picture a box is white
    if (autoLoad) Load();
}

void LoadWebImage::Show(SpriteRef sprite) {
    if (!img)
        img = Owner().Get<engine::Image>();  // not in OnCreated: a list binds its cells before they are first active
    if (!rawImg) rawImg = Owner().Get<engine::RawImage>();
    if (img) img->sprite = sprite;
    if (rawImg && sprite) rawImg->texture = sprite->GetTexture();
}

void LoadWebImage::Load(Callback onLoadComplete) {
    isMissing_ = false;
    if (link.empty()) return Helpers::Callback(onLoadComplete);
    if (!ImageFactory::Contains(link)) {
        if (!defaultSprite) defaultSprite = Singleton::GameInfo().DefaultSongCover();
        LoadDefaultImg();
    }
    ShowWhenLoaded(link, std::move(onLoadComplete));
}

engine::Task<> LoadWebImage::ShowWhenLoaded(std::string requested, Callback onLoadComplete) {
    const SpriteRef sprite = co_await ImageFactory::Load(requested);
    if (requested == link) isMissing_ = !sprite;
    if (sprite && requested == link) Show(sprite);
    Helpers::Callback(onLoadComplete);
}

void LoadWebImage::UpdateImageURL(std::string newLink, Callback onUpdateComplete) {
    if (!newLink.empty() && newLink == link && !isMissing_) return Helpers::Callback(onUpdateComplete);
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

}  // namespace game
