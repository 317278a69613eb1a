#pragma once
#include "game/safemode/vellotap/kit/BaseObject.h"
#include "game/safemode/vellotap/kit/Singleton.h"

namespace game::vellotap {

// Copies of kit objects by their tag. A copy is handed out as it rested: whoever takes it activates and places it.
class SObjectPooling final : public Singleton<SObjectPooling> {
public:
    engine::Ref<engine::Entity> parent;  // holds the objects that are not in use

    void CreatePool(BaseObject* obj, int count, const std::string& assetPath = {}, const std::string& assetName = {});
    BaseObject& CreateObject(BaseObject& obj);
    BaseObject* PickObject(const std::string& tag);
    static BaseObject* Create(const std::string& tag);
    static void Release(BaseObject& obj);
    static void Dispose();  // all pools; the names of their assets stay known

    bool IsPooling(const std::string& assetPath, const std::string& assetName) const;
    bool IsPooling(const std::string& objTag) const { return _reference.contains(objTag); }
    std::string GetPoolingAssetTag(const std::string& assetPath, const std::string& assetName) const;
    DESCRIBED(SObjectPooling, parent)

private:
    std::map<std::string, std::vector<engine::Ref<BaseObject>>> _pooled;
    std::map<std::string, engine::Ref<BaseObject>> _reference;  // the originals, by tag
    std::map<std::string, std::string> _assetName;              // "PATH/NAME" to tag
};

}  // namespace game::vellotap
