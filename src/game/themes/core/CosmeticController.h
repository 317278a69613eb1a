#pragma once
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listener.h"
#include "game/themes/core/ThemeServices.h"

namespace game {

class ChorusVFX;
class ComboVisualHandler;
class IThemeLoader;
class SignalBus;
class SliceAnim;
class TemplateThemeManager;
class TileOverridedData;
class TileSet;
enum class ChorusVFXId : int;
struct Message;

// Owns the theme that the play wears: loads one at a time, puts it on with its companions (sliced background, mood
// effects, chorus), and answers for it. A service of the play's scope.
//
//     cosmetics.StartLoad("XMAS");            // OnFinish; a theme that fails gives way to the default one
//     cosmetics.ApplyTheme(nullptr, "XMAS", false);
class CosmeticController : public Listener, public IThemeTapEffectProvider, public Injected<CosmeticController> {
public:
    using Callback = engine::Delegate<void(IThemeLoader&)>;

    engine::Event<const std::string&> OnError;  // not even the default theme could be loaded
    engine::Event<> OnProgress, OnFinish, OnThemeApplied;
    engine::Event<SliceAnim&> OnLoadedSliceAnim;
    float themeProgress = 0, themeSelectionProgress = 0;  // 0 to 1
    engine::Ref<ThemeController> dataTheme;               // the one that is worn

    // --- of the scene
    engine::Ref<engine::Entity> themesParent, tranSliceAnim;
    engine::Ref<ChorusVFX> _chorusDefault;
    engine::Ref<engine::Entity> _moodFever;  // seen in the chorus
    bool _loadCosmetic = false;              // it shows only backgrounds: see LoadCosmetic

    void Construct(Container& resolver, IThemeMoodProvider* themeMoodProvider, SignalBus* signalBus,
                   IThemeManager* themeManager, TemplateThemeManager* templateThemeManager);

    // --- loading. While one load runs, asking for another does nothing.
    void StartLoad(const std::string& themeID);
    // `onComplete` waits until the theme's pictures are decoded, so that putting it on costs no frame.
    void StartLoad(const std::string& themeID, Callback onComplete, Callback onError, Callback onProgress);
    void LoadThemeDefault(bool isFromError);
    void LoadCosmetic(const std::string& themeID);  // the background chosen in the cosmetic shop, or else this one
    bool IsThemesReady() const;
    float GetThemeProgress() const;
    void ResetProgress() { themeProgress = themeSelectionProgress = 0; }
    bool IsThemeValid(std::string_view name) const;
    static bool IsSupportSliceAnim(std::string_view name);
    static bool IsCacheTheme(std::string_view id);
    std::shared_ptr<IThemeLoader> GetThemeLoader(const std::string& themeID) const;

    // --- wearing
    void ApplyTheme(IThemeLoader* loader, const std::string& themeID, bool loadSliceAnim);  // null: the last load's
    ThemeController* CurrentTheme() const;
    ThemeController* GetCurTheme() const { return CurrentTheme(); }
    engine::Entity* GetThemeParent() const { return themesParent.Get(); }
    TileSet* GetTileSet() const;
    engine::Color GetTapEffectColor(TapEffectType type) const override;
    GameplayTapEffectConfig* GetTapEffectConfig() const override;
    std::vector<TapEffectType> GetExcludedTapEffectTypes() const override;
    engine::Entity* GetEffectGameplayController() const;
    ComboVisualHandler* GetComboVisualHandler() const;
    engine::Vec2 GetScoreIngameOffset() const;
    IThemeSFXProvider* Sounds() const;  // null when the theme brings none

    DESCRIBED(CosmeticController, themesParent, tranSliceAnim, _chorusDefault, _moodFever, _loadCosmetic)

private:
    using Loader = std::shared_ptr<IThemeLoader>;

    void OnCreated() override;
    void OnEnabled() override;
    void OnDestroyed() override;

    void LoadTheme(const std::string& themeID, Callback onComplete, Callback onError, Callback onProgress);
    void Run(Loader loader, Callback onComplete, Callback onError, Callback onProgress);
    engine::Task<> TellNextFrame(Loader loader, Callback listener);
    void LoadTheme_OnComplete(IThemeLoader& loader);
    void LoadTheme_OnError(IThemeLoader& loader);
    void LoadTheme_OnProgress(IThemeLoader& loader);
    void LoadBgTheme(const std::string& id);

    engine::Entity& Instantiate(const engine::Entity& source, engine::Entity* parent) const;
    void LoadSliceAnim(const std::string& themeId);
    void AddSliceAnim(engine::Entity& source);
    void LoadMoodChangeForTheme(const std::string& themeID);

    bool HasFever() const;  // in this theme
    bool HasFeverBackground() const;
    void LoadChorus(ChorusVFXId chorusId);
    void DownloadChorus(ChorusVFXId chorusId);
    void ClearCurrentChorus();
    void SetUpTile(int currentLoop);
    void OnMoodChange(const Message& message);
    void OnGameplayEndlessStart(const Message& message) const;
    void OnCreativeThemeChange(const Message& message);

    Container* _resolver = nullptr;
    IThemeMoodProvider* _themeMoodProvider = nullptr;
    SignalBus* _signalBus = nullptr;
    engine::Ref<IThemeManager> _themeManager;
    TemplateThemeManager* _templateThemeManager = nullptr;

    Loader _themeLoader, _bgTheme;
    std::vector<Loader> earlier_;  // live until their successor has ended
    engine::Ref<SliceAnim> _dataSliceAnim;
    engine::Ref<engine::Entity> _dataMoodChange;
    std::map<ChorusVFXId, engine::Ref<ChorusVFX>> _chorusLoaded;
    engine::Ref<ChorusVFX> _currentChorus;
    std::shared_ptr<TileOverridedData> tileOverrideAdded;
    bool _status = false;  // the chorus is on
};

}  // namespace game
