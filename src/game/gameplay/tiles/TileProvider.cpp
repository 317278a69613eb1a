/*
 * Finds a tile for each note, takes it back after use, and lays overlays on it. Template sets form
 * a stack that is searched from the newest down; SetTilePrefabs replaces the whole stack with one
 * set that has no ranges, and AddTileOverride puts others on top. GetTileByType hands out a tile,
 * OnTileSetupComplete decorates it once the core reports its setup, and ReuseTile frees its
 * overlays and parks it. Overlays stay in overlays_ for their whole life, in use or not.
 */
#include "game/gameplay/tiles/TileProvider.h"

#include "game/config/features/EffectFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/JudgingFeatures.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/gameplay/tiles/TileBase.h"
#include "game/gameplay/tiles/TileKinds.h"
#include "game/gameplay/tiles/TileOverridedData.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBus.h"
#include "game/themes/shop/ThemeShop.h"
#include "game/tiles/TileOverlay.h"

namespace game {
namespace {

constexpr const char* kMoodChange = "moodChangeCode";
constexpr int kStrongVelocity = 20;
constexpr int kFeverMood = 4;

// Compares exact classes, unlike GetPrefab: a template of a derived class does not keep the usual
// one from being added.
bool HasTemplateLike(const ITileProvider::Tiles& templates, const TileBase& tile) {
    return std::any_of(templates.begin(), templates.end(),
                       [&](const auto& one) { return one && &one->GetType() == &tile.GetType(); });
}

// A class name that is not registered counts as no match.
bool IsA(const TileBase& tile, const char* tileClass) {
    const engine::Type* type = engine::FindType(tileClass);
    return type && tile.GetType().Is(*type);
}

}  // namespace

void TileProvider::Construct(Container& resolver, SignalBus* signalBus) {
    resolver_ = &resolver;
    signalBus_ = signalBus;
}

// Construct has to run first: without signalBus_ nothing is subscribed, and without resolver_ the
// first overlays are plain copies.
void TileProvider::OnCreated() {
    GamePlayCore& core = GamePlayCore::Instance();
    core.TileProvider = this;
    core.TileOverlayProvider = this;
    core.OnTile_Setup += {this, &TileProvider::OnTileSetupComplete};
    core.OnEndGame += {*this, [this] { nextMood_ = 0; }};  // the next round begins calmly
    if (signalBus_) signalBus_->Subscribe<MidiParsedSignal>({this, &TileProvider::OnMidiParsed});
    InitInitialOverlayTilePool(1);
}

void TileProvider::OnDestroyed() {
    if (signalBus_) signalBus_->Unsubscribe<MidiParsedSignal>({this, &TileProvider::OnMidiParsed});
}

// Read only when a set is added later; sets that are already in the stack are not filled anew.
void TileProvider::OnMidiParsed(const MidiParsedSignal& signal) { kindsInSong_ = signal.NoteTypes; }

// --- template sets

void TileProvider::SetTilePrefabs(Tiles& templates) {
    // An empty list leaves the present sets as they are.
    if (templates.empty()) return LogV2::LogError("Can not set null prefab list");
    for (const auto& set : std::exchange(sets_, {})) set->DestroyAll();
    for (const auto& usual : Prefabs) {
        // The caller's own list grows here. As it is checked anew for each usual template, a
        // second one of the same class is left out and the first counts.
        if (usual && !HasTemplateLike(templates, *usual)) templates.push_back(UsualTemplate(*usual));
    }
    AddTileOverride(std::make_shared<TileOverridedData>(std::vector<TileOverridedData::Range>(), templates, resolver_));
}

engine::Ref<TileBase> TileProvider::UsualTemplate(TileBase& prefab) const {
    if (isThemeDark) {
        // Searched from the back, so of several dark variants of a class the last one counts.
        // Without one the usual template serves in the dark too.
        const auto last = std::find_if(PrefabsDarkVariants.rbegin(), PrefabsDarkVariants.rend(),
                                       [&](const auto& one) { return one && &one->GetType() == &prefab.GetType(); });
        if (last != PrefabsDarkVariants.rend()) return *last;
    }
    return prefab;
}

void TileProvider::AddTileOverride(std::shared_ptr<TileOverridedData> set) {
    // The parent comes first, because PoolPrefabs already makes tiles under it.
    set->SetTrans(Owner());
    set->PoolPrefabs(kindsInSong_);
    sets_.push_back(std::move(set));
}

// The set at the bottom stays, so there is still one to fall back on.
void TileProvider::RemoveAllOverride() {
    while (sets_.size() > 1) RemoveOverride(sets_.back());
}

void TileProvider::RemoveOverride(const std::shared_ptr<TileOverridedData>& set) {
    // The argument may be a reference into sets_ itself, as in RemoveAllOverride. This copy keeps
    // the set alive and the value steady while erase moves the elements.
    const std::shared_ptr<TileOverridedData> removed = set;
    removed->DestroyAll();
    std::erase(sets_, removed);
}

// --- tiles

ITileProvider::Tiles TileProvider::GetTile(const NoteData& note, int& count) {
    return GetTileByType(note.type, note.timeAppear, count);
}

ITileProvider::Tiles TileProvider::GetTileByType(NoteDataType type, float timeAppear, int& count) {
    // Set before any early return, so the caller gets 2 for a dual kind and 1 for others even when
    // the list is empty.
    count = LaneChoice::IsDual(type) ? 2 : 1;
    const engine::Type* tileClass = TileKind::Of(type).Class();
    if (!tileClass) return {};
    // Newest first: a set whose time has not come, or that has ranges but no fitting template, is
    // passed over for the one below it.
    const auto set = std::find_if(sets_.rbegin(), sets_.rend(),
                                  [&](const auto& one) { return one->IsActiveAndSupport(*tileClass, timeAppear); });
    TileBase* tile = set == sets_.rend() ? nullptr : (*set)->GetPrefabInstance(*tileClass);
    if (!tile) return {};
    // The tile is made ready while it is still switched off, and only then shown.
    tile->OnReuse();
    tile->Owner().SetActive(true);
    return {tile};
}

void TileProvider::ReuseTile(TileBase& tile) {
    // Overlays on this tile are told to let go before it is parked. While _cacheTileBase is set,
    // GetTileOverlayPrefabInstance does not count them as idle.
    for (const auto& [kind, pool] : overlays_) {
        for (const auto& overlay : pool) {
            if (overlay && overlay->_cacheTileBase == &tile) overlay->LetGo();
        }
    }
    const engine::Type& any = engine::TypeOf<TileBase>();
    const auto set = std::find_if(sets_.rbegin(), sets_.rend(), [&](const auto& one) {
        return one->IsActiveAndSupport(any, tile.noteData->timeAppear);
    });
    if (set != sets_.rend()) (*set)->ReuseTile(tile);
}

// --- what is laid over them

TileOverlay* TileProvider::SpawnOverlayTile(NoteOverlayType kind) {
    const auto found = TileOverlayPrefabs.find(kind);
    if (found == TileOverlayPrefabs.end() || !found->second) return nullptr;
    const engine::Entity& prefab = found->second->Owner();
    engine::Entity& object = resolver_ ? resolver_->Instantiate(prefab, &Owner()) : engine::Copy(prefab, &Owner());
    TileOverlay* overlay = object.Get<TileOverlay>();
    overlay->OnTapComplete += {this, &TileProvider::ReuseOverlayTile};
    overlays_[kind].push_back(overlay);
    return overlay;
}

TileOverlay* TileProvider::GetTileOverlayPrefabInstance(NoteOverlayType kind) {
    const auto& pool = overlays_[kind];
    // Idle means attached to no tile and switched off. Both are checked, since an overlay just
    // handed out is active before SetUp is called on it.
    const auto idle = std::find_if(pool.begin(), pool.end(), [](const auto& one) {
        return one && !one->_cacheTileBase && !one->Owner().OwnActive();
    });
    TileOverlay* overlay = idle == pool.end() ? SpawnOverlayTile(kind) : idle->Get();
    if (overlay) overlay->Owner().SetActive(true);
    return overlay;
}

// Nothing is added to the pool, as the overlay never left it; switching it off is what lets it be
// found again. The provider becomes its parent again, so it no longer hangs on a tile.
void TileProvider::ReuseOverlayTile(TileOverlay& overlay) {
    overlay.Owner().SetParent(&Owner(), engine::Pose::KeepLocal);
    overlay.Owner().SetActive(false);
}

void TileProvider::InitInitialOverlayTilePool(int amount) {
    // The old pool goes first, so a second call replaces the overlays instead of adding to them.
    DestroyAllPooledOverlayTiles();
    for (const auto& [kind, prefab] : TileOverlayPrefabs) {
        for (int i = 0; i < amount; ++i) {
            if (TileOverlay* overlay = SpawnOverlayTile(kind)) overlay->Owner().SetActive(false);
        }
    }
}

void TileProvider::DestroyAllPooledOverlayTiles() {
    for (const auto& [kind, pool] : std::exchange(overlays_, {})) {
        for (const auto& overlay : pool) {
            if (overlay) engine::Destroy(overlay->Owner());
        }
    }
}

// Runs for each tile after its setup. Several overlays can lie on one tile, but Strong and Fever
// exclude each other.
void TileProvider::OnTileSetupComplete(TileBase& tile) {
    const NoteData& note = *tile.noteData;
    const auto mood = note.dataDic.find(kMoodChange);
    // This kind shows the mood mark by itself and takes no overlays.
    if (note.type == NoteDataType::All_Lane_Strong) {
        if (mood != note.dataDic.end()) tile.SetMoodChange();
        return;
    }
    if (mood != note.dataDic.end()) {
        SetUpOverlay(NoteOverlayType::Mood_Change, tile);
        // Stored before the fever check below, so the tile that carries the mark for mood 4 can
        // already get the fever overlay, and so can those after it until another mark comes.
        nextMood_ = mood->second.Or(0);
    }
    if (note.canCollect) SetUpOverlay(NoteOverlayType::Collect, tile);
    // Only a velocity of exactly 20 is strong. With the feature off such a note can still get the
    // fever overlay.
    const bool strong = note.velocity == kStrongVelocity && Singleton::FeatureConfig().StrongNote.IsEnabled();
    if (strong) SetUpOverlay(NoteOverlayType::Strong, tile);
    else if (WantsFeverOverlay(note.type)) SetUpOverlay(NoteOverlayType::Fever, tile);
    if (ShouldApplyLongIntervalOverlay(tile)) SetUpOverlay(NoteOverlayType::LongInterval, tile);
    if (ShouldApplyMiddleAlignmentLineOverlay(tile)) SetUpOverlay(NoteOverlayType::MiddleAlignmentLine, tile);
}

void TileProvider::SetUpOverlay(NoteOverlayType kind, TileBase& tile) {
    TileOverlay* overlay = GetTileOverlayPrefabInstance(kind);
    if (!overlay) return;
    overlay->SetUp(tile);
    // The tile keeps a reference to this kind alone.
    if (kind == NoteOverlayType::LongInterval) tile.attachedOverlay = overlay;
}

// The mood and the feature are checked first, then the theme, and last the length of the note:
// short and long kinds have a switch each.
bool TileProvider::WantsFeverOverlay(NoteDataType type) const {
    const auto& feature = Singleton::FeatureConfig().FeverMode;
    if (nextMood_ != kFeverMood || !feature.IsEnabled()) return false;
    const FeverModeConfig& fever = feature.Config();
    if (!fever.IsEnableOverlay || fever.IsThemeExcluded(ThemeShop::themeSelected())) return false;
    switch (type) {
        case NoteDataType::Single:
        case NoteDataType::Dual_Single:
        case NoteDataType::Single_Flick:
        case NoteDataType::Dual_Single_Flick:
        case NoteDataType::Red_Tile_Single:
        case NoteDataType::Red_Tile_Dual_Single: return fever.IsEnableShort;
        case NoteDataType::Multi:
        case NoteDataType::Dual_Multi:
        case NoteDataType::Red_Tile_Multi:
        case NoteDataType::Red_Tile_Dual_Multi: return fever.IsEnableLong;
        // Kinds that are not listed get no fever overlay, so a new kind has to be added above to
        // have one.
        default: return false;
    }
}

bool TileProvider::ShouldApplyLongIntervalOverlay(const TileBase& tile) {
    return Singleton::FeatureConfig().NewUIXLongNote.IsEnabled() &&
           (IsA(tile, "TileLong") || IsA(tile, "TileDragBase") || IsA(tile, "SlideTile"));
}

// The line is for short tiles without a mood mark, and only while isTutorialDone is false.
bool TileProvider::ShouldApplyMiddleAlignmentLineOverlay(const TileBase& tile) {
    const auto& feature = Singleton::FeatureConfig().PerfectLineGuideline;
    return feature.IsEnabled() && feature.Config().EnableMiddleLineOnShortNotes &&
           !GamePlayCore::Instance().isTutorialDone && !tile.noteData->dataDic.contains(kMoodChange) &&
           IsA(tile, "TileShort");
}

}  // namespace game
