#include "engine/scene/Assets.h"

#include <fstream>
#include <sstream>

#include "engine/base/Log.h"
#include "engine/base/text/Text.h"
#include "engine/files/Resources.h"
#include "engine/scene/StartUp.h"
#include "engine/scene/World.h"
#include "engine/scene/reading/Needs.h"
#include "engine/scene/reading/TreeReader.h"
#include "engine/time/FrameLoop.h"
#include "engine/time/LongFrames.h"
#include "engine/time/Workers.h"

namespace engine {
namespace {

std::vector<AssetKind>& AllKinds() {  // fixed before the game starts
    static std::vector<AssetKind> kinds;
    return kinds;
}
const AssetKind* KindOf(std::string_view type) {
    const auto& all = AllKinds();
    const auto found = std::find_if(all.begin(), all.end(), [type](const AssetKind& k) {
        return k.type == type || (k.type.ends_with(type) && k.type[k.type.size() - type.size() - 1] == ':');
    });
    return found == all.end() ? nullptr : &*found;
}
bool IsRecord(std::string_view type) {
    const Type* described = FindType(type);
    return type == NameOf<Asset>() || (described && described->Is(TypeOf<Asset>()));
}

struct AssetNames {
    std::map<std::string, std::string> addresses;
    std::map<std::string, std::vector<std::string>> labels;
    DESCRIBED(AssetNames, addresses, labels)
};

}  // namespace

bool AddAssetKind(const AssetKind& kind) {
    AllKinds().push_back(kind);
    return true;
}
bool Assets::IsKind(std::string_view type) { return KindOf(type) || IsRecord(type); }

struct Assets::Entry {
    Object* object = nullptr;
    RawRef life;  // tells whether the object still lives: game code may destroy it
    void (*drop)(Object&) = nullptr;
    long loads = 0;                    // by code that has not released it
    std::weak_ptr<Object> keepers;     // data that refers to it
    std::shared_ptr<const void> kept;  // what its own data refers to
    bool Used() const { return loads > 0 || !keepers.expired(); }
    ~Entry() {
        if (life.Alive()) drop(*object);
    }
};
struct Assets::Shared {
    std::unordered_map<std::string, std::shared_ptr<Entry>> entries;  // by kind and path
    std::map<std::string, std::string> addresses;                     // lower case: the path
    std::map<std::string, std::set<std::string>> labels;
    bool untidy = false;  // something may have gone out of use
};

Assets& TheAssets() {
    static PerRun<Assets> assets;
    return *assets;
}

Assets::Assets() : shared_(std::make_shared<Shared>()) {
    TheWorld();
    TheFrameLoop().Add(Phase::EndOfFrame, {this, &Assets::Sweep});
    ReadAddresses();
}
Assets::~Assets() { shared_->entries.clear(); }

// ---------------------------------------------------------------- names
void Assets::ReadAddresses() {
    const auto text = TheResources().Read("addresses.json");
    if (!text) return;
    AssetNames names;
    for (const Problem& p : ReadJson(names, *text, kReplacingJson, "addresses.json")) LogError(p.place + ": " + p.what);
    for (const auto& [address, path] : names.addresses) SetAddress(address, path);
    for (const auto& [label, paths] : names.labels) {
        for (const std::string& path : paths) SetLabel(label, path);
    }
}
void Assets::AddFolder(const std::string& folder) {
    TheResources().AddRoot(folder);
    ReadAddresses();
}
std::string Assets::File(std::string_view name, std::string_view extension) const {
    return TheResources().Find(PathOf(name), extension).value_or("");
}
void Assets::SetAddress(std::string_view address, std::string_view path) {
    shared_->addresses[ToLower(address)] = path;
}
void Assets::SetLabel(std::string_view label, std::string_view path) {
    shared_->labels[std::string(label)].insert(std::string(path));
}
std::vector<std::string> Assets::Labelled(std::string_view label) const {
    const auto found = shared_->labels.find(std::string(label));
    if (found == shared_->labels.end()) return {};
    return {found->second.begin(), found->second.end()};
}
std::string Assets::PathOf(std::string_view name) const {
    const std::string low = ToLower(name);
    std::string path(name);
    if (const auto address = shared_->addresses.find(low); address != shared_->addresses.end()) {
        path = address->second;
    } else if (const std::size_t file = low.rfind('/') + 1; file > 0) {
        const auto folder = shared_->addresses.find(low.substr(0, file));
        if (folder != shared_->addresses.end()) path = folder->second + path.substr(file);
    }
    if (const auto file = TheResources().Find(path)) {  // written as the file is, whoever asks
        const std::size_t dot = file->rfind('.');
        if (dot != file->npos && dot > path.size()) path = file->substr(dot - path.size(), path.size());
    }
    return path;
}

// ---------------------------------------------------------------- coming and going
Object* Assets::LoadRecord(const std::string& path, std::shared_ptr<const void>& kept) {
    const auto text = TheResources().Read(path, ".json");
    if (!text) return nullptr;
    Problems problems;
    std::unique_ptr<Asset> asset;
    if (const Json json = ParseJson(*text, problems, path + ".json"); json.is_object() && json.size() == 1) {
        const std::string& name = json.begin().key();
        const Type* type = FindType(name);
        if (type && type->create && type->Is(TypeOf<Asset>())) {
            asset.reset(static_cast<Asset*>(type->create()));
            asset->path_ = path;
            TreeReader reader(path + ".json", problems);
            reader.ReadFields(*type, dynamic_cast<void*>(asset.get()), json.begin().value());
            kept = reader.Kept();
        } else problems.push_back({path + ".json:/" + name, "no such kind of asset"});
    } else if (problems.empty()) problems.push_back({path + ".json", "expected an object with one type"});
    for (const Problem& p : problems) LogError(p.place + ": " + p.what);
    return asset.release();
}
void Assets::DropRecord(Object& object) {
    auto& asset = static_cast<Asset&>(object);
    try {
        asset.OnDisabled();
    } catch (...) { LogError("OnDisabled of " + asset.Path() + " failed: " + WhatOf(std::current_exception())); }
    delete &asset;
}

std::shared_ptr<Assets::Entry> Assets::Find(std::string_view type, std::string_view name) {
    const AssetKind* kind = KindOf(type);
    if (!kind && !IsRecord(type)) {
        LogError("nothing is known to load a " + std::string(type));
        return nullptr;
    }
    const std::string path = PathOf(name);
    const std::string key = std::string(kind ? kind->type : "record") + ":" + path;
    if (const auto known = shared_->entries.find(key); known != shared_->entries.end()) {
        if (!known->second) {
            LogError(path + " contains itself");
            return nullptr;
        }
        if (known->second->life.Alive()) return known->second;
    }
    const Timed timed("loading", key);
    shared_->entries[key] = nullptr;  // under way
    auto entry = std::make_shared<Entry>();
    try {
        entry->object = kind ? kind->load(path) : LoadRecord(path, entry->kept);
    } catch (const std::exception& e) { LogError(path + " could not be loaded: " + e.what()); }
    if (!entry->object) {
        shared_->entries.erase(key);
        LogError("there is no " + std::string(type) + " called " + std::string(name));
        return nullptr;
    }
    entry->drop = kind ? kind->drop : &Assets::DropRecord;
    entry->life = {entry->object, entry->object->Slot(), entry->object->Life()};
    shared_->entries[key] = entry;
    if (!kind) {
        auto& asset = static_cast<Asset&>(*entry->object);
        try {
            asset.OnEnabled();
        } catch (...) { LogError("OnEnabled of " + path + " failed: " + WhatOf(std::current_exception())); }
    }
    return entry;
}
Object* Assets::Load(std::string_view type, std::string_view name) {
    const auto entry = Find(type, name);
    if (!entry) return nullptr;
    ++entry->loads;
    return entry->object;
}
std::shared_ptr<Object> Assets::Keep(std::string_view type, std::string_view name) {
    const auto entry = Find(type, name);
    if (!entry) return nullptr;
    if (auto known = entry->keepers.lock()) return known;
    std::shared_ptr<Object> keeper(entry->object, [shared = std::weak_ptr(shared_)](Object*) {
        if (const auto alive = shared.lock()) alive->untidy = true;
    });
    entry->keepers = keeper;
    return keeper;
}
void Assets::Release(const Object& asset) {
    for (auto& [key, entry] : shared_->entries) {
        if (!entry || entry->object != &asset || entry->loads == 0) continue;
        --entry->loads;
        shared_->untidy = true;
        return;
    }
}
void Assets::ReleaseFolder(std::string_view folder) {
    const std::string part = "/" + std::string(folder) + "/";
    for (auto& [key, entry] : shared_->entries) {
        const std::string path = "/" + key.substr(key.rfind(':') + 1);
        if (!entry || entry->loads == 0 || path.find(part) == path.npos) continue;
        entry->loads = 0;
        shared_->untidy = true;
    }
}
void Assets::Sweep() {
    while (std::exchange(shared_->untidy, false)) {  // what goes may have been the last to keep others
        std::vector<std::shared_ptr<Entry>> gone;
        std::erase_if(shared_->entries, [&](auto& one) {
            const bool over = one.second && !one.second->Used();
            if (over) gone.push_back(std::move(one.second));
            return over;
        });
    }
}

// Keeps preloaded assets for two frames, until the caller has loaded what uses them.
static Task<> HoldOn(std::shared_ptr<const void> needs) {
    co_await NextFrame();
    co_await NextFrame();
}
Task<> Assets::ReadAhead(std::string name) {
    // The system then has the file at hand when the main thread asks for it.
    const auto file = TheResources().Find(PathOf(name));
    co_await TheWorkers().Run([file] {
        if (file) std::ostringstream() << std::ifstream(*file, std::ios::binary).rdbuf();
    });
    if (LoadsOverFrames() && file && file->ends_with(".json")) HoldOn(co_await LoadNeeds(PathOf(name)));
}

static void LoadRecordsOfTheStart() { TheAssets().LoadAll<Asset>("start"); }
AT_LOAD(AtStart(StartPhase::BeforeSplash, &LoadRecordsOfTheStart, -1000));

}  // namespace engine
