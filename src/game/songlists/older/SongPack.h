#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Entity.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/GamePlayMode.h"
#include "game/songlists/commerce/SongSales.h"
#include "game/songlists/list/CellView.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

class SongCover;
class SongItemView;
struct ConfigSongPackItem;

// An album as a row that unfolds into its songs. Its list makes the room, and the row shows as much as fits.
class SongPack : public ItemInSongList {
public:
    static constexpr float kClosed = 325, kSong = 260, kFoot = 30;
    using Pack = std::shared_ptr<ConfigSongPackItem>;

    engine::Ref<engine::Label> title, description, count, price;
    engine::Ref<engine::Entity> priceGroup, araw, btnTrial, childs;
    engine::Ref<engine::Entity> songTemplate;  // a SongItemView
    engine::Ref<SongCover> iConPack;
    engine::Delegate<void(SongPack&)> expend;  // it has been opened or closed

    static float SizeOf(const ConfigSongPackItem& pack);
    virtual void SetUp(Pack pack);
    const Pack& DataPack() const { return dataPack_; }
    void ExpendClick();
    virtual void PlayTrial();
    virtual void buyPack();

    DESCRIBED(SongPack, title, description, count, price, priceGroup, araw, btnTrial, childs, songTemplate, iConPack,
              ExpendClick, PlayTrial, buyPack)

protected:
    void OnEnabled() override;
    void OnDisabled() override { messages_.Clear(); }
    bool StartTrial() { return starter_.Start(SongPackRules::TrialSong(*dataPack_), GAME_PLAY_MODE::TRIALTHEMES); }

    MessageSubscriptions messages_;

private:
    void ShowSongs(bool isShown);
    void OnSongItemClicked(const SongPtr& song);
    void OnTryToBuySong(SongItemView& row);

    Pack dataPack_;
    std::vector<engine::Ref<SongItemView>> listSongItem_;
    engine::Tween turn_;
    SongStarter starter_;
};

}  // namespace game
