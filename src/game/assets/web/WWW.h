#pragma once
#include "engine/base/types/Type.h"
#include "engine/web/WebRequest.h"

namespace game {

enum class WWWType : int { Normal = 0, Texture = 1, Assetbundle = 2, AudioClip = 3, Bytes = 4 };
DESCRIBED_ENUM(WWWType, Normal, Texture, Assetbundle, AudioClip, Bytes)

// A download that is under way from the start, and the one thing it is to become. Whatever is asked of it in vain is
// empty, with a warning in the log.
//
//     WWW cover(url, WWWType::Texture);
//     co_await engine::Until([&] { return !cover.keepWaiting(); });
//     if (cover.error().empty()) Show(cover.texture());
//     cover.Dispose();
class WWW {
public:
    WWW(std::string url, WWWType type);
    // Sends the request, which must not have been sent before.
    WWW(engine::WebRequestRef request, WWWType type, engine::Delegate<void(engine::WebRequest&)> done = {});
    WWW(std::string url, std::string postData, const std::map<std::string, std::string>& headers);
    // A bundle that is downloaded once for each content hash or version, and read from the data folder ever after.
    static WWW LoadFromCacheOrDownload(const std::string& url, std::string_view hash);
    static WWW LoadFromCacheOrDownload(const std::string& url, int version) {
        return LoadFromCacheOrDownload(url, "v" + std::to_string(version));
    }
    template <class T>
    static WWW Get(std::string url) {
        return {std::move(url), GetRequestType<T>()};
    }
    template <class T>
    static WWW Get(engine::WebRequestRef request) {
        return {std::move(request), GetRequestType<T>()};
    }
    template <class T>
    static constexpr WWWType GetRequestType() {
        if (std::is_same_v<T, engine::Clip>) return WWWType::AudioClip;
        if (std::is_same_v<T, engine::Texture>) return WWWType::Texture;
        if (std::is_same_v<T, std::vector<std::uint8_t>>) return WWWType::Bytes;
        return WWWType::Normal;
    }
    static std::string UnEscapeURL(std::string_view url);

    bool keepWaiting() const;
    bool isDone() const { return !webRequest || webRequest->Done(); }
    float progress() const;  // 0 to 1
    WWWType Type() const { return type; }
    std::string url() const;
    std::string error() const;  // empty after a success
    std::int64_t bytesDownloaded() const;
    std::uint64_t size() const;  // the length that the server has announced, or 0

    std::string text() const;  // empty for other types than Normal and Bytes
    std::span<const std::uint8_t> bytes() const;
    std::span<const std::uint8_t> assetBundle() const;  // still packed; empty for other types than Assetbundle
    engine::Ref<engine::Texture> texture();             // null for other types than Texture
    engine::Ref<engine::Clip> GetAudioClip();           // whatever the type

    void Dispose();

    int threadPriority = 0;  // only kept: all downloads share one thread

private:
    bool Has(std::string_view purpose) const;
    bool Gives(std::string_view value, std::initializer_list<WWWType> types) const;
    engine::WebRequestRef webRequest;
    WWWType type;
    std::string cachedUrl_;  // what was asked for, where a file answers
    engine::Ref<engine::Texture> texture_;
    engine::Ref<engine::Clip> clip_;
};

}  // namespace game
