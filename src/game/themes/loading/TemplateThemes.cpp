#include "game/themes/loading/TemplateThemes.h"

#include <fmt/format.h>

#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/scene/Template.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/MyFireBaseAnalytic.h"
#include "game/assets/addressables/AddressablesLoader.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/container/ContainerBuilder.h"
#include "game/kit/flags/FeatureRemoteConfig.h"
#include "game/kit/logging/LogV2.h"
#include "game/liveops/content/ThemeItemHelper.h"
#include "game/themes/loading/TemplateThemeParts.h"
#include "game/themes/shop/ThemeShop.h"

namespace game {
namespace {

constexpr float kCatalogTimeout = 10;
constexpr const char* THEME_OTA_LOADED_EVENT = "theme_ota_loading_success";
constexpr const char* THEME_OTA_FAILED_EVENT = "theme_ota_loading_fail";

bool IsBase(const OtaThemeInfo& theme) { return theme.TemplateID == TemplateThemeModel::BASE_THEME_TEMPLATE_ID; }

bool HasContainer(const std::string& themeId) {
    return !platform::TheAddressables().Locate(TemplateThemeModel::ContainerAddress(themeId)).empty();
}

void OverrideThemeListInThemeShop(const std::vector<OtaThemeInfo>& themes) {
    std::vector<std::string>& shop = ThemeShop::themesToUnlock();
    shop.clear();
    const auto add = [&](const std::string& id) {
        if (!std::ranges::count(shop, id)) shop.push_back(id);
    };
    std::ranges::for_each(ThemeShop::themesForFree(), add);
    for (const OtaThemeInfo& theme : themes) add(theme.ThemeID);
}

void InsertOtaThemesToShop(const std::vector<OtaThemeInfo>& themes) {
    std::vector<std::string>& shop = ThemeShop::themesToUnlock();
    for (std::ptrdiff_t i = 0; i < std::ssize(themes); ++i) {
        const OtaThemeInfo& theme = themes[static_cast<std::size_t>(i)];
        if (IsBase(theme)) continue;
        std::erase(shop, theme.ThemeID);
        shop.insert(shop.begin() + std::min(i, std::ssize(shop)), theme.ThemeID);
    }
}

}  // namespace

// --- the model

engine::Task<bool> TemplateThemeModel::LoadCatalogIfNeeded() {
    if (!_catalogLoadTask || (_catalogLoadTask.Done() && !_isCatalogLoaded)) {
        _catalogLoadTask = LoadCatalogTask(life_.Token());
    }
    return _catalogLoadTask;
}

engine::Task<bool> TemplateThemeModel::LoadCatalogTask(engine::CancelToken) {
    const std::string version = Singleton::FeatureConfig().ThemeOta.Config().Version;
    if (version.empty()) co_return false;
    const std::string url = fmt::format("https://{}/Addressables/Android/theme-ota/v{}/catalog_theme_ota_catalog.json",
                                        engine::TheSettings().Text("addressables.host"), version);
    if (!co_await Singleton::AddressablesLoader().LoadCatalog(url, kCatalogTimeout, true)) {
        AnalyticsHelper::LogAnalyticDic(THEME_OTA_FAILED_EVENT,
                                        {{"themeId", "catalog"}, {"reason", "Failed to load catalog status"}});
        co_return false;
    }
    engine::ThePreferences().SetText("ThemeOTA_CachedCatalogUrl", url.substr(0, url.find('?')));
    engine::ThePreferences().SetText("ThemeOTA_CachedBundleUrl", "");
    engine::ThePreferences().Save();
    co_return _isCatalogLoaded = true;
}

void TemplateThemeModel::SetupThemeShop(const std::vector<OtaThemeInfo>& themes) {
    OtaThemeItems.clear();
    std::vector<OtaThemeInfo> distinct;
    for (const OtaThemeInfo& theme : themes) {
        if (IsBase(theme) || OtaThemeItems.emplace(theme.ThemeID, theme).second) distinct.push_back(theme);
        else LogV2::LogWarning("[TemplateThemeModel] Skipping the second theme with ID " + theme.ThemeID);
    }
    if (Singleton::FeatureConfig().ThemeOta.Config().IsOverridingThemeShop) OverrideThemeListInThemeShop(distinct);
    else InsertOtaThemesToShop(distinct);
}

engine::Task<engine::Ref<OtaThemeAssetContainer>> TemplateThemeModel::LoadThemeAssetContainer(std::string themeId,
                                                                                              engine::CancelToken) {
    if (!co_await LoadCatalogIfNeeded() || !HasContainer(themeId)) co_return nullptr;
    co_return co_await Singleton::AddressablesLoader().LoadAsset<OtaThemeAssetContainer>(ContainerAddress(themeId));
}

// --- at the start

engine::Task<> TemplateThemeFetcher::Fetch(engine::CancelToken) {
    co_await engine::Until(&FeatureRemoteConfig::IsCompleted);
    co_await engine::NextFrame();
    co_await Singleton::AddressablesLoader().AsyncWaitForInitialization();
    MyFireBaseAnalytic::Instance().Whitelist.insert({THEME_OTA_LOADED_EVENT, THEME_OTA_FAILED_EVENT});
    const auto& feature = Singleton::FeatureConfig().ThemeOta;
    std::vector<OtaThemeInfo> themes = feature.Config().OtaThemes;
    if (!feature.IsEnabled() || themes.empty()) {
        co_return LogV2::LogWarning(
            "[TemplateThemeFetcher] Config \"feature_theme_ota\" is disabled or OTA theme list is empty. Skipping "
            "fetch.");
    }
    if (!co_await _model.LoadCatalogIfNeeded()) {
        co_return LogV2::LogWarning("[TemplateThemeFetcher] Failed to load theme OTA catalog. Skipping theme sync.");
    }
    for (OtaThemeInfo& theme : themes) {
        theme.ThemeID = engine::ToUpper(theme.ThemeID);
        theme.TemplateID = engine::ToUpper(theme.TemplateID);
    }
    std::erase_if(themes, [](const OtaThemeInfo& theme) { return !IsBase(theme) && !HasContainer(theme.ThemeID); });
    _model.SetupThemeShop(themes);
}

void TemplateThemeInstaller::Install(ContainerBuilder& builder) {
    GameFeatureInstaller::Install(builder);
    builder.Register<TemplateThemeModel>(Lifetime::Singleton);
    builder.Register<TemplateThemeFetcher>(Lifetime::Singleton);
    builder.Register<OTAPathResolver>(Lifetime::Singleton).As<IOTAPathResolver>();
}

void TemplateThemeInstaller::OnContainerBuilt(Container& container) {
    container.Resolve<TemplateThemeFetcher>().FetchThemesData();
}

// --- in a play

std::shared_ptr<IThemeLoader> TemplateThemeManager::GetThemeLoader(const std::string& themeId) const {
    if (!IsTemplateTheme(themeId)) return nullptr;
    return std::make_shared<BasicTemplateThemeLoader>(_model, themeId, _model->OtaThemeItems.at(themeId).TemplateID);
}

std::string TemplateThemeManager::GetTemplateThemeCoverUrl(const std::string& themeId) const {
    return IsTemplateTheme(themeId) ? _model->OtaThemeItems.at(themeId).ThemeCoverURL : "";
}

BasicTemplateThemeLoader::BasicTemplateThemeLoader(TemplateThemeModel* model, std::string themeId,
                                                   std::string templateId)
    : _model(model), _templateId(std::move(templateId)) {
    ThemeAddress = std::move(themeId);
}

void BasicTemplateThemeLoader::StartLoad() {
    std::exchange(disposal_, {}).Cancel();
    Release();
    timeBeginLoad = engine::TheClock().Real();
    if (!_model) return OnError("Template Theme Model is null, aborting load for " + ThemeAddress + ".");
    State = LoadingStatus::Loading;
    Load(shared_from_this(), disposal_.Token());
}

engine::Task<> BasicTemplateThemeLoader::Load(std::shared_ptr<IThemeLoader>, engine::CancelToken token) {
    try {
        template_ = co_await Singleton::AddressablesLoader().LoadAsset<engine::Template>("ThemeOTA/" + _templateId);
        if (!template_) LogV2::LogError("Failed to load addressable prefab with ID: " + _templateId);
        OnProgress(0.2f);
        _assetContainer = co_await _model->LoadThemeAssetContainer(ThemeAddress, token);
        OnProgress(0.8f);
        if (!template_ || !_assetContainer) co_return OnError("Failed to load theme prefab or assets");
        ThemeObject = engine::TheWorld().CopyDormant(template_->Root());
        FillTemplateTheme(*ThemeObject, *_assetContainer);
    } catch (const engine::Cancelled&) {
        co_return LogV2::Log("Theme loading cancelled for theme: " + ThemeAddress);
    } catch (const std::exception& error) {
        co_return OnError(std::string("Failed to load theme assets: ") + error.what());
    }
    OnProgress(1);
    CompleteDecoded(*ThemeObject);
}

void BasicTemplateThemeLoader::OnComplete(engine::Entity& theme) {
    AnalyticsHelper::LogAnalyticDic(THEME_OTA_LOADED_EVENT,
                                    {{"themeId", ThemeAddress}, {"duration", SecondsLoading()}});
    IThemeLoader::OnComplete(theme);
}

void BasicTemplateThemeLoader::OnError(const std::string& text) {
    LogV2::LogError(text);
    AnalyticsHelper::LogAnalyticDic(THEME_OTA_FAILED_EVENT,
                                    {{"themeId", ThemeAddress}, {"duration", SecondsLoading()}, {"reason", text}});
    IThemeLoader::OnError(text);
}

void BasicTemplateThemeLoader::Dispose() {
    IThemeLoader::Dispose();
    Release();
}

void BasicTemplateThemeLoader::Release() {
    if (ThemeObject) engine::Destroy(*ThemeObject);
    if (const auto held = std::exchange(template_, nullptr)) Singleton::AddressablesLoader().Release(*held);
    if (const auto held = std::exchange(_assetContainer, nullptr)) Singleton::AddressablesLoader().Release(*held);
}

}  // namespace game
