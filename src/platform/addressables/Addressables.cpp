#include "platform/addressables/Addressables.h"

#include "engine/base/PerRun.h"
#include "engine/base/text/Text.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/TextureFile.h"
#include "engine/files/DataFolder.h"
#include "engine/files/Resources.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "engine/scene/reading/Needs.h"
#include "engine/time/DoneWithin.h"
#include "engine/web/HostMap.h"

namespace platform {
namespace {

using Locations = std::vector<ResourceLocation>;
constexpr std::chrono::milliseconds kReadingPerFrame{2};
constexpr double kPatienceWithCopy = 4;  // seconds; who asks for a catalogue gives up after five or ten

bool Has(const Locations& locations, const ResourceLocation& one, std::string ResourceLocation::* by) {
    return std::ranges::find(locations, one.*by, by) != locations.end();
}

std::set<std::shared_ptr<const Bundle>> BundlesOf(const Locations& locations) {
    std::set<std::shared_ptr<const Bundle>> bundles;
    for (const ResourceLocation& location : locations) bundles.insert(location.bundle);
    bundles.erase(nullptr);
    return bundles;
}

// Equal for all that mean the same load.
std::string NameOf(const AssetQuery& query) {
    constexpr std::string_view kBetween[] = {", ", " | ", " & "};  // by merge mode
    const std::string keys = engine::Join(query.keys, kBetween[static_cast<int>(query.mode)]);
    return keys + " (" + std::string(query.type) + (query.isList ? "[])" : ")");
}

std::string CopyOf(const std::string& url) { return "aa/catalogs/" + engine::EscapeUrl(url.substr(0, url.find('?'))); }

// What its server says of a catalogue. That is kept also when it comes too late for who asked, or a slow phone would
// have its old catalogues for good.
engine::Task<std::optional<Catalog>> Ask(std::string url) {
    const auto request = engine::WebRequest::Get(url);
    co_await request->Send();
    auto catalog = Catalog::Read(url, request->Succeeded() ? request->Text() : "");
    if (catalog) engine::TheDataFolder().Write(CopyOf(url), catalog->text);
    co_return catalog;
}

}  // namespace

Addressables& TheAddressables() {
    static engine::PerRun<Addressables> addressables;
    return *addressables;
}

// ---------------------------------------------------------------- catalogues
bool Addressables::LoadBuiltInCatalog() {
    if (hasBuiltIn_) return *hasBuiltIn_;
    auto catalog = Catalog::Read("", engine::TheResources().Read("aa/catalog", ".json").value_or(""));
    if (catalog) catalogs_.push_back(std::move(*catalog));
    return *(hasBuiltIn_ = catalog.has_value());
}

engine::Task<bool> Addressables::LoadContentCatalog(std::string url, engine::CancelToken) {
    engine::Task<Answer>& asked = asked_[url];
    if (!asked || asked.Done()) asked = Ask(url);
    const engine::Task<Answer> answer = asked;
    const std::string copy = engine::TheDataFolder().Read(CopyOf(url)).value_or("");
    if (copy.empty()) co_await answer;
    else co_await engine::DoneWithin(kPatienceWithCopy, answer);
    Answer catalog = answer.Done() ? answer.Result() : std::nullopt;
    if (!catalog) catalog = Catalog::Read(url, copy);
    if (!catalog) co_return false;
    std::erase_if(catalogs_, [&](const Catalog& known) { return known.url == url; });
    catalogs_.insert(catalogs_.begin(), std::move(*catalog));
    co_return true;
}

engine::Task<std::vector<std::string>> Addressables::CheckForCatalogUpdates() {
    std::vector<std::string> changed;
    for (const std::vector<Catalog> known = catalogs_; const Catalog& catalog : known) {
        if (catalog.url.empty()) continue;
        const Answer latest = co_await Ask(catalog.url);
        if (latest && latest->text != catalog.text) changed.push_back(catalog.url);
    }
    co_return changed;
}

Locations Addressables::Locate(const std::string& key) {
    if (key.empty()) return {};
    LoadBuiltInCatalog();
    Locations labelled;
    for (const Catalog& catalog : catalogs_) {
        for (const ResourceLocation& location : catalog.locations) {
            if (location.address == key) return {location};
            if (location.label == key && !Has(labelled, location, &ResourceLocation::address))
                labelled.push_back(location);
        }
    }
    if (labelled.empty() && engine::TheResources().Find(key)) return {{key.substr(key.rfind('/') + 1), key}};
    return labelled;
}

Locations Addressables::Locate(const AssetQuery& query) {
    Locations merged = query.keys.empty() ? Locations() : Locate(query.keys.front());
    for (std::size_t i = 1; i < query.keys.size() && query.mode != MergeMode::UseFirst; ++i) {
        const Locations more = Locate(query.keys[i]);
        if (query.mode == MergeMode::Intersection) {
            std::erase_if(merged, [&](const auto& one) { return !Has(more, one, &ResourceLocation::path); });
            continue;
        }
        for (const ResourceLocation& one : more) {
            if (!Has(merged, one, &ResourceLocation::path)) merged.push_back(one);
        }
    }
    return merged;
}

// ---------------------------------------------------------------- assets
LoadHandle Addressables::Load(AssetQuery query) {
    const std::string name = NameOf(query);
    std::erase_if(handles_, [](const LoadHandle& handle) { return !handle.IsValid(); });
    for (const LoadHandle& handle : handles_) {
        if (handle.DebugName() != name || !handle.Error().empty()) continue;
        ++handle.load_->references;
        return handle;
    }
    const auto load = handles_.emplace_back().load_ = std::make_shared<LoadHandle::Load>();
    load->name = name;
    load->isList = query.isList;
    load->references = 1;
    Run(load, std::move(query), load->unwanted.Token());
    return handles_.back();
}

std::size_t Addressables::LiveHandles() const {
    return static_cast<std::size_t>(std::ranges::count_if(handles_, &LoadHandle::IsValid));
}

engine::Task<> Addressables::Run(LoadRef load, AssetQuery query, engine::CancelToken) {
    try {
        co_await engine::NextFrame();
        const Locations locations = Locate(query);
        co_await OpenBundles(load, locations);
        co_await ReadAssets(load, query, locations);
        load->progress = 1;
    } catch (const std::exception& e) { load->error = e.what(); }
    load->done.Complete();
}

// The first half of a load.
engine::Routine Addressables::OpenBundles(LoadRef load, Locations locations) {
    const auto bundles = BundlesOf(locations);
    std::vector<engine::Task<bool>> opened;
    for (const auto& bundle : bundles) opened.push_back(bundles_.Open(bundle));
    while (!std::ranges::all_of(opened, &engine::Task<bool>::Done)) {
        load->progress = 0;
        for (const auto& bundle : bundles)
            load->progress += bundles_.Progress(*bundle) / 2 / static_cast<float>(bundles.size());
        co_await engine::NextFrame();
    }
    if (!std::ranges::all_of(opened, &engine::Task<bool>::Result))
        throw std::runtime_error("a bundle could not be downloaded");
}

engine::Routine Addressables::ReadAssets(LoadRef load, AssetQuery query, Locations locations) {
    auto since = std::chrono::steady_clock::now();
    for (std::size_t i = 0; i < locations.size() && (query.isList || load->assets.empty()); ++i) {
        load->progress = (1 + static_cast<float>(i) / static_cast<float>(locations.size())) / 2;
        if (std::chrono::steady_clock::now() - since > kReadingPerFrame) {
            co_await engine::NextFrame();
            since = std::chrono::steady_clock::now();
        }
        std::shared_ptr<const void> needs;
        if (engine::LoadsOverFrames() && query.kind == engine::NameOf<engine::Template>()) {
            needs = co_await engine::LoadNeeds(locations[i].path);
        }
        auto asset = engine::TheAssets().Keep(query.kind, locations[i].path);
        if (!asset) throw std::runtime_error(locations[i].path + " cannot be read");
        if (!query.accepts(*asset)) continue;
        // The frame that first draws a picture need not wait for a worker then.
        if (const auto* sprite = dynamic_cast<engine::Sprite*>(asset.get())) {
            co_await engine::DecodeFirst({sprite->GetTexture()});
        }
        load->assets.push_back({locations[i].address, asset.get()});
        load->kept.push_back(std::move(asset));
    }
    if (load->assets.empty()) throw std::runtime_error("no catalogue has such an asset");
}

// ---------------------------------------------------------------- bundles
engine::Task<bool> Addressables::DownloadDependencies(std::string key) {
    const Locations locations = Locate(key);
    bool isWhole = !locations.empty();
    for (const auto& bundle : BundlesOf(locations)) isWhole = co_await bundles_.Open(bundle) && isWhole;
    co_return isWhole;
}

void Addressables::CleanBundleCache() {
    LoadBuiltInCatalog();
    std::vector<const Bundle*> wanted;
    for (const Catalog& catalog : catalogs_) {
        for (const auto& bundle : BundlesOf(catalog.locations)) wanted.push_back(bundle.get());
    }
    bundles_.KeepOnly(wanted);
}

}  // namespace platform
