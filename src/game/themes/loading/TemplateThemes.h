#pragma once
// Template themes: announced by remote configuration, and made by filling a built-in template with downloaded sprites.
#include "game/config/features/ThemeFeatures.h"
#include "game/kit/composition/GameFeatureInstaller.h"
#include "game/themes/loading/ThemeLoaders.h"

namespace game {

class OtaThemeAssetContainer;

// Knows the template themes, and loads the catalogue that has their sprites.
class TemplateThemeModel {
public:
    static constexpr std::string_view BASE_THEME_TEMPLATE_ID = "BASE";  // an ordinary theme, only placed in the shop
    static std::string ContainerAddress(const std::string& themeId) { return themeId + "_ThemeAssetContainer"; }

    std::map<std::string, OtaThemeInfo> OtaThemeItems;

    engine::Task<bool> LoadCatalogIfNeeded();  // all who ask meanwhile share one load; a failed one is tried again
    void SetupThemeShop(const std::vector<OtaThemeInfo>& themes);
    bool IsTemplateTheme(const std::string& themeId) const { return OtaThemeItems.contains(themeId); }
    // Null when it cannot be had. Who asks releases it through the addressables loader.
    engine::Task<engine::Ref<OtaThemeAssetContainer>> LoadThemeAssetContainer(std::string themeId,
                                                                              engine::CancelToken token);
    void Dispose() { life_.Cancel(); }

private:
    engine::Task<bool> LoadCatalogTask(engine::CancelToken token);

    engine::Task<bool> _catalogLoadTask;
    bool _isCatalogLoaded = false;
    engine::CancelSource life_;
};

// Fills the model once remote configuration is there.
class TemplateThemeFetcher {
public:
    explicit TemplateThemeFetcher(TemplateThemeModel& model) : _model(model) {}
    engine::Task<> FetchThemesData() { return Fetch(life_.Token()); }
    void Dispose() { life_.Cancel(); }

private:
    engine::Task<> Fetch(engine::CancelToken token);

    TemplateThemeModel& _model;
    engine::CancelSource life_;
};

// Brings template themes into the game's scope.
class TemplateThemeInstaller : public GameFeatureInstaller {
public:
    bool CanInstall() const override { return true; }
    void Install(ContainerBuilder& builder) override;
    void OnContainerBuilt(Container& container) override;
    DESCRIBED(TemplateThemeInstaller)
};

// The play's way to template themes. Without a model there are none.
class TemplateThemeManager {
public:
    explicit TemplateThemeManager(TemplateThemeModel* model) : _model(model) {}
    bool IsTemplateTheme(const std::string& themeId) const { return _model && _model->IsTemplateTheme(themeId); }
    std::shared_ptr<IThemeLoader> GetThemeLoader(const std::string& themeId) const;  // null for any other theme
    std::string GetTemplateThemeCoverUrl(const std::string& themeId) const;          // empty for any other theme

private:
    TemplateThemeModel* _model;
};

// Loads a template theme. It fills a copy of the template, so two themes may share one.
class BasicTemplateThemeLoader final : public IThemeLoader {
public:
    BasicTemplateThemeLoader(TemplateThemeModel* model, std::string themeId, std::string templateId);

    void StartLoad() override;  // a load that still runs is given up
    void OnComplete(engine::Entity& theme) override;
    void OnError(const std::string& text) override;
    void Dispose() override;

private:
    engine::Task<> Load(std::shared_ptr<IThemeLoader> self, engine::CancelToken token);
    void Release();

    TemplateThemeModel* _model;
    std::string _templateId;
    engine::Ref<engine::Template> template_;
    engine::Ref<OtaThemeAssetContainer> _assetContainer;
};

}  // namespace game
