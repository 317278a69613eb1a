#include "game/assets/Resources2.h"

#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "game/assets/requests/R2_AssetUpdater.h"
#include "game/config/DeveloperSwitches.h"
#include "game/config/app/GameInfo.h"
#include "game/kit/Singleton.h"

namespace game {
namespace {

constexpr int kStartsWithoutLimit = 10;  // in a frame

engine::PerRun<engine::Ref<Resources2>> api;

void Bridge(R2_Asset& copy, const R2_Data& data, const std::string& error) {
    copy.TriggerOnStart();
    if (error.empty()) copy.TriggerOnComplete(data);
    else copy.TriggerOnError(error);
}

bool AsksFor(const R2_Asset& request, const std::string& assetId, R2_Type type) {
    if (request.assetId == assetId && request.typeT == type) return true;
    engine::LogWarning("Duplicated globalId <" + request.globalId + "> found with \n" + NameOf(type) +
                       " url=" + assetId + NameOf(request.typeT) + " url=" + request.assetId);
    return false;
}

engine::Task<Resources2::LoadedTexture> OwnTexture(Resources2::Request<engine::Texture> request) {
    if (!request) co_return Resources2::LoadedTexture{{}, "there is no link"};
    co_await request->Done();
    co_return Resources2::LoadedTexture{request->dataT, request->error};
}

}  // namespace

Resources2& Resources2::Api() {
    if (!*api) {
        engine::Entity& object = engine::Create("~Resources2");
        engine::TheWorld().MakePersistent(object);
        *api = object.Add<Resources2>();
    }
    return **api;
}

bool Resources2::IsAbsoluteURL(std::string_view url) {
    return url.starts_with("file://") || url.starts_with("http://") || url.starts_with("https://") ||
           url.starts_with("jar:");
}

bool Resources2::Accepts(std::string& assetId) {
    if (assetId.empty()) engine::LogWarning("id to load should not be null or empty !");
    std::ranges::replace(assetId, '\\', '/');
    return !assetId.empty();
}

engine::Task<Resources2::LoadedTexture> Resources2::Load_Local(std::string fullPath) {
    return OwnTexture(Load_Local<engine::Texture>("file://" + fullPath));
}
engine::Task<Resources2::LoadedTexture> Resources2::Load_WebCache(std::string url) {
    return OwnTexture(Load_WebCache<engine::Texture>(std::move(url)));
}

void Resources2::OnFrame() {
    for (AnyRequest& request : std::exchange(pending, {})) {
        if (request->canStart()) Admit(std::move(request));
        else pending.push_back(std::move(request));
    }
    StartNext(here_);
    StartNext(away_);
}

void Resources2::StartNext(Lane& lane) {
    std::erase_if(lane.running, [](const engine::Task<>& task) { return task.Done(); });
    if (lane.queue.empty()) return;
    std::ranges::stable_sort(lane.queue, std::greater(), &R2_Asset::priority);
    int room = config.maxLoaders < 1 ? kStartsWithoutLimit : config.maxLoaders - static_cast<int>(lane.running.size());
    for (; room > 0 && !lane.queue.empty(); --room) {
        AnyRequest next = std::move(lane.queue.front());
        lane.queue.pop_front();
        lane.running.push_back(Run(std::move(next)));
    }
}

// A request whose global id stands for something else is loaded by itself.
void Resources2::Admit(AnyRequest request) {
    const std::string id = request->globalId;
    std::deque<AnyRequest>& queue = (R2_AssetUpdater::IsHere(*request) ? here_ : away_).queue;
    if (id.empty()) return queue.push_back(std::move(request));
    if (const auto known = map.find(id); known != map.end() && IsPresent(known->second.data)) {
        const Loaded loaded = known->second;
        if (AsksFor(*request, loaded.assetId, static_cast<R2_Type>(loaded.data.index()))) {
            return Bridge(*request, loaded.data, "");
        }
    } else if (auto& group = loadingGlobalIds[id]; group.empty()) {
        group.push_back(request);
    } else if (AsksFor(*request, group.front()->assetId, group.front()->typeT)) {
        return group.push_back(std::move(request));
    }
    queue.push_back(std::move(request));
}

engine::Task<> Resources2::Run(AnyRequest request) {
    request->Done().Then([self = engine::Ref<Resources2>(this), first = request.get()] {
        if (self) self->Share(*first);
    });
    try {
        co_await R2_AssetUpdater::StartLoad(request);
    } catch (const engine::Cancelled&) { throw; } catch (const std::exception& e) {
        if (!request->isDone()) request->TriggerOnError(e.what());
    }
}

void Resources2::Share(const R2_Asset& first) {
    const auto found = loadingGlobalIds.find(first.globalId);
    if (found == loadingGlobalIds.end() || found->second.front().get() != &first) return;
    const std::vector<AnyRequest> group = std::move(found->second);
    loadingGlobalIds.erase(found);
    if (first.isComplete()) map[first.globalId] = {first.assetId, first.loadedData};
    for (const AnyRequest& waiting : std::span(group).subspan(1)) Bridge(*waiting, first.loadedData, first.error);
}

void Resource2Config::OnCreated() {
    const GameInfo& game = Singleton::GameInfo();
    R2_CustomURL& paths = Config.urlConfig;
    const std::string& folder =
        game.AssetBundleOverridePath.empty() ? paths.assetBundleGlobalPath : game.AssetBundleOverridePath;
    paths.assetBundleFullURL =
        engine::TheSettings().Text("bundles.url", "https://" + game.AssetBundleDomainName + "/" + folder);
    engine::Preferences& preferences = engine::ThePreferences();
    if (!preferences.Has(developer::kProductionBundles)) {
        preferences.SetText(developer::kProductionBundles, paths.assetBundleFullURL);
        preferences.Save();
    }
    const std::string tried = preferences.Text(developer::kTestBundles);
    if (!engine::Trim(tried).empty()) paths.assetBundleFullURL = tried;
    Resources2::Api().SetConfig(Config);
}

}  // namespace game
