/*
 * Loads textures and sprites by address and holds on to them, so that a later request is answered
 * without a download. A texture request looks among the held textures, then the finished
 * downloads, and only then goes to DownloadFileUtil; sprites are built on top of that. Held
 * objects stay until one of the freeing methods at the end is called.
 */
#include "game/safemode/quillarc/downloads/ResourceLoaderManager.h"

#include "engine/base/Log.h"
#include "engine/draw/Sprite.h"
#include "engine/files/DataFolder.h"
#include "engine/sound/Clip.h"
#include "game/assets/files/FileUtilities.h"
#include "game/kit/utilities/FileUtils.h"

namespace game::quillarc {
namespace {

std::string CacheFile(const std::string& file) {
    // Checking, reading and writing all go through this path, so the ending must be added the same
    // way for each: "a" becomes "a.png", and "a.png" stays.
    return FileUtilities::GetWritablePath(
        DownloadPath("quillarc/" + file + (file.find(".png") == file.npos ? ".png" : "")));
}
template <class T>
engine::Ref<T> Find(const std::map<std::string, engine::Ref<T>>& held, const std::string& url) {
    const auto found = held.find(url);
    return found == held.end() ? engine::Ref<T>() : found->second;
}

}  // namespace

// ---------------------------------------------------------------- textures
void ResourceLoaderManager::DownLoadTexture(const std::string& url, std::function<void(TextureRef)> callback,
                                            std::function<void()> error, bool needRetry, int maxRetry, float wait) {
    constexpr float kPatience = 5;
    constexpr int kTries = 3;
    // Held, known and newly loaded textures all pass through here, so the texture is in the map
    // before the callback runs.
    const auto arrive = [this, url, callback](TextureRef texture) {
        dicTextureLoader[url] = texture;
        if (callback) callback(texture);
    };
    if (url.empty()) {
        if (error) error();
        return;
    }
    if (const TextureRef held = Find(dicTextureLoader, url)) return arrive(held);
    if (const WWWRef known = GetWWW(url)) {
        if (const TextureRef texture = known->texture()) arrive(texture);
        return;
    }
    const auto result = [=, this](WWWRef answer) {
        const TextureRef texture = answer && answer->error().empty() ? answer->texture() : TextureRef();
        if (texture) return arrive(texture);
        if (answer) ClearWWW(url);  // an answer that is no picture is not kept, so that the next request asks anew
        if (needRetry && maxRetry > 0) {
            engine::Log("retry: " + std::to_string(maxRetry - 1));
            // These retries come on top of those inside DownloadFileUtil. With maxRetry 2 and
            // kTries 3, up to three orders of four requests each are made before the error is
            // reported.
            DownLoadTexture(url, callback, error, needRetry, maxRetry - 1, wait);
        } else if (needRetry && error) {
            error();
        }
    };
    DownloadFileUtil::Instance().OnDownloadFile<engine::Texture>(url, result, nullptr, kPatience, kTries, wait);
}

// ---------------------------------------------------------------- sprites
void ResourceLoaderManager::DownloadSprite(const std::string& url, OnSprite callback, bool keepSize) {
    if (url.empty()) return;
    if (const SpriteRef held = Find(dicSpriteLoader, url)) {
        if (callback) callback(held);
        return;
    }
    // Requests for one address share a download: the first starts it, later ones only add their
    // callback. The first one's keepSize therefore decides the shape for all who wait.
    const auto [waiting, isFirst] = dicWait.try_emplace(url);
    if (callback) waiting->second.push_back(std::move(callback));
    if (!isFirst) return;
    const auto arrive = [this, url, keepSize](TextureRef texture) {
        const int width = texture->Width(), height = texture->Height();
        const auto side = static_cast<float>(std::min(width, height));
        // Cuts the largest centred square: a texture of 300 by 200 gives a side of 200 starting at
        // x 50.
        const engine::Vec2 corner =
            width > height ? engine::Vec2(width / 2 - height / 2, 0) : engine::Vec2(0, height / 2 - width / 2);
        Answer(url, keepSize ? engine::Sprite::Make(*texture)
                             : engine::Sprite::Make(*texture, engine::Rect{corner.x, corner.y, side, side}));
    };
    // Retrying is switched on because a failed download reaches the error callback only then, and
    // without it the waiting callbacks would never be answered. They get an empty sprite on
    // failure.
    DownLoadTexture(url, arrive, [this, url] { Answer(url, {}); }, true);
}
void ResourceLoaderManager::Answer(const std::string& url, SpriteRef sprite) {
    if (sprite) dicSpriteLoader[url] = sprite;
    // The list is taken out of the map before the calls, so a callback may ask for the same
    // address again without changing the list being walked.
    const auto waiting = dicWait.extract(url);
    if (!waiting) return;
    for (const OnSprite& callback : waiting.mapped()) callback(sprite);
}

void ResourceLoaderManager::DownloadSpriteDefault(const std::string& url, OnSprite callback, bool cacheLocal) {
    if (url.empty()) return;
    // Takes what follows the last slash or backslash: "icons/a.png" gives "a.png". Without either,
    // the search result wraps to 0 and the whole address is used.
    const std::string file = url.substr(url.find_last_of("\\/") + 1);
    const bool isLocal = cacheLocal && CheckExistCacheFile(file);
    const std::string address = isLocal ? GetPathFileCache(file) : url;
    if (const SpriteRef held = Find(dicSpriteLoader, address)) {
        if (callback) callback(held);
        return;
    }
    DownLoadTexture(address, [=, this](TextureRef texture) {
        const SpriteRef sprite = dicSpriteLoader[address] = engine::Sprite::Make(*texture);
        // A picture that came from the local file isn't written back to it.
        if (cacheLocal && !isLocal) SaveToLocalCacheFile(*texture, file);
        if (callback) callback(sprite);
    });
}

void ResourceLoaderManager::SaveToLocalCacheFile(const engine::Texture& texture, const std::string& file) {
    const std::vector<std::uint8_t> png = texture.Read().Png();
    engine::TheDataFolder().Write(CacheFile(file), {png.begin(), png.end()});
}
bool ResourceLoaderManager::CheckExistCacheFile(const std::string& file) {
    return engine::TheDataFolder().Has(CacheFile(file));
}
std::string ResourceLoaderManager::GetPathFileCache(const std::string& file) { return "file://" + CacheFile(file); }

// ---------------------------------------------------------------- finished downloads
WWWRef ResourceLoaderManager::GetWWW(const std::string& url) const {
    const auto found = dicResourceLoader.find(url);
    return found == dicResourceLoader.end() ? nullptr : found->second;
}
void ResourceLoaderManager::AddWWW(const std::string& key, const WWWRef& w) {
    // Failed requests are not kept, so a later GetWWW can't hand one out as an answer.
    if (w && w->error().empty()) dicResourceLoader[key] = w;
}

// ---------------------------------------------------------------- freeing
void ResourceLoaderManager::RemoveTexture(const std::string& key) {
    if (const TextureRef texture = Find(dicTextureLoader, key)) texture->Destroy();
    else engine::LogWarning("Unload Resource Not Find");
    dicTextureLoader.erase(key);
    ClearWWW(key);
}
void ResourceLoaderManager::DisposeWWW(const std::string& url, const WWWRef& w) {
    // The sprite goes together with the texture it was made from, so that neither is found again
    // under this address.
    if (const TextureRef texture = Find(dicTextureLoader, url)) texture->Destroy();
    if (w) w->Dispose();
    dicSpriteLoader.erase(url);
    dicTextureLoader.erase(url);
    ClearWWW(url);
}
void ResourceLoaderManager::FreeAudioAndAssetBundle() {
    // An entry is disposed of in the same pass that removes it, so no disposed request stays in
    // the map.
    std::erase_if(dicResourceLoader, [](const auto& kept) {
        const bool isLarge = kept.first.find(".mp3") != kept.first.npos || kept.second->Type() == WWWType::Assetbundle;
        if (isLarge) kept.second->Dispose();
        return isLarge;
    });
}
void ResourceLoaderManager::FreeMemory() {
    for (const auto& [url, kept] : dicResourceLoader) {
        if (kept->Type() == WWWType::AudioClip) {
            // The clip is fetched from its request, so it has to be destroyed before the request
            // is disposed of.
            if (const engine::Ref<engine::Clip> clip = kept->GetAudioClip()) clip->Destroy();
        }
        kept->Dispose();
    }
    for (const auto& [url, texture] : dicTextureLoader) {
        if (texture) texture->Destroy();
    }
    // The maps are cleared after the loops, since their entries now refer to destroyed objects.
    // Callbacks in dicWait are left alone, so sprite downloads still running can answer them.
    dicSpriteLoader.clear();
    dicTextureLoader.clear();
    dicResourceLoader.clear();
}

}  // namespace game::quillarc
