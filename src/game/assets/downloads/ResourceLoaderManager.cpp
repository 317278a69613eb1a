#include "game/assets/downloads/ResourceLoaderManager.h"

#include "engine/draw/Sprite.h"
#include "engine/files/DataFolder.h"
#include "engine/files/FileWriter.h"
#include "engine/time/Workers.h"
#include "game/assets/bundles/R2_AssetBundleManifest.h"
#include "game/assets/downloads/DownloadFileUtil.h"
#include "game/assets/requests/R2_AssetUpdater.h"
#include "game/kit/logging/LogV2.h"

namespace game {
namespace {

using TextureRef = ResourceLoaderManager::TextureRef;
using SpriteRef = ResourceLoaderManager::SpriteRef;

std::string CacheFile(const std::string& name) {
    return engine::PathInside(engine::TheDataFolder().PathOf("Pictures"),
                              name.find(".png") == name.npos ? name + ".png" : name);
}

engine::Task<TextureRef> Fetch(std::string url, int maxRetry, float wait) {
    for (;; LogV2::Log("retry: " + std::to_string(maxRetry))) {
        const engine::WebRequestRef answer =
            co_await DownloadFileUtil::OnDownloadFile({.url = url, .secondTimeout = 5, .maxRetry = 3, .wait = wait});
        DownloadFileUtil::ClearWWW(url);  // the texture is what is kept
        if (answer) {
            const R2_Outcome decoded = co_await R2_AssetUpdater::Decode(
                std::make_shared<const std::string>(answer->Text()), R2_Type::Texture, url);
            co_return decoded ? std::get<TextureRef>(decoded.data) : TextureRef();
        }
        if (url.empty() || maxRetry-- <= 0) co_return TextureRef();
    }
}

engine::Task<> SaveToLocalCacheFile(engine::Pixels pixels, std::string path) {
    const auto png = co_await engine::TheWorkers().Run([pixels = std::move(pixels)] { return pixels.Png(); });
    engine::TheFileWriter().Write(path, {png.begin(), png.end()});
}

}  // namespace

engine::Task<TextureRef> ResourceLoaderManager::DownLoadTexture(const std::string& url, int maxRetry, float wait) {
    const std::string key = DownloadFileUtil::Secure(url);
    engine::Task<TextureRef>& load = dicTextureLoader[key];
    if (!load || (load.Done() && !load.Result())) load = Fetch(key, maxRetry, wait);
    return load;
}

SpriteRef ResourceLoaderManager::SpriteOf(const std::string& url, TextureRef texture, bool keepSize) {
    if (!texture) return {};
    SpriteRef& sprite = dicSpriteLoader[{DownloadFileUtil::Secure(url), keepSize}];
    if (sprite && sprite->GetTexture() == texture.Get()) return sprite;
    const int side = std::min(texture->Width(), texture->Height());
    const engine::Vec2 corner(texture->Width() / 2 - side / 2, texture->Height() / 2 - side / 2), size(side);
    const engine::SpriteFacts facts{.pixelsPerUnit = 100};
    return sprite = keepSize ? engine::Sprite::Make(*texture, facts)
                             : engine::Sprite::Make(*texture, {corner.x, corner.y, size.x, size.y}, facts);
}

engine::Task<SpriteRef> ResourceLoaderManager::DownloadSprite(std::string url, OnSprite callback, bool keepSize) {
    if (url.empty()) co_return SpriteRef();
    const TextureRef texture = co_await DownLoadTexture(url);
    const SpriteRef sprite = SpriteOf(url, texture, keepSize);
    if (callback) callback(sprite);
    co_return sprite;
}

engine::Task<SpriteRef> ResourceLoaderManager::DownloadSpriteDefault(std::string url, OnSprite callback,
                                                                     bool cacheLocal) {
    const std::string file = url.substr(url.find_last_of("\\/,") + 1);
    const bool isLocal = cacheLocal && CheckExistCacheFile(file);
    const SpriteRef sprite = co_await DownloadSprite(isLocal ? GetPathFileCache(file) : url, callback, true);
    if (sprite && cacheLocal && !isLocal) SaveToLocalCacheFile(sprite->GetTexture()->Read(), CacheFile(file));
    co_return sprite;
}

bool ResourceLoaderManager::CheckExistCacheFile(const std::string& file) {
    return engine::TheFileWriter().Has(CacheFile(file));
}
std::string ResourceLoaderManager::GetPathFileCache(const std::string& file) { return "file://" + CacheFile(file); }

void ResourceLoaderManager::RemoveTexture(const std::string& key) {
    const auto entry = dicTextureLoader.extract(DownloadFileUtil::Secure(key));
    if (!entry) return;
    if (const TextureRef texture = entry.mapped().Done() ? entry.mapped().Result() : nullptr) texture->Destroy();
    for (const bool isWhole : {false, true}) {
        const auto sprite = dicSpriteLoader.extract({entry.key(), isWhole});
        if (sprite && sprite.mapped()) sprite.mapped()->Destroy();
    }
}

void ResourceLoaderManager::FreeAudioAndAssetBundle() {
    const std::string bundle = R2_AssetBundleMode::Current().Extension();
    DownloadFileUtil::ClearWWWIf([&](const std::string& url) {
        const std::string file = url.substr(0, url.find('?'));
        const auto isA = [&](std::string_view kind) { return !kind.empty() && file.ends_with(kind); };
        return isA(".mp3") || isA(".ogg") || isA(bundle);
    });
}

void ResourceLoaderManager::FreeMemory() {
    while (!dicTextureLoader.empty()) RemoveTexture(std::string(dicTextureLoader.begin()->first));
    DownloadFileUtil::ClearAllWWW();
}

}  // namespace game
