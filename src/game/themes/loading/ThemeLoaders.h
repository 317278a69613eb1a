#pragma once
#include "engine/time/Task.h"
#include "game/assets/LoadingStatus.h"

namespace engine {
class Entity;
class Template;
}  // namespace engine

namespace game {

class ThemeController;

inline constexpr std::string_view kDefaultThemeAddress = "themes/default";
std::string ThemeAddressOf(std::string_view idOrAddress);  // " Xmas" is "themes/xmas"
std::string ThemeIdOf(std::string_view idOrAddress);       // "themes/xmas" is "XMAS"

enum class ThemeType : int { Background = 0, TileSet = 1, MoodChange = 2 };

// Loads the template of one theme, and holds it until it is disposed. Exactly one of the completion and the error
// callback is called for a load, perhaps within StartLoad.
class IThemeLoader : public std::enable_shared_from_this<IThemeLoader> {
public:
    using Callback = engine::Delegate<void(IThemeLoader&)>;
    virtual ~IThemeLoader() = default;

    std::string ThemeAddress;
    game::ThemeType ThemeType = game::ThemeType::Background;
    LoadingStatus State = LoadingStatus::Idle;
    engine::Ref<engine::Entity> ThemeObject;  // once it is loaded
    bool IsAssetCached = false;
    std::string Error;
    float Progress = 0;

    virtual void StartLoad() = 0;
    virtual void OnComplete(engine::Entity& theme);
    virtual void OnError(const std::string& text);
    void OnProgress(float percent);
    virtual void Dispose();

    // Each replaces the one before.
    IThemeLoader& SetComplete(Callback callback);
    IThemeLoader& SetError(Callback callback);
    IThemeLoader& SetProgress(Callback callback);

protected:
    // The field asks a theme's backdrops for their colours in the frame that builds it. Those still being decoded would
    // stop that frame, so they are given a second before the load is complete.
    void CompleteDecoded(engine::Entity& theme);
    float SecondsLoading() const;
    double timeBeginLoad = 0;
    engine::CancelSource disposal_;

private:
    engine::Task<> AwaitBackdrops(std::shared_ptr<IThemeLoader> self, engine::Ref<engine::Entity> theme,
                                  engine::CancelToken token);

    Callback onComplete_, onError_, onProgress_;
};

// A loader of ordinary themes. Built-in ones come at once; a damaged one is replaced by the default theme.
class OrdinaryThemeLoader : public IThemeLoader {
public:
    explicit OrdinaryThemeLoader(std::string_view themeAddress, game::ThemeType type = game::ThemeType::Background);

    void StartLoad() override;
    void OnComplete(engine::Entity& theme) override;
    void Dispose() override;
    void LoadDefault();  // the built-in theme at its address
    static bool CheckIntegrityTheme(const ThemeController* theme);

protected:
    virtual void StartDownload() = 0;
    virtual void OnLoaded() {}

private:
    std::shared_ptr<engine::Object> builtIn_;
};

// Fetches themes from the theme catalogue. When that fails, a built-in copy will do.
class AddressablesThemeLoader final : public OrdinaryThemeLoader {
public:
    using OrdinaryThemeLoader::OrdinaryThemeLoader;
    static std::string GetCatalogUrl();
    void OnError(const std::string& text) override;
    void Dispose() override;

private:
    void StartDownload() override;
    void OnLoaded() override;
    engine::Task<> Download(std::shared_ptr<IThemeLoader> self, engine::CancelToken token);
    void FallBack(const std::string& reason);
    void LogFailure(const std::string& reason) const;

    engine::Ref<engine::Template> _addressableAsset;
};

// Fetches themes as asset bundles, through the general loader. Unused in the game.
class Resources2ThemeLoader final : public OrdinaryThemeLoader {
public:
    using OrdinaryThemeLoader::OrdinaryThemeLoader;
    int retryLoadThemeCount = 0;

private:
    void StartDownload() override;
    bool wasStartLoad = false;
};

// Fetches the template in the asset bundle PREFIX/ID. Its callbacks may be set after the start.
class ASLoader : public std::enable_shared_from_this<ASLoader> {
public:
    explicit ASLoader(std::string prefix) : _prefix(std::move(prefix)) {}

    void StartLoad(const std::string& id);
    ASLoader& OnError(engine::Delegate<void(const std::string&)> callback);
    ASLoader& OnLoaded(engine::Delegate<void(engine::Entity&)> callback);
    ASLoader& OnProgress(engine::Delegate<void(float)> callback);
    LoadingStatus State() const { return _state; }

private:
    std::string _prefix;
    LoadingStatus _state = LoadingStatus::Idle;
    engine::Delegate<void(const std::string&)> _onError;
    engine::Delegate<void(engine::Entity&)> _onLoaded;
    engine::Delegate<void(float)> _onProgress;
};

struct ChorusASLoader : ASLoader {
    ChorusASLoader() : ASLoader("chorus") {}
};

}  // namespace game
