/*
 * Turns each tile hit into pooled tap effects, chosen by the kind of note and by feature and theme
 * settings. Init merges the effect configs, caches the settings and fills the pool, and runs again
 * whenever a theme is applied. On a hit, OnHit gets a list of effects that are already set up and
 * then plays them. An inactive object marks a free instance, so effects go back to the pool by
 * being switched off. Idle effects of held notes are also kept in a list of their own, which
 * releases and rebuilds empty.
 */
#include "game/effects/tap/GameplayTapEffectController.h"

#include "engine/scene/World.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/TileFeatures.h"
#include "game/effects/tap/held/LongNoteHoldIdleEffect.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/judging/NoteHitPrecisionLogic.h"
#include "game/kit/Singleton.h"
#include "game/themes/core/CosmeticController.h"
#include "game/themes/core/ThemeConfig.h"
#include "game/themes/core/ThemeController.h"
#include "game/themes/core/ThemeServices.h"
#include "game/tiles/long/TileLong.h"
#include "game/tiles/long/TileLongDissolveConfig.h"
#include "game/tiles/short/TileShort.h"

namespace game {

using Self = GameplayTapEffectController;

void Self::Construct(CosmeticController* cosmeticController, Container& objectResolver, IThemeManager* themeManager) {
    _cosmeticController = cosmeticController;
    _objectResolver = &objectResolver;
    _themeManager = themeManager;
}

void Self::OnFirstFrame() {
    // The pool and the cached settings have to be ready before the first hit can arrive.
    Init();
    SubscribeEvents();
}

void Self::SubscribeEvents() {
    GamePlayCore& core = GamePlayCore::Instance();
    Listen(NoteHitPrecisionLogic::OnTileHit_PointerDown(), {this, &Self::OnHit});
    Listen(core, core.OnTileHit_PointerUp, {this, &Self::OnReleased});
    Listen(core, core.OnTileHit_Completed, {this, &Self::OnCompleted});
    Listen(core, core.OnEndGame, {this, &Self::OnPlayOver});
    Listen(core, core.OnLoseGame, {this, &Self::OnPlayOver});
    // A new theme can bring other prefabs, colours and exclusions, so everything is rebuilt.
    if (_cosmeticController) Listen(*_cosmeticController, _cosmeticController->OnThemeApplied, {this, &Self::Init});
}

void Self::Init() {
    // The idle effects are instances from the pool, so they are stopped and forgotten before
    // ClearPool destroys them.
    StopLongNoteIdleEffects(true);
    _mergedConfig.TapEffectDict.clear();
    GameplayTapEffectConfig* ofTheme = _cosmeticController ? _cosmeticController->GetTapEffectConfig() : nullptr;
    // The theme comes second, so its entries win. If the base has A and B and the theme has B and
    // C, the result is A from the base, and B and C from the theme.
    for (const GameplayTapEffectConfig* config : {_config.Get(), ofTheme}) {
        if (!config) continue;
        for (const auto& [type, data] : config->TapEffectDict) _mergedConfig.TapEffectDict[type] = data;
    }
    UpdateCachedConfigs();
    // Instances made from the previous prefabs must not be handed out under the new config.
    ClearPool();
    for (int number = 0; number < kTapEffectTypes; ++number) {
        const auto type = static_cast<TapEffectType>(number);
        // Types without a count get one instance, and a count of 0 leaves the first one to be made
        // on demand.
        for (int left = _prewarmCounts.contains(type) ? _prewarmCounts[type] : 1; left > 0; --left) {
            GamePlayTapEffect* effect = CreateNewEffectObject(type);
            // Without a prefab for this type, further tries would fail as well.
            if (!effect) break;
            // New objects come out active, which means taken, so they are switched off to be free.
            effect->Owner().SetActive(false);
        }
    }
}

// These values are read once per Init and not on each hit, so a changed setting takes effect at
// the next Init.
void Self::UpdateCachedConfigs() {
    _cachedIsNotNewDefaultTheme = !_themeManager || _themeManager->GetCurrentThemeID() != "NEW_DEFAULT";
    _cachedIsTapExplosionEnabled = IsUsingExplosionTapEffect();
    _cachedIsHoldParticleEnabled = IsUsingLongNoteIdleEffect();
    _cachedIsSnapPerfectZoneEnabled = Singleton::FeatureConfig().SnapPerfectZone.IsEnabled();
    _cachedIsConvergenceEffectEnabled = IsUsingConvergenceEffect();
    // Reset before the early return, so nothing of a former theme stays when there is no cosmetic
    // controller.
    _cachedExcludedTapEffectTypes.clear();
    _cachedShortTileColor = {};
    if (!_cosmeticController) return;
    _cachedExcludedTapEffectTypes = _cosmeticController->GetExcludedTapEffectTypes();
    _cachedShortTileColor = _cosmeticController->GetTapEffectColor(TapEffectType::ShortTile);
}

bool Self::IsUsingExplosionTapEffect() {
    const auto& feature = Singleton::FeatureConfig().LongNoteHoldTick;
    return feature.IsEnabled() && feature.Config().TapExplosionEnabled;
}

bool Self::IsUsingLongNoteIdleEffect() {
    const auto& feature = Singleton::FeatureConfig().LongNoteHoldTick;
    return feature.IsEnabled() && feature.Config().HoldParticleEnabled;
}

bool Self::IsUsingConvergenceEffect() const {
    const ThemeController* theme = _cosmeticController ? _cosmeticController->GetCurTheme() : nullptr;
    const ThemeConfig* config = theme ? theme->GetThemeConfig() : nullptr;
    const auto dissolve = config ? config->_tileLongDissolveConfig : std::nullopt;
    const DissolveOverrideMode mode = dissolve.value_or(TileLongDissolveConfig{}).dissolveOverrideMode;
    // The theme's mode comes first: Always turns the effect on, and any other mode but
    // UseFeatureConfig turns it off. Only UseFeatureConfig asks the feature below.
    if (mode != DissolveOverrideMode::UseFeatureConfig) return mode == DissolveOverrideMode::Always;
    return Singleton::FeatureConfig().NewUIXLongNote.IsEnabled();
}

// --- the pool: an instance is free exactly when its object is inactive

GamePlayTapEffect* Self::GetEffectObject(TapEffectType type) {
    for (const auto& effect : _gameplayTapEffectPool[type]) {
        if (!effect || effect->Owner().OwnActive()) continue;
        // Switched on before it is returned, so a second request during the same hit cannot get
        // the same instance.
        effect->Owner().SetActive(true);
        return effect.Get();
    }
    // With every instance busy the pool grows by one, and the new one stays in it for later use.
    return CreateNewEffectObject(type);
}

GamePlayTapEffect* Self::CreateNewEffectObject(TapEffectType type) {
    const auto data = _mergedConfig.TryGetTapEffect(type);
    if (!data || !data->Prefab) return nullptr;
    const engine::Entity& model = data->Prefab->Owner();
    engine::Entity* parent = _parentTransform ? _parentTransform.Get() : &Owner();
    engine::Entity& object =
        _objectResolver ? _objectResolver->Instantiate(model, parent) : engine::Copy(model, parent);
    auto* effect = object.Get<GamePlayTapEffect>();
    // Subscribed once when the object is made. Doing it on each reuse would call the handler
    // several times.
    effect->OnComplete += {this, &Self::OnEffectComplete};
    _gameplayTapEffectPool[type].push_back(effect);
    object.SetActive(true);
    return effect;
}

void Self::ClearPool() {
    // The member is emptied before the objects are destroyed, so it never holds instances that are
    // on their way out.
    for (const auto& [type, effects] : std::exchange(_gameplayTapEffectPool, {})) {
        for (const auto& effect : effects) {
            if (effect) engine::Destroy(effect->Owner());
        }
    }
}

// Sets the effect up but does not play it. The config entry is returned too, because OnHit needs
// its duration. An excluded or unknown type gives an empty pair.
Self::Spawned Self::SpawnNewTapEffect(TapEffectType type, const TapEffectInput& setupData) {
    if (std::ranges::count(_cachedExcludedTapEffectTypes, type) != 0) return {};
    const auto data = _mergedConfig.TryGetTapEffect(type);
    GamePlayTapEffect* effect = data ? GetEffectObject(type) : nullptr;
    if (effect) effect->SetUp(setupData);
    // Remembered so that later hits can play on it and a release can stop it.
    if (auto* idle = dynamic_cast<LongNoteHoldIdleEffect*>(effect)) _holdIdleEffects.push_back(idle);
    return {effect, data};
}

// --- hits

bool Self::ShowsMoodChange() const {
    // When the background itself shows the change of mood, an effect at the tile is not needed.
    const bool backgroundShowsIt = _themeManager && _themeManager->IsDynamicBackgroundTheme() &&
                                   Singleton::FeatureConfig().SwitchBackgroundAnim.IsEnabled();
    return _cachedIsNotNewDefaultTheme && !backgroundShowsIt;
}

std::vector<Self::Spawned> Self::GetTapEffect(const OnTileHit_PointerDownArgs& args) {
    using enum TapEffectType;
    TileBase* const tile = args.Tile.Get();
    if (!tile || !tile->noteData) return {};
    const NoteData& note = *tile->noteData;
    const bool changesMood = note.dataDic.contains("moodChangeCode");

    std::vector<Spawned> effects;
    // Each effect looks for one kind of input in its SetUp, so the data passed here must fit the
    // type. The result is null if the type is excluded or has no prefab.
    const auto spawn = [&](TapEffectType type, const TapEffectInput& data) {
        return effects.emplace_back(SpawnNewTapEffect(type, data)).effect;
    };
    const auto flash = [&] { spawn(ShortTile, CreateShortTileEffectData(args)); };
    const auto hold = [&] {
        // The two settings are independent, so a held note gets both effects, one or none.
        if (_cachedIsHoldParticleEnabled) spawn(LongNoteIdle, args);
        if (_cachedIsConvergenceEffectEnabled) spawn(Convergence, args);
    };
    const auto edges = [&](TapEffectType type) {
        // This is the general tile height, not the height of this tile. SetUp uses it to spread
        // the two edges, and the burst itself then goes half of it up: a tile at y 4 and a height
        // of 3 give 5.5.
        const float height = GamePlayCore::Instance().tileSizeY;
        if (const auto burst = spawn(type, height))
            burst->Owner().SetPosition(tile->Position() + engine::Vec3(0, height / 2, 0));
    };

    // These two come on top of whatever the note's type adds below.
    if (changesMood && ShowsMoodChange()) spawn(MoodChangeTile, tile);
    if (note.canCollect) spawn(TileCollect, tile);
    // A tile can stand in for another type, which then decides instead of the note's own.
    switch (tile->countsAs.value_or(note.type)) {
        case NoteDataType::Single:
        case NoteDataType::Dual_Single:
        case NoteDataType::Red_Tile_Single:
        case NoteDataType::Red_Tile_Dual_Single:
            // The explosion replaces the flash. A tile that changes the mood gets no flash, even
            // when its mood effect is not shown.
            if (_cachedIsTapExplosionEnabled) spawn(Explosion, args);
            else if (!changesMood) flash();
            break;
        case NoteDataType::Multi:
        case NoteDataType::Dual_Multi:
        case NoteDataType::Hold:
        case NoteDataType::Dual_Slide:
        case NoteDataType::Red_Tile_Multi:
        case NoteDataType::Red_Tile_Dual_Multi: hold(); break;
        case NoteDataType::Single_Flick:
        case NoteDataType::Dual_Single_Flick:
            spawn(TapEffectType::TileFlick, tile);
            flash();
            break;
        case NoteDataType::Strong:
            edges(TapEffectType::TileStrong);
            flash();
            break;
        case NoteDataType::Fever:
            edges(TileFever);
            // A fever note can lie on either kind of tile: a long one is treated as held, a short
            // one as a single tap, and any other gets only the edges.
            if (dynamic_cast<TileLong*>(tile)) hold();
            else if (!dynamic_cast<TileShort*>(tile)) break;
            else if (_cachedIsTapExplosionEnabled) spawn(Explosion, args);
            else flash();
            break;
        // This effect takes the sprite instead of the tile, and its SetUp tests it for null.
        case NoteDataType::All_Lane_Strong: spawn(TapEffectType::TileAllLaneStrong, tile->sprite.Get()); break;
        case NoteDataType::All_Lane_Flick: spawn(AllLaneFlick, tile); break;
        default: break;
    }
    return effects;
}

TapEffectSetupData Self::CreateShortTileEffectData(const OnTileHit_PointerDownArgs& args) const {
    TapEffectSetupData data{args.Tile->sprite, _cachedShortTileColor, std::nullopt, args.Hit};
    const GamePlayCore& core = GamePlayCore::Instance();
    // With snapping on, a hit that keeps the streak is shown at the perfect line in the tile's
    // lane instead of where the tile was. Otherwise the place stays empty and the flash lies over
    // the tile.
    if (_cachedIsSnapPerfectZoneEnabled && CheckIsPassStreak(args.Hit) && core.perfectLine) {
        const engine::Vec3 line = core.perfectLine->Position();
        data.OverridePosition = {core.GetXByLane(args.Tile->lane), line.y, line.z};
    }
    return data;
}

void Self::OnHit(const OnTileHit_PointerDownArgs& args) {
    if (!GamePlayCore::Instance().GetVFXState(VfxId::TapEffect)) return;
    // All effects of the hit are set up before the first one plays.
    for (const auto& [effect, data] : GetTapEffect(args)) {
        if (effect && data) effect->PlayEffect(data->EffectDuration);
    }
    // Runs on each hit, so the idle effects of notes still held react to taps on other tiles, and
    // one added by this hit reacts at once.
    for (const auto& idle : _holdIdleEffects) {
        if (idle) idle->PlayAdditionalEffect();
    }
}

void Self::OnReleased(TileBase& tile, engine::Vec3) {
    // Only a long tile's release counts. It stops all idle effects, since the list does not record
    // their tiles.
    if (dynamic_cast<TileLong*>(&tile)) StopLongNoteIdleEffects(true);
}

void Self::StopLongNoteIdleEffects(bool endAbruptly) {
    // The list is emptied first, so it can be changed while the effects are being stopped. Entries
    // whose effect is gone are skipped.
    for (const auto& idle : std::exchange(_holdIdleEffects, {})) {
        if (!idle) continue;
        if (endAbruptly) idle->StopAbruptly();
        else idle->ResetState();
    }
}

}  // namespace game
