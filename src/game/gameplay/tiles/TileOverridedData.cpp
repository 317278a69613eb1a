/*
 * Keeps one list of idle tiles per tile class and hands tiles out from it, copying a template when
 * the list is empty. A tile leaves its list in GetPrefabInstance and comes back through ReuseTile,
 * which also takes in freshly made copies. SetTrans has to come before PoolPrefabs, since each
 * copy is put under the parent it sets.
 */
#include "game/gameplay/tiles/TileOverridedData.h"

#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/tiles/TileBase.h"
#include "game/gameplay/tiles/TileKinds.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/container/Container.h"
#include "game/themes/core/ThemeSkin.h"
#include "game/ui/TovHelpers.h"

namespace game {
namespace {

constexpr float kParkedAt = 20;  // lanes left of the field, where nobody sees a tile before it is placed

}  // namespace

TileOverridedData::TileOverridedData(std::vector<Range> ranges, Tiles templates, Container* resolver)
    : ranges_(std::move(ranges)), templates_(std::move(templates)), resolver_(resolver) {}

void TileOverridedData::SetTrans(engine::Entity& parent) { parent_ = parent; }
int TileOverridedData::GetPoolSize(NoteDataType kind) { return TileKind::Of(kind).poolSize; }

void TileOverridedData::PoolPrefabs(const std::optional<std::set<NoteDataType>>& kindsInSong) {
    for (const engine::EnumName& name : NamesOf(NoteDataType())) {
        const auto type = static_cast<NoteDataType>(name.number);
        const TileKind& kind = TileKind::Of(type);
        // Without kindsInSong no kind is ruled out by the song, so tiles are made for each kind
        // that is built and on.
        if (!kind.Class() || !kind.IsOn() || (kindsInSong && !kindsInSong->contains(type))) continue;
        TileBase* prefab = GetPrefab(*kind.Class());
        if (!prefab) continue;
        // ReuseTile adds to this same list, so idle tiles from an earlier call count: with 7 there
        // and a poolSize of 10, three are made.
        const Tiles& idle = idle_[&prefab->GetType()];
        while (idle.size() < static_cast<std::size_t>(kind.poolSize)) ReuseTile(*Make(*prefab));
    }
}

bool TileOverridedData::IsActiveAndSupport(const engine::Type& tileClass, float time) const {
    // A set without ranges says yes before it looks for a template, so GetPrefabInstance may still
    // return null afterwards.
    if (ranges_.empty()) return true;
    const bool active = std::any_of(ranges_.begin(), ranges_.end(),
                                    [&](const Range& r) { return r.first <= time && time <= r.second; });
    return active && GetPrefab(tileClass);
}

TileBase* TileOverridedData::GetPrefab(const engine::Type& tileClass) const {
    // Is also accepts derived classes, so a theme's own subclass can serve the class that was
    // asked for.
    const auto found = std::find_if(templates_.begin(), templates_.end(),
                                    [&](const auto& one) { return one && one->GetType().Is(tileClass); });
    return found == templates_.end() ? nullptr : found->Get();
}

TileBase* TileOverridedData::GetPrefabInstance(const engine::Type& tileClass) {
    TileBase* prefab = GetPrefab(tileClass);
    if (!prefab) return nullptr;
    Tiles& idle = idle_[&prefab->GetType()];
    if (idle.empty()) {
        ReuseTile(*Make(*prefab));
        MessageBus::Announce({MessageBusType::TileSpawnEvent, {}});
    }
    TileBase* tile = idle.front().Get();
    idle.erase(idle.begin());
    return tile;
}

TileBase* TileOverridedData::Make(TileBase& prefab) {
    engine::Entity& object =
        resolver_ ? resolver_->Instantiate(prefab.Owner(), parent_.Get()) : engine::Copy(prefab.Owner(), parent_.Get());
    if (const ThemeSkin* skin = ThemeSkin::Worn()) skin->Dress(object);
    return object.Get<TileBase>();
}

void TileOverridedData::ReuseTile(TileBase& tile) {
    const GamePlayCore* core = GamePlayCore::GetInstance(false);
    if (!core || !core->left) return;  // the scene ends, and the tile with it
    // With the left edge at x = -2 and tiles 1 wide, the tile is parked at x = -22.
    TovHelpers::SetX(tile.Owner(), core->left->Position().x - kParkedAt * core->tileSizeX);
    tile.OnUnused();
    tile.Owner().SetActive(false);
    idle_[&tile.GetType()].push_back(tile);
}

void TileOverridedData::DestroyAll() {
    // The lists are emptied before anything is destroyed. Tiles that are in play are in no list,
    // so they stay.
    for (const auto& [type, tiles] : std::exchange(idle_, {})) {
        for (const auto& tile : tiles) {
            if (tile) engine::Destroy(tile->Owner());
        }
    }
}

}  // namespace game
