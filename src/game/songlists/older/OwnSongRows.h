#pragma once
#include "engine/scene/Entity.h"
#include "game/charts/imported/LocalSong.h"
#include "game/charts/imported/LocalSongPack.h"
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

// The head of the player's imported songs: how many there are, and the way to more.
class LocalSongPackHeader : public ItemInSongList {
public:
    engine::Ref<engine::Label> songNumberText;
    engine::Ref<VisualState> expandVS;  // closed, open
    engine::Ref<VisualState> buttonVS;  // the first import is free; the others ask for a video
    engine::Delegate<void()> OnExpandChanged;

    void RefreshUI();
    void OnExpandClick();
    void OnImportBtnClicked();
    void OnWatchAdsClicked();
    DESCRIBED(LocalSongPackHeader, songNumberText, expandVS, buttonVS, OnExpandClick, OnImportBtnClicked,
              OnWatchAdsClicked)

private:
    void OnEnabled() override;
    void OnDisabled() override { messages_.Clear(); }
    static bool CheckPermission();  // without it, explains why it is needed
    MessageSubscriptions messages_;
};

// An imported song.
class LocalSongPackItem : public ItemInSongList {
public:
    engine::Ref<engine::Label> indexText, nameText;
    engine::Ref<engine::Toggle> favoriteToggle;
    engine::Ref<PreviewButton> preview;
    engine::Ref<StarGroupUI> stars;

    static SongPtr SongOf(LocalSongPack::LocalSongItem& item);  // as a play needs it; made once
    void Setup(LocalSong::Item item);
    void OnFavoriteChanged(bool isOn);
    void OnPlayClicked();
    DESCRIBED(LocalSongPackItem, indexText, nameText, favoriteToggle, preview, stars, OnFavoriteChanged, OnPlayClicked)

private:
    void OnEnabled() override;
    void OnDisabled() override { messages_.Clear(); }

    LocalSong::Item songModel_;
    SongStarter starter_;
    MessageSubscriptions messages_;
};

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
