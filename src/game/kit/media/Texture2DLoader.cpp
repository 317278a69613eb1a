/*
 * Finds a texture by URL in memory, then in the file cache, then on the network. Load walks these
 * steps, decodes on the workers, and keeps the downloaded bytes as a file and the texture in
 * _memoryCache. The loader owns those textures, so clearing the memory cache or destroying the
 * loader destroys them for callers too.
 */
#include "game/kit/media/Texture2DLoader.h"

#include <filesystem>

#include "engine/base/Log.h"
#include "engine/base/text/Text.h"
#include "engine/draw/Texture.h"
#include "engine/time/Workers.h"
#include "engine/web/WebRequest.h"
#include "game/kit/media/TextureImportSetting.h"
#include "game/kit/utilities/FileUtils.h"

namespace game {
namespace {

using namespace engine;

constexpr const char* kCacheDirectory = "TextureCache";

Task<std::optional<Pixels>> Decode(std::string file, std::string name) {
    // The bytes move into the job, because the decoder gets just a view of them and they must last
    // until it has run.
    return TheWorkers().Run([file = std::move(file), name = std::move(name)] {
        return Pixels::Decode({reinterpret_cast<const std::uint8_t*>(file.data()), file.size()}, name);
    });
}

// Empty when nothing came.
Task<std::string> LoadFromRemote(std::string url, CancelSource abort) {
    const WebRequestRef request = WebRequest::Get(url);
    const Task<> sent = request->Send();
    // Hooked up before the await, so that a cancel during the download aborts the request.
    const auto aborting = abort.Token().OnCancel([request] { request->Abort(); });
    co_await sent;
    if (request->Succeeded()) co_return request->Text();
    if (abort.IsCancelled()) Log("Texture download cancelled: " + url);
    else LogError("Failed to download texture from " + url + ": " + request->Error());
    co_return "";
}

}  // namespace

Texture2DLoader::~Texture2DLoader() {
    // Cancelling comes first, so downloads still running are told to stop before the textures go.
    life_.Cancel();
    ClearMemoryCache();
}

Task<Ref<Texture>> Texture2DLoader::LoadTextureAsync(std::string url, Settings importSettings,
                                                     const CancelToken& token) {
    // Either the caller's token or the end of the loader can abort the download.
    return Load(std::move(url), importSettings, CancelSource{token, life_.Token()}, life_.Token());
}

Task<Ref<Texture>> Texture2DLoader::Load(std::string url, Settings importSettings, CancelSource abort, CancelToken) {
    if (url.empty()) throw std::invalid_argument("URL cannot be null or empty");
    if (const Ref<Texture> kept = InMemory(url)) {
        Log("Texture loaded from memory cache: " + url);
        co_return kept;
    }
    std::optional<Pixels> pixels;
    // A cached file that does not decode leaves `pixels` empty, and the load falls through to the
    // download.
    if (IsCached(url)) pixels = co_await Decode(_fileUtils.LoadFile(GetCacheFilePath(url), true).value_or(""), url);
    if (!pixels) {
        const std::string file = co_await LoadFromRemote(url, abort);
        if (file.empty()) co_return nullptr;
        pixels = co_await Decode(file, url);
        if (!pixels) {
            LogError("Failed to download texture from " + url + ": it is no picture");
            co_return nullptr;
        }
        // Saved after decoding succeeded, so a reply that is no picture never enters the file
        // cache.
        SaveToLocalCache(url, file);
    }
    // Another load of this URL may have finished during the awaits. Its texture wins and the
    // pixels decoded here are dropped; otherwise the map entry would be replaced and the earlier
    // texture would no longer be destroyed with the cache. Nothing suspends between this check and
    // the store below.
    if (const Ref<Texture> earlier = InMemory(url)) co_return earlier;
    Texture& texture = Texture::Make(std::move(*pixels), std::filesystem::path(url).stem());
    if (importSettings) importSettings->ApplyToTexture(&texture);
    co_return _memoryCache[url] = &texture;
}

Ref<Texture> Texture2DLoader::InMemory(const std::string& url) const {
    const auto found = _memoryCache.find(url);
    return found == _memoryCache.end() ? nullptr : found->second;
}

void Texture2DLoader::SaveToLocalCache(const std::string& url, const std::string& file) const {
    const std::string extension = std::filesystem::path(url).extension();
    if (SameInAnyCase(extension, ".jpg") || SameInAnyCase(extension, ".png")) {
        _fileUtils.SaveFile(file, GetCacheFilePath(url), true);
    } else {
        // Just the file copy is refused; the load still returns its texture.
        LogError("Failed to save texture to cache: Texture format not supported: " + extension +
                 ". Only .jpg and .png formats are supported.");
    }
}

std::string Texture2DLoader::GetCacheFilePath(const std::string& url) const {
    return _fileUtils.GetWritablePath(std::string(kCacheDirectory) + "/" + _fileUtils.SanitizeFileName(url));
}

bool Texture2DLoader::IsCached(const std::string& url) const {
    return _fileUtils.IsFileExist(GetCacheFilePath(url), true);
}

void Texture2DLoader::ClearMemoryCache() {
    // The map is emptied before the first Destroy, so it never holds a destroyed texture.
    for (const auto& [url, texture] : std::exchange(_memoryCache, {})) {
        if (texture) texture->Destroy();
    }
}

void Texture2DLoader::ClearFilesCache() {
    // Textures in memory are left alone.
    const std::string folder = _fileUtils.GetWritablePath(kCacheDirectory);
    if (!_fileUtils.IsDirectoryExist(folder, true)) return;
    for (const std::string& file : _fileUtils.GetFilesInDirectory(folder, true).value_or(std::vector<std::string>())) {
        _fileUtils.DeleteFile(file, true);
    }
}

}  // namespace game
