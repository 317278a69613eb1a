#pragma once
#include "engine/base/text/Text.h"
#include "platform/addressables/LoadHandle.h"

namespace engine {
class Sprite;
}

namespace game {

enum class LabelOperationStatus : int {
    Undefined = 0,
    DownloadingRemoteAssets = 1,
    RemoteAssetsDownloaded = 2,
    LoadingFallbackAsset = 3,
    FallbackAssetLoaded = 4,
    FallbackAssetNotFound = 5,
};

// How far the assets of one label have come, whatever their type.
class ILabelOperationInfo {
public:
    virtual ~ILabelOperationInfo() = default;
    virtual int AssetCount() const = 0;
    virtual void VerifyAssetList() = 0;  // forgets them when any has gone, as those of a play do after it
    virtual void Dispose() = 0;

    bool IsMainOperationOnProgress() const { return operationStatus == LabelOperationStatus::DownloadingRemoteAssets; }
    engine::Task<> AsyncWaitTilNextStatusFrom(LabelOperationStatus status) const {
        while (operationStatus <= status) co_await engine::NextFrame();
    }

    LabelOperationStatus operationStatus = LabelOperationStatus::Undefined;
    bool isUsingFallback = false;
    engine::Task<> MainOperation = Completed(), FallbackOperation = Completed();  // the running or the last ones

protected:
    static engine::Task<> Completed() { return engine::WhenAll(std::vector<engine::Task<>>()); }
};

template <class T>
class LabelOperationInfo final : public ILabelOperationInfo {
public:
    std::vector<platform::Addressed<T>> AssetList;
    engine::Ref<T> FallbackAsset;  // stands in for all of them

    void SetAssetList(std::vector<platform::Addressed<T>> assets) {
        AssetList = std::move(assets);
        lookup_.clear();
        for (const auto& [name, asset] : AssetList) lookup_.try_emplace(engine::ToLower(name), asset);
    }
    // Small and capital letters are the same; of two assets the first.
    engine::Ref<T> Find(std::string_view name) const {
        const auto found = lookup_.find(engine::ToLower(name));
        return found == lookup_.end() ? nullptr : found->second;
    }

    int AssetCount() const override { return static_cast<int>(AssetList.size()); }
    int SpriteCount() const { return std::is_same_v<T, engine::Sprite> ? AssetCount() : 0; }
    void VerifyAssetList() override {
        if (std::ranges::any_of(AssetList, [](const auto& one) { return !one.asset; })) Dispose();
    }
    void Dispose() override {
        MainOperation = FallbackOperation = Completed();
        FallbackAsset = nullptr;
        SetAssetList({});
    }

private:
    std::unordered_map<std::string, engine::Ref<T>> lookup_;
};

}  // namespace game
