#pragma once
#include "engine/scene/Entity.h"
#include "game/kit/bus/MessageBus.h"
#include "game/songlists/commerce/SongSales.h"
#include "game/songlists/list/CellView.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class Label;
class Toggle;
}  // namespace engine

namespace game {

class PreviewButton;
class SongCover;
class StarGroupUI;
class VisualState;
struct ConfigSpecialSongItem;

// One of the special songs, which rewards and packs bring.
class SongItemReward : public ItemInSongList {
public:
    engine::Ref<engine::Label> indexText, nameText, authorText, rankingText;
    engine::Ref<engine::Entity> notification;
    engine::Ref<engine::Toggle> favoriteToggle;
    engine::Ref<VisualState> generalVS, touchZoneVS;  // the first: open, locked
    engine::Ref<SongCover> cover;
    engine::Ref<PreviewButton> preview;
    engine::Ref<StarGroupUI> stars;

    static bool IsLocked(const ConfigSongDataItem& song);
    void SetModel(ConfigSpecialSongItem& special);
    void Refresh() override;
    void PlaySong();
    void RankingClicked();
    DESCRIBED(SongItemReward, indexText, nameText, authorText, rankingText, notification, favoriteToggle, generalVS,
              touchZoneVS, cover, preview, stars, PlaySong, RankingClicked)

private:
    void OnEnabled() override;
    void OnDisabled() override { messages_.Clear(); }
    void StartSong(const SongPtr& song);

    SongPtr songModel_;
    SongStarter starter_;
    MessageSubscriptions messages_;
};

}  // namespace game
