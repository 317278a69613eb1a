#include "game/themes/loading/ThemeLoaders.h"

#include <fmt/format.h>

#include "engine/base/text/Text.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Texture.h"
#include "engine/files/Settings.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "engine/scene/reading/Needs.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/assets/Resources2.h"
#include "game/assets/addressables/AddressablesLoader.h"
#include "game/config/app/GameInfo.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/ThemeFeatures.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/themes/core/ThemeController.h"
#include "game/themes/core/ThemeSkin.h"
#include "game/themes/shop/ThemeShop.h"

namespace game {
namespace {

constexpr float kOwnCatalogTimeout = 5;
constexpr double kLongestDecoding = 1;  // seconds
constexpr std::string_view kFailedRemote = "<b><color=#DB3333>FAILED</color></b> to load <b>REMOTE</b> ";

}  // namespace

std::string ThemeIdOf(std::string_view idOrAddress) {
    return NormalThemeId(idOrAddress.substr(idOrAddress.rfind('/') + 1));
}

std::string ThemeAddressOf(std::string_view idOrAddress) { return "themes/" + engine::ToLower(ThemeIdOf(idOrAddress)); }

// --- all loaders. A callback may dispose its loader, so each is called from a copy.

void IThemeLoader::OnComplete(engine::Entity& theme) {
    State = LoadingStatus::Loaded;
    Progress = 1;
    ThemeObject = theme;
    const auto self = shared_from_this();
    if (const Callback callback = onComplete_) callback(*this);
}

void IThemeLoader::OnError(const std::string& text) {
    State = LoadingStatus::Error;
    Error = text;
    const auto self = shared_from_this();
    if (const Callback callback = onError_) callback(*this);
}

void IThemeLoader::OnProgress(float percent) {
    Progress = percent;
    if (const Callback callback = onProgress_) callback(*this);
}

void IThemeLoader::Dispose() {
    onComplete_ = onError_ = onProgress_ = {};
    disposal_.Cancel();
}

IThemeLoader& IThemeLoader::SetComplete(Callback callback) {
    onComplete_ = std::move(callback);
    return *this;
}

IThemeLoader& IThemeLoader::SetError(Callback callback) {
    onError_ = std::move(callback);
    return *this;
}

IThemeLoader& IThemeLoader::SetProgress(Callback callback) {
    onProgress_ = std::move(callback);
    return *this;
}

void IThemeLoader::CompleteDecoded(engine::Entity& theme) {
    AwaitBackdrops(shared_from_this(), theme, disposal_.Token());
}

engine::Task<> IThemeLoader::AwaitBackdrops(std::shared_ptr<IThemeLoader>, engine::Ref<engine::Entity> theme,
                                            engine::CancelToken) {
    const auto isDecoded = [](const engine::Ref<engine::Sprite>& backdrop) {
        return !backdrop || !backdrop->GetTexture() || backdrop->GetTexture()->IsDecoded();
    };
    const engine::Ref worn = theme->Get<ThemeController>();
    const double latest = engine::TheClock().Real() + kLongestDecoding;
    while (worn && engine::LoadsOverFrames() && engine::TheClock().Real() < latest &&
           !std::ranges::all_of(worn->moodChangeBgs, isDecoded)) {
        co_await engine::NextFrame();
    }
    if (theme) OnComplete(*theme);
}

float IThemeLoader::SecondsLoading() const { return static_cast<float>(engine::TheClock().Real() - timeBeginLoad); }

// --- ordinary themes

OrdinaryThemeLoader::OrdinaryThemeLoader(std::string_view themeAddress, game::ThemeType type) {
    ThemeAddress = engine::ToLower(themeAddress);
    ThemeType = type;
}

void OrdinaryThemeLoader::StartLoad() {
    timeBeginLoad = engine::TheClock().Real();
    if (std::ranges::count(ThemeShop::defaultThemes(), ThemeAddress) ||
        Singleton::GameInfo().CachedThemesInfo.Has(ThemeIdOf(ThemeAddress))) {
        return LoadDefault();
    }
    if (State == LoadingStatus::Loading || State == LoadingStatus::Loaded) {
        return LogV2::LogWarning("The theme with ID " + ThemeAddress +
                                 " is currently being loaded, aborting attempt...");
    }
    State = LoadingStatus::Loading;
    StartDownload();
}

void OrdinaryThemeLoader::LoadDefault() {
    engine::Assets& assets = engine::TheAssets();
    const bool exists = !assets.File(ThemeAddress, ".json").empty();
    builtIn_ = exists ? assets.Keep(engine::NameOf<engine::Template>(), ThemeAddress) : nullptr;
    if (builtIn_) CompleteDecoded(static_cast<engine::Template&>(*builtIn_).Root());
    else OnError("Load theme default error : " + ThemeAddress);
}

bool OrdinaryThemeLoader::CheckIntegrityTheme(const ThemeController* theme) {
    const auto isThere = [](const auto& part) { return static_cast<bool>(part); };
    return theme && theme->tileStart && std::ranges::all_of(theme->tiles, isThere) &&
           std::ranges::all_of(theme->moodChangeBgs, isThere);
}

void OrdinaryThemeLoader::OnComplete(engine::Entity& theme) {
    if (const auto* skin = theme.Get<ThemeSkin>()) {
        for (const std::string& fault : skin->Faults()) engine::LogError(ThemeAddress + ".json: " + fault);
    }
    if (CheckIntegrityTheme(theme.Get<ThemeController>())) {
        OnLoaded();
        return IThemeLoader::OnComplete(theme);
    }
    if (ThemeAddress == kDefaultThemeAddress) return OnError("Load theme default error : " + ThemeAddress);
    ThemeAddress = kDefaultThemeAddress;
    LoadDefault();
}

void OrdinaryThemeLoader::Dispose() {
    IThemeLoader::Dispose();
    builtIn_.reset();
}

// --- from the catalogue

std::string AddressablesThemeLoader::GetCatalogUrl() {
    const std::string& version = Singleton::FeatureConfig().ThemeVersionConfig.Config().Version;
    return fmt::format("https://{}/Addressables/Android/themes/v{}/catalog_theme.json",
                       engine::TheSettings().Text("addressables.host"), version.empty() ? "1" : version);
}

void AddressablesThemeLoader::StartDownload() { Download(shared_from_this(), disposal_.Token()); }

engine::Task<> AddressablesThemeLoader::Download(std::shared_ptr<IThemeLoader> self, engine::CancelToken) {
    AddressablesLoader& loader = Singleton::AddressablesLoader();
    const std::string catalog = GetCatalogUrl();
    if (!loader.IsCatalogLoaded(catalog) && !co_await loader.LoadCatalog(catalog, kOwnCatalogTimeout, true)) {
        co_return FallBack(fmt::format("{}theme content catalog", kFailedRemote));
    }
    const std::string failure = fmt::format("{}them with ID: {}", kFailedRemote, ThemeAddress);
    if (platform::TheAddressables().Locate(ThemeIdOf(ThemeAddress)).empty()) co_return FallBack(failure);
    loader.LoadAssetAsync<engine::Template>(
        ThemeIdOf(ThemeAddress),
        [this, self](engine::Ref<engine::Template> theme) {
            _addressableAsset = theme;
            if (disposal_.IsCancelled()) Dispose();
            else CompleteDecoded(theme->Root());
        },
        [this, self, failure] { FallBack(failure); }, [self](float percent) { self->OnProgress(percent); });
}

void AddressablesThemeLoader::FallBack(const std::string& reason) {
    if (disposal_.IsCancelled()) return;
    LogFailure(reason);
    IsAssetCached = false;
    LoadDefault();
}

void AddressablesThemeLoader::OnLoaded() {
    AnalyticsHelper::LogThemeLoadingSuccess(ThemeIdOf(ThemeAddress), SecondsLoading(),
                                            IsAssetCached ? "reload" : "first");
}

void AddressablesThemeLoader::OnError(const std::string& text) {
    LogFailure(text);
    OrdinaryThemeLoader::OnError(text);
}

void AddressablesThemeLoader::LogFailure(const std::string& reason) const {
    AnalyticsHelper::LogThemeLoadingFail(ThemeIdOf(ThemeAddress), SecondsLoading(), reason, Progress);
}

void AddressablesThemeLoader::Dispose() {
    OrdinaryThemeLoader::Dispose();
    if (const auto asset = std::exchange(_addressableAsset, nullptr)) Singleton::AddressablesLoader().Release(*asset);
}

// --- as asset bundles

void Resources2ThemeLoader::StartDownload() {
    LogV2::Log("Load theme from Resources2 - " + ThemeAddress);
    if (std::exchange(wasStartLoad, true)) ++retryLoadThemeCount;
    const auto self = shared_from_this();
    const auto request = Resources2::Load_AssetBundle<engine::Template>(
        ThemeAddress, [this, self](const engine::Ref<engine::Template>& theme) { CompleteDecoded(theme->Root()); },
        [self](const std::string& text) { self->OnError(text); });
    request->Set_OnProgress([self](float percent) { self->OnProgress(percent); });
}

void ASLoader::StartLoad(const std::string& id) {
    _state = LoadingStatus::Loading;
    const auto self = shared_from_this();
    const auto loaded = [self](const engine::Ref<engine::Template>& source) {
        self->_state = LoadingStatus::Loaded;
        if (self->_onLoaded) self->_onLoaded(source->Root());
    };
    const auto failed = [self](const std::string& text) {
        self->_state = LoadingStatus::Error;
        LogV2::LogError("AS Loader : laod error: " + text);
        if (self->_onError) self->_onError(text);
    };
    Resources2::Load_AssetBundle<engine::Template>(_prefix + "/" + id, loaded, failed)
        ->Set_OnProgress([self](float percent) {
            if (self->_onProgress) self->_onProgress(percent);
        });
}

ASLoader& ASLoader::OnError(engine::Delegate<void(const std::string&)> callback) {
    _onError = std::move(callback);
    return *this;
}

ASLoader& ASLoader::OnLoaded(engine::Delegate<void(engine::Entity&)> callback) {
    _onLoaded = std::move(callback);
    return *this;
}

ASLoader& ASLoader::OnProgress(engine::Delegate<void(float)> callback) {
    _onProgress = std::move(callback);
    return *this;
}

}  // namespace game
