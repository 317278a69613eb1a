#pragma once
#include "engine/scene/Asset.h"
#include "engine/time/Task.h"

namespace engine {

// How a file becomes an asset of one type.
struct AssetKind {
    std::string_view type;  // its full name
    // `path` is relative to the resources, without extension. Null when that cannot be done; it says why in the log.
    Object* (*load)(const std::string& path);
    void (*drop)(Object& asset);
};
bool AddAssetKind(const AssetKind& kind);
// In the type's .cpp: static const bool known = LoadsAssets<Sprite, &LoadSprite, &DropSprite>();
template <class T, T* (*load)(const std::string&), void (*drop)(T&)>
bool LoadsAssets() {
    return AddAssetKind({NameOf<T>(), [](const std::string& path) -> Object* { return load(path); },
                         [](Object& asset) { drop(static_cast<T&>(asset)); }});
}

// What is loaded from the resources. A name is a path without extension ("templates/shop/Card", in any case) or an
// address given to one; it always leads to the same object, changes included.
//
// An asset stays until it is released as often as it was loaded, and no object or other asset lives whose data refers
// to it. Then it goes at the end of the frame; who asks later gets it anew.
class Assets {
public:
    Assets();
    ~Assets();
    Assets(const Assets&) = delete;
    Assets& operator=(const Assets&) = delete;

    template <class T>
    Ref<T> Load(std::string_view name) {  // null, and an error in the log, when there is none
        return As<T>(Load(NameOf<T>(), name));
    }
    template <class T>
    Task<Ref<T>> LoadLater(std::string name, CancelToken = {}) {  // over frames; the file is read beside them
        co_await ReadAhead(name);
        co_return Load<T>(name);
    }
    template <class T>
    std::vector<Ref<T>> LoadAll(std::string_view label) {  // in the order of their paths
        std::vector<Ref<T>> found;
        for (const std::string& path : Labelled(label)) {
            if (Ref<T> one = Load<T>(path)) found.push_back(one);
        }
        return found;
    }
    void Release(const Object& asset);
    // Releases all that code has loaded from folders of this name, at any depth, for when whoever would release it is
    // gone.
    void ReleaseFolder(std::string_view folder);

    // Names beside the path. resources/addresses.json holds those that are known from the start:
    //     { "addresses": { "Popup/Shop": "templates/shop/Popup" }, "labels": { "themes": ["themes/Dusk"] } }
    // An address that ends in a slash is that of a folder.
    // Records with the label "start" are loaded when the game starts.
    void SetAddress(std::string_view address, std::string_view path);
    void SetLabel(std::string_view label, std::string_view path);
    std::vector<std::string> Labelled(std::string_view label) const;  // paths

    // The file behind a name, empty when there is none.
    std::string File(std::string_view name, std::string_view extension) const;
    void AddFolder(const std::string& folder);  // one more with resources, which go before all others

    // Loads it like Load, but for as long as the answer lives. For data that refers to it by the type's name.
    std::shared_ptr<Object> Keep(std::string_view type, std::string_view name);
    static bool IsKind(std::string_view type);

private:
    struct Entry;
    struct Shared;
    Object* Load(std::string_view type, std::string_view name);
    Task<> ReadAhead(std::string name);
    std::shared_ptr<Entry> Find(std::string_view type, std::string_view name);
    std::string PathOf(std::string_view name) const;
    void ReadAddresses();
    Object* LoadRecord(const std::string& path, std::shared_ptr<const void>& kept);
    static void DropRecord(Object& asset);
    void Sweep();
    template <class T>
    static Ref<T> As(Object* asset) {
        return asset ? Ref<T>(dynamic_cast<T*>(asset)) : Ref<T>();
    }
    std::shared_ptr<Shared> shared_;
};

Assets& TheAssets();

}  // namespace engine
