/*
 * Lends out copies of reference objects by tag and takes them back, so that they need not be built
 * anew. CreatePool has to register a tag first; then Create hands out a free copy and Release puts
 * it back. _pooled lists just the copies that are free, so one that is lent out is in no list
 * here. _assetName leads from the path and name of an asset to its tag.
 */
#include "game/safemode/vellotap/kit/SObjectPooling.h"

#include "engine/base/Log.h"
#include "engine/base/text/Text.h"

namespace game::vellotap {

void SObjectPooling::CreatePool(BaseObject* obj, int count, const std::string& assetPath,
                                const std::string& assetName) {
    if (!obj) return engine::LogWarning("Can't creat pool from null object");
    // The first reference for a tag stays: a second call changes nothing and adds no copies.
    if (IsPooling(obj->objTag)) return;
    _reference[obj->objTag] = obj;
    if (!assetPath.empty() && !assetName.empty()) _assetName[assetPath + "/" + assetName] = obj->objTag;
    // The reference is kept under the same parent as its copies but does not join the free list,
    // as it is the pattern for later ones.
    obj->Owner().SetParent(parent.Get());
    // The name is tidied before the copies are made from it.
    obj->Owner().name = engine::Replace(obj->Owner().name, "(Clone)", "");
    _pooled[obj->objTag].clear();
    for (int i = 0; i < count; ++i) CreateObject(*obj);
}

BaseObject& SObjectPooling::CreateObject(BaseObject& obj) {
    BaseObject& copy = *engine::Copy(obj.Owner(), parent.Get()).Get<BaseObject>();
    _pooled[obj.objTag].emplace_back(&copy);
    return copy;
}

BaseObject* SObjectPooling::PickObject(const std::string& tag) {
    auto& free = _pooled[tag];
    // A copy may have been destroyed while it rested, so empty references go before the front one
    // is taken.
    std::erase_if(free, [](const auto& one) { return !one; });
    // CreateObject adds the new copy to this same list, so there is a front one either way, and
    // the pool grows past its first count when needed. at() throws for an unknown tag, which is
    // why Create asks IsPooling first.
    if (free.empty()) CreateObject(*_reference.at(tag));
    BaseObject* first = free.front().Get();
    // Copies leave at the front and return at the back, so the one that has rested longest goes
    // out first.
    free.erase(free.begin());
    return first;
}

BaseObject* SObjectPooling::Create(const std::string& tag) {
    SObjectPooling* pools = instance();
    if (pools && pools->IsPooling(tag)) return pools->PickObject(tag);
    engine::LogWarning("Can't find reference object with \"" + tag + "\"");
    return nullptr;
}

void SObjectPooling::Release(BaseObject& obj) {
    SObjectPooling* pools = instance();
    // With no pool for its tag the object has nowhere to rest, so it is destroyed.
    if (!pools || !pools->IsPooling(obj.objTag)) return engine::Destroy(obj.Owner());
    auto& free = pools->_pooled[obj.objTag];
    // A second entry would let PickObject lend the same object to two callers.
    if (std::ranges::find(free, engine::Ref<BaseObject>(obj)) != free.end()) return;  // it is in the pool already
    free.emplace_back(&obj);
    obj.Owner().SetParent(pools->parent.Get());
}

void SObjectPooling::Dispose() {
    SObjectPooling* pools = instance();
    if (!pools) return;
    // Both maps are emptied before the first object is destroyed, so code that runs meanwhile does
    // not meet half-cleared lists. Copies that are lent out are not listed and stay alive.
    const auto pooled = std::exchange(pools->_pooled, {});
    for (const auto& [tag, reference] : std::exchange(pools->_reference, {})) {
        if (reference) engine::Destroy(reference->Owner());
        const auto free = pooled.find(tag);
        // References and free lists are separate maps, so a tag may have no list here.
        if (free == pooled.end()) continue;
        for (auto one = free->second.rbegin(); one != free->second.rend(); ++one) {
            if (*one) engine::Destroy((*one)->Owner());
        }
    }
}

// The key must be joined as in CreatePool: path "ui" and name "coin" are looked up as "ui/coin".
bool SObjectPooling::IsPooling(const std::string& assetPath, const std::string& assetName) const {
    return _assetName.contains(assetPath + "/" + assetName);
}
std::string SObjectPooling::GetPoolingAssetTag(const std::string& assetPath, const std::string& assetName) const {
    const auto found = _assetName.find(assetPath + "/" + assetName);
    // An asset that was not registered gives an empty tag.
    return found == _assetName.end() ? "" : found->second;
}

}  // namespace game::vellotap
