/*
 * Wraps one web request that is sent on construction, and hands out its answer in the form that
 * the request's type allows. The getters first pass through `Has`, which warns when there is no
 * request, and some through `Gives`, which also compares the type; a refusal yields an empty value
 * instead of an exception. Bundles can come from a cache on disk, which is read through a request
 * as well, so callers wait for both in the same way.
 */
#include "game/assets/web/WWW.h"

#include "engine/base/Log.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/draw/Texture.h"
#include "engine/sound/Clip.h"
#include "engine/web/HostMap.h"
#include "game/assets/files/Encryption.h"
#include "game/assets/files/FileUtilities.h"

namespace game {
namespace {

// A number outside the enum is given as digits, so a bad cast still shows in the log.
std::string NameOf(WWWType type) {
    const char* name = engine::TypeOf<WWWType>().Name(static_cast<int>(type));
    return name ? name : std::to_string(static_cast<int>(type));
}

}  // namespace

// ---------------------------------------------------------------- asking
WWW::WWW(std::string url, WWWType t) : WWW(engine::WebRequest::Get(std::move(url)), t) {
    // The request is already on its way by now: an unknown type is warned about, not refused.
    if (!engine::TypeOf<WWWType>().Name(static_cast<int>(t))) engine::LogWarning("not supported type: " + NameOf(t));
}
WWW::WWW(engine::WebRequestRef request, WWWType t, engine::Delegate<void(engine::WebRequest&)> done)
    : webRequest(std::move(request)), type(t) {
    if (webRequest) webRequest->Send(std::move(done));
    else engine::LogWarning("request should not null");
}
WWW::WWW(std::string url, std::string postData, const std::map<std::string, std::string>& headers)
    : webRequest(engine::WebRequest::Post(std::move(url), std::move(postData))), type(WWWType::Normal) {
    // Headers must be set before the request is sent.
    for (const auto& [name, value] : headers) webRequest->SetHeader(name, value);
    webRequest->Send();
}

WWW WWW::LoadFromCacheOrDownload(const std::string& url, std::string_view hash) {
    // The query is left out of the name, so changing parameters do not cause a new download:
    // "pack?t=5" with the hash "v2" is filed under the MD5 of "pack#v2". Another hash gives
    // another file, and the old one stays.
    const std::string file =
        "BundleCache/" + Encryption::GetMD5Hash(url.substr(0, url.find('?')) + "#" + std::string(hash));
    if (FileUtilities::IsFileExist(file)) {
        WWW cached("file://" + FileUtilities::GetWritablePath(file), WWWType::Assetbundle);
        // Lets `url` answer with the address asked for rather than that of the file.
        cached.cachedUrl_ = url;
        return cached;
    }
    return WWW(engine::WebRequest::Get(url), WWWType::Assetbundle, [file](engine::WebRequest& answer) {
        // A failed answer is not stored, or it would be served as the bundle from then on. The
        // file name is captured by value, as this function has returned by the time the answer
        // comes.
        if (answer.Succeeded()) FileUtilities::SaveFile(answer.Text(), file);
    });
}

std::string WWW::UnEscapeURL(std::string_view url) { return engine::UnescapeUrl(url); }

// Afterwards `keepWaiting` is false and `isDone` true, so loops that wait come to an end. A
// texture or clip made earlier is no longer handed out here.
void WWW::Dispose() {
    if (!Has("dispose")) return;
    webRequest->Abort();
    webRequest.reset();
}

// ---------------------------------------------------------------- on its way
bool WWW::Has(std::string_view purpose) const {
    if (!webRequest) engine::LogWarning("WebRequest null while " + std::string(purpose));
    return webRequest != nullptr;
}
bool WWW::keepWaiting() const { return Has("keepWaiting") && !webRequest->Done(); }
float WWW::progress() const { return Has("get progress") ? webRequest->Progress() : 0; }
std::string WWW::url() const {
    if (!Has("get url")) return "";
    return cachedUrl_.empty() ? webRequest->Url() : cachedUrl_;
}
std::string WWW::error() const { return Has("get error") ? webRequest->Error() : ""; }
std::int64_t WWW::bytesDownloaded() const { return Has("get bytesDownloaded") ? webRequest->Received() : 0; }
std::uint64_t WWW::size() const {
    // Asks without `Has`, so a missing request gives 0 and no warning.
    return webRequest ? engine::ParseNumber<std::uint64_t>(webRequest->Header("Content-Length")).value_or(0) : 0;
}

// ---------------------------------------------------------------- what came
bool WWW::Gives(std::string_view value, std::initializer_list<WWWType> types) const {
    if (!Has("get " + std::string(value))) return false;
    if (std::ranges::find(types, type) != types.end()) return true;
    engine::LogWarning("Error: Request type: " + NameOf(type) + " not match with getting value: " + std::string(value));
    return false;
}
std::string WWW::text() const { return Gives("text", {WWWType::Normal, WWWType::Bytes}) ? webRequest->Text() : ""; }
std::span<const std::uint8_t> WWW::bytes() const {
    return Has("get bytes") ? webRequest->Bytes() : std::span<const std::uint8_t>();
}
std::span<const std::uint8_t> WWW::assetBundle() const {
    return Gives("assetbundle", {WWWType::Assetbundle}) && webRequest->Succeeded() ? webRequest->Bytes()
                                                                                   : std::span<const std::uint8_t>();
}
engine::Ref<engine::Texture> WWW::texture() {
    if (!Gives("texture", {WWWType::Texture})) return nullptr;
    // Made on the first call after a success and shared by later ones; a call that comes too early
    // gets null and can be repeated.
    if (!texture_ && webRequest->Succeeded()) texture_ = webRequest->AsTexture();
    return texture_;
}
engine::Ref<engine::Clip> WWW::GetAudioClip() {
    if (!Has("get audio")) return nullptr;
    if (!clip_ && webRequest->Succeeded()) clip_ = webRequest->AsClip();
    return clip_;
}

}  // namespace game
