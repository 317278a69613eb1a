/*
 * Loads themes and dresses the play scene in them. A load goes through LoadTheme or LoadCosmetic
 * to a loader, whose ending reports back; ApplyTheme then copies the loaded object, replaces the
 * theme worn before and adds a sliced background or mood object, and the chorus. It does nothing
 * until its loader has a ThemeObject, and _loadCosmetic decides which of the two loaders that is.
 * Mood messages later show and hide the chorus, whose tiles reach the game through an override
 * that ClearCurrentChorus takes back.
 */
#include "game/themes/core/CosmeticController.h"

#include <fmt/format.h>

#include "engine/base/text/Text.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "game/assets/offload/OffloadFeaturesManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigManager.h"
#include "game/config/app/GameInfo.h"
#include "game/config/features/EffectFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/tables/RewardTables.h"
#include "game/effects/combo/ComboVisualHandler.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/judging/SongMoods.h"
#include "game/gameplay/tiles/TileBase.h"
#include "game/gameplay/tiles/TileOverridedData.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/ShopData.h"
#include "game/rewards/shop/CosmeticShop.h"
#include "game/themes/backgrounds/ChorusVFX.h"
#include "game/themes/backgrounds/SliceAnim.h"
#include "game/themes/core/CreativeThemeChangeEventData.h"
#include "game/themes/core/ThemeConfig.h"
#include "game/themes/core/ThemeController.h"
#include "game/themes/loading/TemplateThemes.h"
#include "game/themes/loading/ThemeCatalogue.h"
#include "game/themes/loading/ThemeLoaders.h"
#include "game/themes/shop/ThemeShop.h"
#include "game/tiles/start/TileStart.h"
#include "game/ui/LocalizationData.h"

namespace game {
namespace {

constexpr int kChorusMood = 4;
constexpr const char* kLoadFailedText = "647";

// Destroys the whole entity, not only the component; an empty reference is passed over.
template <class T>
void DestroyOwnerOf(const engine::Ref<T>& component) {
    if (component) engine::Destroy(component->Owner());
}

// A theme without tiles keeps those of the one before. That one goes, so the templates that it holds move over.
void BorrowTiles(ThemeController& theme, const ThemeController& old) {
    theme.tiles = old.tiles;
    theme.tileStart = old.tileStart;
    if (!theme.spriteLose) theme.spriteLose = old.spriteLose;
    // The holder is inactive, so the templates do not show, and it sits below the new theme, so
    // they live as long as that does.
    engine::Entity& borrowed = engine::Create("Borrowed", &theme.Owner());
    borrowed.SetActive(false);
    const auto rescue = [&](const auto& tile) {
        // Tiles outside the old theme stay where they are. Those that it had borrowed itself lie
        // below its own holder, so they move on again.
        if (tile && tile->Owner().IsBelow(old.Owner())) tile->Owner().SetParent(&borrowed, engine::Pose::KeepLocal);
    };
    std::ranges::for_each(theme.tiles, rescue);
    rescue(theme.tileStart);
}

}  // namespace

// All pointers but the resolver may be null; each is tested where it is used.
void CosmeticController::Construct(Container& resolver, IThemeMoodProvider* themeMoodProvider, SignalBus* signalBus,
                                   IThemeManager* themeManager, TemplateThemeManager* templateThemeManager) {
    _resolver = &resolver;
    _themeMoodProvider = themeMoodProvider;
    _signalBus = signalBus;
    _themeManager = themeManager;
    _templateThemeManager = templateThemeManager;
}

// --- life

void CosmeticController::OnCreated() {
    // The default chorus is entered under its id, so LoadChorus finds it without a download; it
    // stays hidden until its mood comes.
    if (!_chorusDefault) return;
    _chorusDefault->Owner().SetActive(false);
    _chorusLoaded[ChorusVFXId::Default] = _chorusDefault;
}

void CosmeticController::OnEnabled() {
    Listen(MessageBusType::MoodChange, {this, &CosmeticController::OnMoodChange});
    Listen(MessageBusType::GameplayEndlessStart, {this, &CosmeticController::OnGameplayEndlessStart});
    if (Singleton::GameConfigManager().IsDevMode()) {
        Listen(MessageBusType::CreativeThemeChange, {this, &CosmeticController::OnCreativeThemeChange});
    }
    if (GamePlayCore* core = GamePlayCore::GetInstance(false))
        Listen(*core, core->OnGameStart, {this, &CosmeticController::SetUpTile});
}

void CosmeticController::OnDestroyed() {
    earlier_.insert(earlier_.end(), {_themeLoader, _bgTheme});
    for (const Loader& loader : earlier_) {
        if (loader) loader->Dispose();
    }
    DestroyOwnerOf(dataTheme);
    DestroyOwnerOf(_dataSliceAnim);
    if (_dataMoodChange) engine::Destroy(*_dataMoodChange);
}

// --- loading

bool CosmeticController::IsThemeValid(std::string_view name) const {
    const std::string id = NormalThemeId(name);
    return ContainsTheme(TheThemeCatalogue().ordinary, id) || id.starts_with("RUV") ||
           (_templateThemeManager && _templateThemeManager->IsTemplateTheme(id));
}

bool CosmeticController::IsSupportSliceAnim(std::string_view name) {
    return NormalThemeId(name).starts_with("DEFAULT");
}

bool CosmeticController::IsCacheTheme(std::string_view id) {
    return Singleton::GameInfo().CachedThemesInfo.Has(engine::ToUpper(id));
}

bool CosmeticController::IsThemesReady() const {
    const Loader& loader = _loadCosmetic ? _bgTheme : _themeLoader;
    return loader && loader->State == LoadingStatus::Loaded;
}

float CosmeticController::GetThemeProgress() const { return _themeLoader ? _themeLoader->Progress : 0; }

CosmeticController::Loader CosmeticController::GetThemeLoader(const std::string& themeID) const {
    // A template theme comes from its manager unless it is cached; a cached one takes the address
    // route like an ordinary theme. LoadTheme is ready for a null answer.
    if (_templateThemeManager && _templateThemeManager->IsTemplateTheme(themeID) && !IsCacheTheme(themeID)) {
        return _templateThemeManager->GetThemeLoader(themeID);
    }
    return std::make_shared<AddressablesThemeLoader>(ThemeAddressOf(themeID));
}

void CosmeticController::StartLoad(const std::string& themeID) {
    LoadTheme(themeID, {this, &CosmeticController::LoadTheme_OnComplete},
              {this, &CosmeticController::LoadTheme_OnError}, {this, &CosmeticController::LoadTheme_OnProgress});
}

// On success the caller's callback runs in place of LoadTheme_OnComplete, so themeSelected and
// OnFinish are left alone. It runs one frame after the loader has ended, and shared_from_this
// keeps the loader alive until then.
void CosmeticController::StartLoad(const std::string& themeID, Callback onComplete, Callback onError,
                                   Callback onProgress) {
    const auto later = [this, onComplete](IThemeLoader& loader) {
        TellNextFrame(loader.shared_from_this(), onComplete);
    };
    LoadTheme(themeID, {*this, later}, std::move(onError), std::move(onProgress));
}

engine::Task<> CosmeticController::TellNextFrame(Loader loader, Callback listener) {
    co_await engine::NextFrame();
    if (listener) listener(*loader);
}

void CosmeticController::LoadTheme(const std::string& themeID, Callback onComplete, Callback onError,
                                   Callback onProgress) {
    // While a load is running a further request is dropped, and none of its callbacks is called.
    if (_themeLoader && _themeLoader->State == LoadingStatus::Loading) return;
    const Loader loader = GetThemeLoader(themeID);
    // The default then loads with the controller's own callbacks, not those passed in.
    if (!loader) return LoadThemeDefault(false);
    Run(loader, std::move(onComplete), std::move(onError), std::move(onProgress));
}

void CosmeticController::LoadThemeDefault(bool isFromError) {
    // After an error the fixed id is taken, since the configured default may be the very theme
    // that failed.
    const std::string id = isFromError ? "default" : Singleton::GameInfo().DefaultTheme();
    Run(std::make_shared<AddressablesThemeLoader>(ThemeAddressOf(id)),
        {this, &CosmeticController::LoadTheme_OnComplete}, {this, &CosmeticController::LoadTheme_OnError},
        {this, &CosmeticController::LoadTheme_OnProgress});
}

void CosmeticController::Run(Loader loader, Callback onComplete, Callback onError, Callback onProgress) {
    // The loader before is not disposed of here but waits in earlier_ until the new load has ended
    // and its callback has returned, which gives the callback time to replace a theme that came
    // from it.
    if (_themeLoader) earlier_.push_back(_themeLoader);
    _themeLoader = loader;
    const auto ending = [this](Callback callback) -> Callback {
        return {*this, [this, callback](IThemeLoader& ended) {
                    // The list is emptied before the callback because that may start another Run,
                    // as LoadTheme_OnError does. If B fails while A waits, A is taken out here,
                    // Run then adds B, and only A is disposed of below; B is not disposed of
                    // during its own callback.
                    const std::vector<Loader> over = std::exchange(earlier_, {});
                    if (callback) callback(ended);
                    for (const Loader& old : over) old->Dispose();
                }};
    };
    // Both endings are set before StartLoad, so a loader that ends at once still finds them.
    loader->SetComplete(ending(std::move(onComplete))).SetError(ending(std::move(onError))).SetProgress(onProgress);
    loader->StartLoad();
}

void CosmeticController::LoadTheme_OnComplete(IThemeLoader& loader) {
    ThemeShop::themeSelected() = ThemeIdOf(loader.ThemeAddress);  // it may have fallen back
    themeProgress = themeSelectionProgress = GetThemeProgress();
    OnFinish();
}

void CosmeticController::LoadTheme_OnProgress(IThemeLoader&) {
    themeProgress = GetThemeProgress();
    OnProgress();
}

void CosmeticController::LoadTheme_OnError(IThemeLoader& loader) {
    // A failed default is not tried again, or it would load and fail without end; its failure goes
    // to OnError instead.
    if (loader.ThemeAddress != kDefaultThemeAddress) LoadThemeDefault(true);
    else OnError(LocalizationData::Get(kLoadFailedText));
}

void CosmeticController::LoadCosmetic(const std::string& themeID) {
    const auto& shop = ConfigManager::Instance().CosmeticsShop;
    const int chosenId = PlayerDataService::Instance().GetPlayerData().ShopData().currentThemeId;
    const auto chosen = shop ? shop->GetThemeById(chosenId) : nullptr;
    // The shop's choice wins only when the shop exists, knows the id and has urlData for it; else
    // the theme asked for is loaded.
    LoadBgTheme(chosen && !chosen->urlData.empty() ? chosen->urlData : themeID);
}

// Unlike Run, this disposes of the previous loader at once. On an error it calls itself for the
// default theme, until the address test finds that the default itself has failed.
void CosmeticController::LoadBgTheme(const std::string& id) {
    if (_bgTheme) _bgTheme->Dispose();
    const Loader loader = _bgTheme = std::make_shared<AddressablesThemeLoader>(ThemeAddressOf(id));
    loader->SetComplete({*this, [this](IThemeLoader& loaded) {
                             themeProgress = loaded.Progress;
                             OnFinish();
                         }});
    loader->SetError({*this, [this](IThemeLoader& failed) {
                          if (failed.ThemeAddress != kDefaultThemeAddress) LoadBgTheme("default");
                          else OnError(LocalizationData::Get(kLoadFailedText));
                      }});
    loader->StartLoad();
}

// --- wearing

engine::Entity& CosmeticController::Instantiate(const engine::Entity& source, engine::Entity* parent) const {
    return _resolver ? _resolver->Instantiate(source, parent) : engine::Copy(source, parent);
}

void CosmeticController::ApplyTheme(IThemeLoader* loader, const std::string& themeID, bool loadSliceAnim) {
    if (_loadCosmetic || !loader) loader = (_loadCosmetic ? _bgTheme : _themeLoader).get();
    if (!loader || !loader->ThemeObject) return;
    // An object without a ThemeController cannot be worn. The default is requested and the present
    // theme stays on.
    if (!loader->ThemeObject->Get<ThemeController>()) return LoadThemeDefault(false);
    if (loadSliceAnim) DestroyOwnerOf(_dataSliceAnim);

    // The old theme must outlive BorrowTiles, which moves templates out of its entity; destroyed
    // earlier, it would take them with it.
    const engine::Ref<ThemeController> old = dataTheme;
    dataTheme = Instantiate(*loader->ThemeObject, themesParent.Get()).Get<ThemeController>();
    if (!_loadCosmetic && old && dataTheme->tiles.empty()) BorrowTiles(*dataTheme, *old);
    DestroyOwnerOf(old);
    CosmeticShop::WearTiles(dataTheme->Owner());
    if (!_loadCosmetic) {
        if (loadSliceAnim) LoadSliceAnim(themeID);
        LoadMoodChangeForTheme(themeID);
    }
    // Runs for any theme, so the last one's chorus and tile override go even when LoadChorus is
    // not reached.
    ClearCurrentChorus();
    if (dataTheme->IsFullBackground()) LoadChorus(dataTheme->chorusId);
    // Told last, when dataTheme and its tiles are in place; a chorus that is still being fetched
    // may follow later.
    OnThemeApplied();
    if (_signalBus) _signalBus->Fire(ApplyThemeSignal{dataTheme});
}

void CosmeticController::LoadSliceAnim(const std::string& themeId) {
    const std::string usual = Singleton::GameInfo().DefaultTheme();
    const std::string& id = themeId.empty() ? usual : themeId;
    // Slices and the mood object exclude each other: this returns when mood change is available,
    // LoadMoodChangeForTheme when it is not.
    if (!IsSupportSliceAnim(id) || GlobalService::Instance().IsMoodChangeAvailable()) return;
    if (id != usual) {
        const auto bundle = std::make_shared<ASLoader>("gameplay");
        bundle->OnLoaded({this, &CosmeticController::AddSliceAnim}).StartLoad("slice_anim_" + engine::ToLower(id));
        return;
    }
    const auto slices = engine::TheAssets().Load<engine::Template>("themes/SliceAnim");
    if (!slices) return LogV2::LogError("Load SliceAnim default error!");
    AddSliceAnim(slices->Root());
    // Released only after AddSliceAnim has made its copy from the root.
    engine::TheAssets().Release(*slices);
}

void CosmeticController::AddSliceAnim(engine::Entity& source) {
    if (!tranSliceAnim) return;
    _dataSliceAnim = Instantiate(source, tranSliceAnim.Get()).Get<SliceAnim>();
    if (_dataSliceAnim) OnLoadedSliceAnim(*_dataSliceAnim);
}

void CosmeticController::LoadMoodChangeForTheme(const std::string& themeID) {
    // Goes before the tests, so the old mood object disappears even when the new theme brings
    // none.
    if (_dataMoodChange) engine::Destroy(*_dataMoodChange);
    if (!GlobalService::Instance().IsMoodChangeAvailable()) return;
    const engine::Entity* source = _themeMoodProvider ? _themeMoodProvider->GetThemeMoodObject() : nullptr;
    if (!source)
        return LogV2::LogError("[CosmeticController] Load mood change error! Prefab not found for theme: " + themeID);
    if (!themesParent) return LogV2::LogError("[CosmeticController] Load mood change error! themesParent is null.");
    _dataMoodChange = Instantiate(*source, themesParent.Get());
    _dataMoodChange->SetLocalPosition(engine::Vec3(0));
}

// --- what the theme says

ThemeController* CosmeticController::CurrentTheme() const { return dataTheme.Get(); }
TileSet* CosmeticController::GetTileSet() const { return dataTheme ? dataTheme->GetTileSet() : nullptr; }
// The cast gives null both for a missing theme and for one that does not implement the interface,
// so callers must expect null.
IThemeSFXProvider* CosmeticController::Sounds() const { return dynamic_cast<IThemeSFXProvider*>(dataTheme.Get()); }

engine::Color CosmeticController::GetTapEffectColor(TapEffectType type) const {
    const auto* theme = dynamic_cast<IThemeTapEffectProvider*>(dataTheme.Get());
    return theme ? theme->GetTapEffectColor(type) : engine::Color();
}

GameplayTapEffectConfig* CosmeticController::GetTapEffectConfig() const {
    const auto* theme = dynamic_cast<IThemeTapEffectProvider*>(dataTheme.Get());
    return theme ? theme->GetTapEffectConfig() : nullptr;
}

std::vector<TapEffectType> CosmeticController::GetExcludedTapEffectTypes() const {
    const auto* theme = dynamic_cast<IThemeTapEffectProvider*>(dataTheme.Get());
    return theme ? theme->GetExcludedTapEffectTypes() : std::vector<TapEffectType>();
}

engine::Entity* CosmeticController::GetEffectGameplayController() const {
    const ThemeConfig* config = dataTheme ? dataTheme->GetThemeConfig() : nullptr;
    return config ? config->_comboEffect.Get() : nullptr;
}

ComboVisualHandler* CosmeticController::GetComboVisualHandler() const {
    const ThemeConfig* config = dataTheme ? dataTheme->GetThemeConfig() : nullptr;
    return config ? config->_comboVisualHandler.Get() : nullptr;
}

engine::Vec2 CosmeticController::GetScoreIngameOffset() const {
    const ThemeConfig* config = dataTheme ? dataTheme->GetThemeConfig() : nullptr;
    return config ? config->ScoreIngameOffset : engine::Vec2(0);
}

// --- the chorus

bool CosmeticController::HasFever() const {
    // Without a theme manager no theme counts as excluded, and the feature switch alone decides.
    const auto& fever = Singleton::FeatureConfig().FeverMode;
    return fever.IsEnabled() && !(_themeManager && fever.Config().IsThemeExcluded(_themeManager->GetCurrentThemeID()));
}

// A play scene need not have one.
bool CosmeticController::HasFeverBackground() const {
    return _moodFever && HasFever() && Singleton::FeatureConfig().FeverMode.Config().IsEnableBackground;
}

// Only where neither the fever's background nor the layers of the moods fill the field.
void CosmeticController::LoadChorus(ChorusVFXId chorusId) {
    ClearCurrentChorus();
    if (!HasFever() || HasFeverBackground() ||
        Singleton::OffloadFeaturesManager().IsIncludedAndEnabled(OffloadFeatureType::ProgressiveMoodVFX)) {
        return;
    }
    for (const auto& [id, chorus] : _chorusLoaded) {
        // Shown at once when the chorus mood is already on: OnMoodChange acts only on a switch and
        // would not show a chorus that arrives in the middle of it.
        chorus->Owner().SetActive(id == chorusId && _status);
        if (id != chorusId) continue;
        _currentChorus = chorus;
        chorus->SetPerfectLineRoot(GamePlayCore::Instance().bottom);
    }
    // A chorus not held yet is downloaded; OnLoaded enters it in _chorusLoaded and calls
    // LoadChorus again, which then finds it.
    if (_currentChorus) SetUpTile(0);
    else if (chorusId != ChorusVFXId::None) DownloadChorus(chorusId);
}

void CosmeticController::DownloadChorus(ChorusVFXId chorusId) {
    const std::string name = engine::ToLower(engine::KeyToText(chorusId));
    const auto loader = std::make_shared<ChorusASLoader>();
    loader->OnError({*this, [this, chorusId, name](const std::string& text) {
                         LogV2::Log(fmt::format("Chorus {} load error : {} => using default", name, text));
                         if (!_chorusDefault) return;
                         // The default is entered under the failed id too, so a later request for
                         // it finds an entry and does not download again.
                         _chorusLoaded[chorusId] = _chorusDefault;
                         LoadChorus(ChorusVFXId::Default);
                     }});
    loader->OnLoaded({*this, [this, chorusId](engine::Entity& source) {
                          if (!source.Get<ChorusVFX>()) return;
                          engine::Entity& chorus = Instantiate(source, themesParent.Get());
                          chorus.SetActive(false);
                          _chorusLoaded[chorusId] = chorus.Get<ChorusVFX>();
                          LoadChorus(chorusId);
                      }});
    loader->StartLoad(name);
}

// Exchanging both fields for null lets a second call do nothing, as when ApplyTheme and then
// LoadChorus clear.
void CosmeticController::ClearCurrentChorus() {
    if (const auto chorus = std::exchange(_currentChorus, nullptr)) chorus->Owner().SetActive(false);
    if (const auto added = std::exchange(tileOverrideAdded, nullptr)) {
        GamePlayCore::Instance().TileProvider->RemoveOverride(added);
    }
}

// The argument is unused; it fits the game start event, and LoadChorus passes 0. dataTheme must be
// set before _currentChorus, as ApplyTheme does, for it is not tested here.
void CosmeticController::SetUpTile(int) {
    if (!_currentChorus || !dataTheme->usingChorusTile) return;
    auto ranges = SongMoods::Instance().FindMoodRange(kChorusMood);
    if (ranges.empty()) return;
    // The provider drops all its sets when it is given a theme's tiles, so this one is handed in anew.
    ITileProvider& provider = *GamePlayCore::Instance().TileProvider;
    if (tileOverrideAdded) provider.RemoveOverride(tileOverrideAdded);
    tileOverrideAdded = std::make_shared<TileOverridedData>(std::move(ranges), _currentChorus->GetTiles(), _resolver);
    provider.AddTileOverride(tileOverrideAdded);
}

// Acts only when the chorus mood begins or ends. With _status false, mood 4 shows the chorus or
// the fever background, a second 4 returns early, and mood 2 hides it again. _status is kept even
// when no chorus is loaded, because LoadChorus reads it.
void CosmeticController::OnMoodChange(const Message& message) {
    const bool isChorus = message.data.Or(0) == kChorusMood;
    if (std::exchange(_status, isChorus) == isChorus) return;
    if (_currentChorus) _currentChorus->Owner().SetActive(isChorus);
    if (HasFeverBackground()) _moodFever->SetActive(isChorus);
}

void CosmeticController::OnGameplayEndlessStart(const Message&) const {
    if (_moodFever) _moodFever->SetActive(false);
}

void CosmeticController::OnCreativeThemeChange(const Message& message) {
    const auto* look = message.data.Find<CreativeThemeChangeEventData>();
    // This only takes the chorus away; a message that enables it again loads nothing here.
    if (look && !look->enableChorusMoodChange) ClearCurrentChorus();
}

}  // namespace game
