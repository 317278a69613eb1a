#include "game/assets/bundles/R2_AssetBundleManifest.h"

#include "engine/base/json/Json.h"
#include "engine/base/math/Random.h"
#include "engine/base/text/Text.h"
#include "engine/files/DataFolder.h"
#include "engine/files/FileWriter.h"
#include "engine/files/Resources.h"
#include "engine/time/DoneWithin.h"
#include "engine/time/Workers.h"
#include "game/assets/Resources2.h"
#include "game/assets/bundles/AssetBundle.h"
#include "game/assets/files/Encryption.h"

namespace game {
namespace {

using Text = std::optional<std::string>;
using Mode = R2_AssetBundleMode;

constexpr const char* kManifestAsset = "assetbundlemanifest";
constexpr float kBundleWeight = 0.5f;  // the bundle's share of a request's progress; its dependencies have the rest

engine::PerRun<Mode> mode;
engine::PerRun<std::map<std::string, std::shared_ptr<R2_AssetBundleManifest>>> manifests;

// --- A "stored" bundle is one as the cache and the built-in copies hold it: masked, but no longer compressed.

engine::Task<Text> ReadStored(std::string path) {
    return engine::TheWorkers().Run([&writer = engine::TheFileWriter(), path]() -> Text {
        try {
            return writer.Read(path);
        } catch (const std::exception&) { return {}; }
    });
}

std::string BuiltInCopy(const std::string& name) { return engine::TheResources().Find("ab/" + name).value_or(""); }

engine::Task<R2_Outcome> DownloadStored(std::string url, float timeout, std::function<void(float)> onProgress) {
    R2_Outcome answer = co_await R2_AssetUpdater::Download(url, timeout, std::move(onProgress));
    if (!answer || !(mode->bits & Mode::MODE_RECOMPRESS)) co_return answer;
    const Text stored = co_await engine::TheWorkers().Run(
        [packed = std::get<std::string>(std::move(answer.data))] { return BundleFormat::DeCompress(packed); });
    co_return stored ? R2_Outcome{*stored} : R2_Outcome::Failed("it cannot be decompressed");
}

std::string Unmasked(std::string stored, const std::string& name) {
    if (mode->bits & Mode::MODE_ENCRYPT) BundleFormat::Crypt(stored, name);
    return stored;
}

engine::Task<R2_Outcome> Open(std::string stored, std::string name, std::string hash) {
    const auto bundle = co_await engine::TheWorkers().Run([archive = Unmasked(std::move(stored), name), hash] {
        const bool isWhole = hash.empty() || engine::SameInAnyCase(Encryption::GetMD5Hash(archive), hash);
        return isWhole ? AssetBundle::Open(archive) : nullptr;
    });
    co_return bundle ? R2_Outcome{bundle} : R2_Outcome::Failed("it is damaged");
}

engine::Task<R2_Outcome> Pick(std::shared_ptr<AssetBundle> bundle, BundleLink link, R2_Type type) {
    std::string name = link.subAssetName.empty() ? link.assetName : link.subAssetName;
    if (name.empty()) {
        if (type == R2_Type::AssetBundle) co_return R2_Outcome{bundle};
        const std::vector<std::string> names = bundle->NamesOf(type);
        const auto main = std::ranges::find_if(names, [&](const std::string& one) {
            return names.size() == 1 || link.bundleName.ends_with(engine::ToLower(one));
        });
        if (main == names.end()) {
            co_return R2_Outcome::Failed("Error loading assetBundle " + link.bundleName +
                                         " : .mainAsset is null and there are " + std::to_string(names.size()) +
                                         " assets found with type " + NameOf(type) +
                                         ", not sure which one is the correct one !");
        }
        name = *main;
    }
    const R2_Outcome outcome = co_await bundle->LoadAsset(name, type);
    if (outcome) co_return outcome;
    co_return R2_Outcome::Failed("Error loading asset <" + name + "> of type <" + NameOf(type) +
                                 ">\n(although AssetBundle <" + link.bundleName + "> loaded successfully)");
}

}  // namespace

BundleLink BundleLink::Parse(std::string_view link) {
    BundleLink parts;
    if (const std::size_t colon = link.find(':'); colon != link.npos) {
        parts.bundleGroup = engine::Trim(link.substr(0, colon));
        link.remove_prefix(colon + 1);
    }
    std::vector<std::string> names = engine::Split(link, "|");
    names.resize(3);
    return {parts.bundleGroup, engine::ToLower(names[0]), names[1], names[2]};
}

Mode& R2_AssetBundleMode::Current() { return *mode; }
std::string R2_AssetBundleMode::SubPath() const {
    constexpr std::array kFolders{"m", "unc", "lz4", "lzma"};
    return kFolders[bits & 3];
}
std::string R2_AssetBundleMode::Extension() const {
    if (bits & MODE_ENCRYPT) return bits & MODE_RECOMPRESS ? ".z" : ".c";
    return bits & MODE_RECOMPRESS ? ".r" : "";
}

// ---------------------------------------------------------------- the manifest

std::shared_ptr<R2_AssetBundleManifest> R2_AssetBundleManifest::Get(const std::string& basePath,
                                                                    const std::string& bundleGroup, bool autoNew) {
    Self& manifest = (*manifests)[bundleGroup];
    if (autoNew && (!manifest || (manifest->loaded_.Done() && !manifest->loaded_.Result().empty()))) {
        manifest = std::make_shared<R2_AssetBundleManifest>();
        manifest->basePath_ = basePath;
        manifest->name_ = bundleGroup.empty() ? kBundlePlatform : bundleGroup;
        manifest->loaded_ = LoadManifest(manifest);
    }
    return manifest;
}

std::string R2_AssetBundleManifest::UrlOf(const std::string& name) const {
    return basePath_ + mode->SubPath() + "/" + kBundlePlatform + "/" + name + mode->Extension();
}

// Each group has a folder of its own, so that cleaning up after one leaves the others their files.
std::string R2_AssetBundleManifest::CacheFile(const std::string& hash) const {
    const std::string group = engine::PathInside(engine::TheDataFolder().PathOf("AssetBundles"), name_);
    return engine::PathInside(group, hash + mode->Extension());
}

// An answer that comes too late for this run serves the next one.
engine::Task<R2_AssetBundleManifest::Answer> R2_AssetBundleManifest::Ask(Self self) {
    const std::string url = self->UrlOf(self->name_);
    const R2_Outcome fetched =
        co_await DownloadStored(url + "?rnd=" + std::to_string(engine::TheRandom().Int(0, 100000)), 0, nullptr);
    if (!fetched) co_return Answer{{}, fetched.error};
    const std::string& stored = std::get<std::string>(fetched.data);
    auto listed = self->Read(stored);
    if (listed) engine::TheFileWriter().Write(self->CacheFile(self->name_), stored);
    co_return Answer{std::move(listed), "AssetBundle Manifest should not be null! - " + url};
}

engine::Task<std::string> R2_AssetBundleManifest::LoadManifest(Self self) {
    const engine::Task<Answer> answer = Ask(self);
    co_await engine::DoneWithin(Resources2::Api().config.manifestTimeOut, answer);
    if (!answer.Done() || !answer.Result().listed) {
        for (const std::string& path : std::array{self->CacheFile(self->name_), BuiltInCopy(self->name_)}) {
            const Text stored = path.empty() ? Text() : co_await ReadStored(path);
            auto listed = stored ? self->Read(*stored) : std::nullopt;
            if (!listed) continue;
            self->listed_ = *std::move(listed);
            co_return "";
        }
    }
    const auto [listed, error] = co_await answer;
    if (!listed) {
        engine::LogWarning("ManifestError : " + error + "\n" + self->UrlOf(self->name_));
        co_return error;
    }
    self->listed_ = *listed;
    self->CleanOldCacheFiles();
    co_return "";
}

auto R2_AssetBundleManifest::Read(std::string stored) const -> std::optional<Listed> {
    const auto entries = BundleFormat::Unpack(Unmasked(std::move(stored), name_));
    if (!entries) return {};
    const auto list = std::ranges::find(*entries, kManifestAsset, &BundleFormat::Entry::name);
    Listed listed;
    if (list == entries->end() || !engine::ReadJson(listed, list->bytes).empty()) return {};
    return listed;
}

void R2_AssetBundleManifest::CleanOldCacheFiles() const {
    std::set<std::string> wanted{CacheFile(name_)};
    for (const auto& [name, bundle] : listed_) wanted.insert(CacheFile(bundle.hash));
    const std::string own = CacheFile(name_), folder = own.substr(0, own.rfind('/'));
    for (const std::string& file : engine::TheDataFolder().Files(folder)) {
        const std::string path = folder + "/" + file.substr(file.rfind('/') + 1);
        if (path.ends_with(mode->Extension()) && !wanted.contains(path)) engine::TheFileWriter().Delete(path);
    }
}

std::optional<std::string> R2_AssetBundleManifest::GetHash128(const std::string& bundleName) const {
    const auto found = listed_.find(bundleName);
    return found == listed_.end() ? Text() : found->second.hash;
}

bool R2_AssetBundleManifest::IsCached(const std::string& bundleName) const {
    const Text hash = GetHash128(bundleName);
    return hash && engine::TheFileWriter().Has(CacheFile(*hash));
}

// ---------------------------------------------------------------- its bundles

std::shared_ptr<const R2_AssetBundleManifest::Load> R2_AssetBundleManifest::LoadBundle(const std::string& bundleName) {
    if (!listed_.contains(bundleName)) return nullptr;
    std::shared_ptr<Load>& load = bundleDict[bundleName];
    if (!load || (load->outcome.Done() && !load->outcome.Result())) {
        load = std::make_shared<Load>();
        load->outcome = Fetch(shared_from_this(), bundleName, load);
    }
    return load;
}

std::vector<std::shared_ptr<const R2_AssetBundleManifest::Load>> R2_AssetBundleManifest::LoadDependencies(
    const std::string& bundleName) {
    std::vector<std::shared_ptr<const Load>> loads;
    for (const std::string& name : listed_.at(bundleName).dependencies) {
        if (name == bundleName) continue;
        if (auto load = LoadBundle(name)) loads.push_back(std::move(load));
    }
    return loads;
}

engine::Task<R2_Outcome> R2_AssetBundleManifest::Fetch(Self self, std::string bundleName, std::shared_ptr<Load> load) {
    const std::string hash = self->listed_.at(bundleName).hash, cached = self->CacheFile(hash);
    for (const std::string& path : std::array{BuiltInCopy(bundleName), cached}) {
        const Text stored = path.empty() ? Text() : co_await ReadStored(path);
        if (!stored) continue;
        const R2_Outcome opened = co_await Open(*stored, bundleName, path == cached ? hash : "");
        if (opened) co_return opened;
    }
    R2_Outcome outcome = co_await DownloadStored(self->UrlOf(bundleName) + "?h=" + hash, 0,
                                                 [load](float part) { load->progress = part; });
    if (outcome) {
        const std::string stored = std::get<std::string>(std::move(outcome.data));
        outcome = co_await Open(stored, bundleName, hash);
        if (outcome) engine::TheFileWriter().Write(cached, stored);
    }
    if (!outcome) engine::LogWarning("Bundle error:: " + bundleName + ":" + outcome.error);
    co_return outcome;
}

engine::Task<R2_Outcome> LoadFromBundle(std::shared_ptr<R2_Asset> asset) {
    const BundleLink link = BundleLink::Parse(asset->assetId);
    if (link.bundleName.empty()) {
        co_return R2_Outcome::Failed("Invalid AssetBundle id, should in format [group:]bundleName[|subAssetName] <" +
                                     asset->assetId + ">");
    }
    const auto manifest = R2_AssetBundleManifest::Get(
        R2_AssetUpdater::GetBasePath(*asset, R2_AssetLocation::AssetBundle), link.bundleGroup, true);
    const std::string error = co_await manifest->Loaded();
    if (!error.empty()) co_return R2_Outcome::Failed("Load Manifest error <" + error + ">");

    const auto load = manifest->LoadBundle(link.bundleName);
    if (!load) co_return R2_Outcome::Failed("Bundle does not exist: " + asset->assetId);
    while (!load->outcome.Done()) {
        asset->TriggerOnProgress(load->progress * kBundleWeight);
        co_await engine::NextFrame();
    }
    const R2_Outcome bundle = load->outcome.Result();
    if (!bundle) co_return R2_Outcome::Failed("Load Bundle error <" + bundle.error + ">");

    asset->WaitForDependencies();
    const auto dependencies = manifest->LoadDependencies(link.bundleName);
    for (float finished = 0; const auto& dependency : dependencies) {
        const R2_Outcome outcome = co_await dependency->outcome;
        if (!outcome) co_return outcome;
        asset->TriggerOnProgress(std::lerp(kBundleWeight, 1.0f, ++finished / static_cast<float>(dependencies.size())));
    }
    co_return co_await Pick(std::get<std::shared_ptr<AssetBundle>>(bundle.data), link, asset->typeT);
}

}  // namespace game
