#include "game/assets/requests/R2_Asset.h"

#include "game/assets/bundles/R2_AssetBundleManifest.h"

namespace game {
namespace {

constexpr double kProgressInterval = 0.02;

std::string NameOf(R2_ProcessStatus status) {
    constexpr std::array kNames{"Idle",       "Validate", "Start",  "Download", "Dependency",
                                "Wait4Retry", "Error",    "Cancel", "Complete"};
    return kNames.at(static_cast<std::size_t>(status));
}

// A caller's mistake must not keep the other requests of this frame from ending.
void Tell(engine::FunctionRef<void()> callbacks, const R2_Asset& request) {
    try {
        callbacks();
    } catch (const std::exception& e) { engine::LogError("a callback of " + request.ToString() + ": " + e.what()); }
}

std::string WithoutQuery(const std::string& link) { return link.substr(0, link.find('?')); }  // it may hold a token

}  // namespace

std::string NameOf(R2_Type type) {
    constexpr std::array kNames{"None", "Texture", "Sprite", "Template", "Clip", "Text", "Bytes", "AssetBundle"};
    return kNames.at(static_cast<std::size_t>(type));
}

bool IsPresent(const R2_Data& data) {
    return std::visit(
        []<class T>(const T& value) {
            if constexpr (std::is_constructible_v<bool, T>) return static_cast<bool>(value);
            else return !std::is_same_v<T, std::monostate>;
        },
        data);
}

bool R2_Asset::IsCached() const {
    if (!Includes(location, R2_AssetLocation::AssetBundle)) return false;
    const BundleLink link = BundleLink::Parse(assetId);
    const auto manifest = R2_AssetBundleManifest::Get("", link.bundleGroup, false);
    return manifest && manifest->IsCached(link.bundleName);
}

std::string R2_Asset::ToString() const {
    return "[R2_Asset id=" + WithoutQuery(assetId) + " status=" + NameOf(_status) + " errorMessage=" + error + "]";
}

bool R2_Asset::MayConfigure() const {
    if (validated) engine::LogWarning("Loader already started, can not change configuration!");
    return !validated;
}

bool R2_Asset::Allows(bool condition, const std::string& warning) const {
    if (!MayConfigure()) return false;
    if (!condition) engine::LogWarning(warning);
    return condition;
}

void R2_Asset::TriggerOnStart() {
    if (_status >= R2_ProcessStatus::Start) {
        return engine::LogWarning("TriggerOnStart() - Something wrong ! Invalid status <" + NameOf(_status) + ">");
    }
    validated = true;
    _status = R2_ProcessStatus::Download;
    Tell([&] { _onProgress(0); }, *this);
}

void R2_Asset::TriggerOnProgress(float part) {
    const double now = engine::TheClock().Real();
    if (!isProgress() || now - _lastProgressTime < kProgressInterval) return;
    _lastProgressTime = now;
    _progress = part;
    Tell([&] { _onProgress(part); }, *this);
}

void R2_Asset::TriggerOnComplete(R2_Data loaded) {
    if (!isProgress()) {
        return engine::LogWarning("TriggerOnComplete() - Something wrong ! Invalid status <" + NameOf(_status) + ">");
    }
    if (!IsPresent(loaded)) return TriggerOnError("Loaded is null (might because type mismatched)! " + NameOf(typeT));
    if (const auto type = static_cast<R2_Type>(loaded.index()); type != typeT) {
        return TriggerOnError("Type missmatch! " + NameOf(type) + " is not of type " + NameOf(typeT));
    }
    loadedData = std::move(loaded);
    _status = R2_ProcessStatus::Complete;
    _progress = 1;
    Tell([&] { _onProgress(1); }, *this);
    Tell([&] { TellComplete(); }, *this);
    done_.Complete();
}

void R2_Asset::TriggerOnError(const std::string& message) {
    if (!isProgress()) {
        return engine::LogWarning("TriggerOnError() - Something wrong ! Invalid status <" + NameOf(_status) +
                                  "> : " + message);
    }
    if (location != R2_AssetLocation::Resources) {
        engine::LogWarning("Error loading " + WithoutQuery(url.empty() ? assetId : url) + "\n" + message);
    }
    error = message;
    _status = R2_ProcessStatus::Error;
    Tell([&] { _onError(error); }, *this);
    done_.Complete();
}

}  // namespace game
