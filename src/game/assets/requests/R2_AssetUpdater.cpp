/*
 * Turns an asset request into a loaded object by trying sources in order and stopping at the first
 * that succeeds. StartLoad takes the order from SourcesOf and hands each source to From, which
 * picks the loader. File and web loaders end in Decode, which builds the wanted type from raw
 * bytes. FromWeb can also write the downloaded bytes to the path from LocalCopyOf, where a later
 * local attempt looks. Failures travel as error text in R2_Outcome, so one source's failure leads
 * on to the next.
 */
#include "game/assets/requests/R2_AssetUpdater.h"

#include "engine/base/text/Text.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/TextureFile.h"
#include "engine/files/DataFolder.h"
#include "engine/files/FileWriter.h"
#include "engine/files/Resources.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "engine/sound/Clip.h"
#include "engine/sound/Samples.h"
#include "engine/time/Workers.h"
#include "engine/web/Web.h"
#include "engine/web/WebRequest.h"
#include "game/assets/Resources2.h"
#include "game/assets/bundles/AssetBundle.h"
#include "game/assets/bundles/R2_AssetBundleManifest.h"

namespace game {
namespace {

using Request = std::shared_ptr<R2_Asset>;
using Content = std::shared_ptr<const std::string>;
using Where = R2_AssetLocation;

constexpr std::string_view kFile = "file://";
engine::PerRun<bool> isWebPathMissed;  // whether the log has its warning

// Empty input stays empty, so an unset base path does not put a slash before a relative id.
// Otherwise the result ends in a slash: " a\b " becomes "a/b/".
std::string AsFolder(std::string_view path) {
    std::string folder = engine::Replace(engine::Trim(path), "\\", "/");
    return folder.empty() || folder.ends_with('/') ? folder : folder + "/";
}

std::string UrlOf(const R2_Asset& asset, R2_AssetLocation source) {
    if (Resources2::IsAbsoluteURL(asset.assetId)) return asset.assetId;
    return R2_AssetUpdater::GetBasePath(asset, source) + asset.assetId;
}

// The path is copied into the job because the worker may run it after the caller's string is gone.
// Null stands for both a missing file and a failed read.
engine::Task<Content> ReadFile(std::string path) {
    return engine::TheWorkers().Run([&writer = engine::TheFileWriter(), path]() -> Content {
        try {
            if (auto content = writer.Read(path)) return std::make_shared<const std::string>(*std::move(content));
        } catch (const std::exception&) {}  // what cannot be read is as good as missing
        return nullptr;
    });
}

engine::Task<R2_Outcome> FromFile(Request asset, std::string path) {
    asset->url = path;
    Content file;
    if (engine::TheFileWriter().Has(path)) file = co_await ReadFile(path);
    if (!file) co_return R2_Outcome::Failed(" File not found !\n" + path);
    co_return co_await R2_AssetUpdater::Decode(file, asset->typeT, asset->assetId, asset->tempTex);
}

template <class T>
R2_Data LoadAsset(const std::string& name, std::initializer_list<const char*> extensions) {
    const auto has = [&](const char* extension) { return !engine::TheAssets().File(name, extension).empty(); };
    return std::ranges::any_of(extensions, has) ? R2_Data(engine::TheAssets().Load<T>(name)) : R2_Data();
}

engine::Task<R2_Outcome> FromResources(Request asset) {
    const std::string& link = asset->assetId;
    const std::size_t dot = link.rfind('.');
    // What follows the last dot is an extension only if no slash comes after it. "ui/logo.png"
    // gives "ui/logo", while "v1.2/logo" stays whole because its dot belongs to a folder.
    const std::string name = dot == link.npos || link.find('/', dot) != link.npos ? link : link.substr(0, dot);
    asset->url = name;
    R2_Data data;
    switch (asset->typeT) {
        case R2_Type::Texture: data = LoadAsset<engine::Texture>(name, {".png", ".jpg"}); break;
        case R2_Type::Sprite: data = LoadAsset<engine::Sprite>(name, {".png", ".jpg"}); break;
        case R2_Type::Template: data = LoadAsset<engine::Template>(name, {".json"}); break;
        case R2_Type::Clip: data = LoadAsset<engine::Clip>(name, {".ogg", ".wav", ".mp3", ".flac"}); break;
        default:
            auto path = engine::TheResources().Find(name, link.substr(name.size()));
            if (!path) path = engine::TheResources().Find(name);
            if (path) co_return co_await FromFile(asset, *path);
    }
    if (IsPresent(data)) co_return R2_Outcome{data};
    co_return R2_Outcome::Failed("Resource <" + name + "> does not exist or not of requested type <" +
                                 NameOf(asset->typeT) + ">");
}

engine::Task<R2_Outcome> FromEmbedded(Request asset) {
    if (Includes(asset->location, Where::Resources)) {
        if (Includes(asset->location, Where::StreamingAssets)) {
            engine::LogWarning(
                "Asset can not be in both place Resources & Streaming Assets ? What the different, then?\nWhy bother "
                "moving from StreamingAssets to Resources or vice versal?");
        }
        co_return co_await FromResources(asset);
    }
    const std::string name = R2_AssetUpdater::GetBasePath(*asset, Where::StreamingAssets) + asset->assetId;
    // Without a dot, min lowers npos to the length, so the second substr gives an empty extension
    // instead of throwing. If Find has no entry, FromFile gets the plain name as its path.
    const std::size_t dot = std::min(name.rfind('.'), name.size());
    co_return co_await FromFile(asset,
                                engine::TheResources().Find(name.substr(0, dot), name.substr(dot)).value_or(name));
}

struct Received {
    Content body;  // null: see why
    std::string error;
};
// Polls once a frame under two separate limits: timeout bounds the whole transfer, patience the
// silence since the byte count last changed. With timeout 0 and patience 10, a transfer that gains
// bytes every 3 seconds may go on for minutes, but one that stalls for 10 seconds is aborted.
engine::Task<Received> Receive(std::string url, float timeout, std::function<void(float)> onProgress) {
    const engine::WebRequestRef request = engine::WebRequest::Get(url);
    request->Send();
    const double began = engine::TheClock().Real(), patience = Resources2::Api().config.timeOut;
    double lastNews = began;
    for (std::int64_t received = 0; !request->Done();) {
        const double now = engine::TheClock().Real();
        if (request->Received() != received) lastNews = now;
        received = request->Received();
        if ((timeout > 0 && now - began >= timeout) || now - lastNews >= patience) {
            request->Abort();
            co_return Received{nullptr, "Timeout loading \n" + url.substr(0, url.find('?'))};
        }
        if (onProgress) onProgress(request->Progress());
        co_await engine::NextFrame();
    }
    if (!request->Succeeded()) co_return Received{nullptr, request->Error()};
    // The aliasing constructor points at the request's text while sharing ownership of the
    // request, so the body is not copied and lives as long as a Content refers to it.
    co_return Received{Content(request, &request->Text()), ""};
}

// Only what turned out to be of the wanted type becomes the local copy.
engine::Task<R2_Outcome> FromWeb(Request asset) {
    const std::string url = asset->url = UrlOf(*asset, Where::Web);
    const auto [body, error] = co_await Receive(url, 0, [asset](float p) { asset->TriggerOnProgress(p); });
    if (!body) co_return R2_Outcome::Failed(error);
    const R2_Outcome outcome = co_await R2_AssetUpdater::Decode(body, asset->typeT, asset->assetId, asset->tempTex);
    const bool isKept =
        asset->hash128 || (Includes(asset->location, Where::Local) && asset->typeT != R2_Type::AssetBundle);
    if (outcome && isKept && !url.starts_with(kFile)) {
        engine::TheFileWriter().Write(R2_AssetUpdater::LocalCopyOf(*asset), [body] { return *body; });
    }
    co_return outcome;
}

// Runs after the request was completed from embedded content, for the sake of the write inside
// FromWeb. tempTex is cleared so that Decode gets no target texture from the finished request.
// Nobody receives the fresh object, so a texture or clip is destroyed here.
engine::Task<> RefreshLocalCopy(Request asset) {
    asset->tempTex = nullptr;
    const R2_Outcome fresh = co_await FromWeb(asset);
    if (const auto* texture = std::get_if<engine::Ref<engine::Texture>>(&fresh.data)) (*texture)->Destroy();
    if (const auto* clip = std::get_if<engine::Ref<engine::Clip>>(&fresh.data)) (*clip)->Destroy();
}

enum class Source : std::uint8_t { LocalCopy, Embedded, Server, Bundle };

// The order decides which copy wins. Local with Web gives Server, LocalCopy, so the stored copy is
// a fallback for a failed download; preferLocalContent turns that round, except for bundles. With
// a hash, the local copy comes first and the server last. The list can be empty.
std::vector<Source> SourcesOf(const R2_Asset& asset) {
    const R2_AssetLocation where = asset.location;
    if (Includes(where, Where::AssetBundle)) return {Source::Bundle};
    std::vector<Source> sources;
    if (Includes(where, Where::Local) || asset.hash128) sources.push_back(Source::LocalCopy);
    if (Includes(where, Where::Resources) || Includes(where, Where::StreamingAssets))
        sources.push_back(Source::Embedded);
    if (Includes(where, Where::Web)) {
        const bool localFirst =
            Includes(where, Where::Local) && asset.preferLocalContent && asset.typeT != R2_Type::AssetBundle;
        sources.insert(localFirst || asset.hash128 ? sources.end() : sources.begin(), Source::Server);
    }
    return sources;
}

engine::Task<R2_Outcome> From(Source source, Request asset) {
    switch (source) {
        case Source::LocalCopy: {
            const std::string path = R2_AssetUpdater::LocalCopyOf(*asset);
            return FromFile(asset, engine::TheWeb().hosts.MayRead(path) ? path : "");
        }
        case Source::Embedded: return FromEmbedded(asset);
        case Source::Server: return FromWeb(asset);
        default: return LoadFromBundle(asset);
    }
}

}  // namespace

engine::Task<> R2_AssetUpdater::StartLoad(Request asset) {
    asset->TriggerOnStart();
    const std::vector<Source> sources = SourcesOf(*asset);
    // Reported as it stands if the list is empty; otherwise each failure replaces it, so the last
    // source's error is the one passed on.
    std::string error = "there is no place to load it from";
    for (const Source source : sources) {
        R2_Outcome outcome = co_await From(source, asset);
        if (!outcome) {
            error = outcome.error;
            continue;
        }
        asset->TriggerOnComplete(std::move(outcome.data));
        // Completion comes first, so the requester does not wait for the refresh. Server stands
        // behind Embedded only when a hash or preferred local content put it there, so the local
        // copy has been tried and missed by now.
        if (source == Source::Embedded && sources.back() == Source::Server) co_await RefreshLocalCopy(asset);
        co_return;
    }
    asset->TriggerOnError(error);
}

// The switch compares whole values, so pass a single source and not a request's combined flags.
// The fallback works per field: a customURL that sets only webPath still takes localPath from the
// shared configuration.
std::string R2_AssetUpdater::GetBasePath(const R2_Asset& asset, R2_AssetLocation source) {
    const auto of = [&](std::string R2_CustomURL::* path) {
        const bool isOwn = asset.customURL && !((*asset.customURL).*path).empty();
        return AsFolder(isOwn ? (*asset.customURL).*path : Resources2::Api().config.urlConfig.*path);
    };
    std::string base;
    switch (source) {
        case Where::Local: return AsFolder(engine::TheDataFolder().PathOf(of(&R2_CustomURL::localPath)));
        case Where::StreamingAssets: return of(&R2_CustomURL::streamingAssetPath);
        case Where::Web:
            base = of(&R2_CustomURL::webPath);
            if (base.empty() && !std::exchange(*isWebPathMissed, true)) {
                engine::LogWarning(
                    "Default Web path not configured, you wont' be able to load resources from the web using relative "
                    "links");
            }
            return asset.typeT == R2_Type::AssetBundle ? base + kBundlePlatform + "/" : base;
        case Where::AssetBundle:
            base = of(&R2_CustomURL::assetBundleFullURL);
            if (base.empty()) {
                engine::LogWarning(
                    "Default AssetBundle Path not configured, you wont' be able to load AssetBundle from the web");
            }
            return base;
        case Where::Resources: return "";
        default:
            engine::LogWarning("Getting BasePath at unsupported location : " +
                               std::to_string(static_cast<int>(source)));
            return "";
    }
}

std::string R2_AssetUpdater::LocalCopyOf(const R2_Asset& asset) {
    const std::string& link = asset.assetId;
    if (link.starts_with(kFile)) return link.substr(kFile.size());
    // Tests for equality, not Includes: an absolute path is used as it stands only if Local is the
    // sole location.
    if (link.starts_with('/') && asset.location == Where::Local) return link;
    const std::string name = asset.hash128 ? "bundles/" + *asset.hash128 : engine::Replace(link, "://", "/");
    std::string folder = GetBasePath(asset, Where::Local);
    // Drops the slash that AsFolder added; the folder must not be empty, as pop_back on an empty
    // string is undefined. Unescaping comes before PathInside, so an escaped ".." is already plain
    // when the path is checked.
    folder.pop_back();
    return engine::PathInside(folder, engine::UnescapeUrl(name));
}

bool R2_AssetUpdater::IsInWebCache(const std::string& url) {
    return !url.empty() && engine::TheFileWriter().Has(LocalCopyOf(R2_AssetT<Bytes>(url, Where::WebCache)));
}

bool R2_AssetUpdater::IsHere(const R2_Asset& asset) {
    const std::vector<Source> sources = SourcesOf(asset);
    const auto isFar = [](Source source) { return source == Source::Server || source == Source::Bundle; };
    // An empty list satisfies none_of, so front() is not reached for it. A stored file counts only
    // when it is first in line; with Server ahead of it, loading would begin with the network.
    return std::ranges::none_of(sources, isFar) || asset.IsCached() ||
           (sources.front() == Source::LocalCopy && engine::TheFileWriter().Has(LocalCopyOf(asset)));
}

engine::Task<R2_Outcome> R2_AssetUpdater::Decode(Content file, R2_Type type, std::string name,
                                                 engine::Ref<engine::Texture> target) {
    const std::span bytes(reinterpret_cast<const std::uint8_t*>(file->data()), file->size());
    // Cuts off a query, so "a.png?v=2" becomes "a.png" and ends in its extension again.
    name = name.substr(0, name.find('?'));
    R2_Data data;
    if (type == R2_Type::Texture) {
        data = co_await engine::DecodeLater(file, name, target);
    } else if (type == R2_Type::Clip) {
        const auto opened =
            co_await engine::TheWorkers().Run([file, name] { return engine::Samples::Open(file, name); });
        data = engine::Ref<engine::Clip>(engine::Clip::Of(opened, name));
    } else if (type == R2_Type::Text) {
        data = *file;
    } else if (type == R2_Type::Bytes) {
        data = Bytes(bytes.begin(), bytes.end());
    } else if (type == R2_Type::AssetBundle) {
        data = AssetBundle::Open(*file);
        if (!IsPresent(data)) co_return R2_Outcome::Failed("File <" + name + "> exist but is not an AssetBundle!");
    } else {
        // Sprite and Template land here: FromResources loads them through the engine's assets, not
        // from raw bytes.
        co_return R2_Outcome::Failed("Unsupported load type <" + NameOf(type) + "> \n" + name);
    }
    co_return IsPresent(data) ? R2_Outcome{std::move(data)} : R2_Outcome::Failed("it is no " + NameOf(type));
}

engine::Task<R2_Outcome> R2_AssetUpdater::Download(std::string url, float timeout,
                                                   std::function<void(float)> onProgress) {
    const Received received = co_await Receive(std::move(url), timeout, std::move(onProgress));
    co_return received.body ? R2_Outcome{*received.body} : R2_Outcome::Failed(received.error);
}

}  // namespace game
